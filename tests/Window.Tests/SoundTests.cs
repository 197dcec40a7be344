using System.Diagnostics;
using Desktop.Sound;
using Engine.Sound;
using static SDL.SDL3;

namespace Window.Tests;

/// <summary>The game's own sounds on a sound card that nobody hears.</summary>
public sealed class SoundTests : IDisposable
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "sounds");

    readonly ISpeakers speakers;

    public SoundTests()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        speakers = SdlSpeakers.Open(folder);
    }

    public void Dispose()
    {
        ((IDisposable)speakers).Dispose();
        SDL_Quit();
    }

    /// <summary>Answers whether it came true within ten seconds.</summary>
    bool Await(Func<bool> what)
    {
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < 10)
        {
            speakers.Update();
            if (what()) return true;
            Thread.Sleep(5);
        }
        return false;
    }

    [Fact]
    public void A_short_sound_ends_and_a_loop_begins_anew()
    {
        var (once, loop) = (speakers.Play("combine.ogg", 1, loop: false, music: false), speakers.Play("combine.ogg", 1, loop: true, music: false));

        Assert.True(Await(() => !speakers.IsPlaying(once)));
        Assert.True(Await(() => speakers.Position(loop) > 0.2f));
        Assert.True(Await(() => speakers.Position(loop) < 0.2f));
        Assert.True(speakers.IsPlaying(loop));
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(60)]   // the other theme was longer
    public void Music_goes_on_at_any_place(float seconds)
    {
        var music = speakers.Play("combine.ogg", 1, loop: true, music: true);
        speakers.Seek(music, seconds);

        Assert.True(Await(() => speakers.Position(music) is > 0 and < 0.2f));
        Assert.True(speakers.IsPlaying(music));
    }
}
