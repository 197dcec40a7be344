using System.Diagnostics;
using Desktop.Sound;
using Engine.Sound;
using static SDL.SDL3;

namespace Window.Tests;

/// <summary>Plays the game's own sounds on a silent device.</summary>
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

    /// <summary>Returns whether the condition came true within ten seconds.</summary>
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
    public void Short_sound_ends_and_a_loop_starts_again()
    {
        var (once, loop) = (speakers.Play("combine.ogg", 1, loop: false, music: false), speakers.Play("combine.ogg", 1, loop: true, music: false));

        Assert.True(Await(() => !speakers.IsPlaying(once)));
        Assert.True(Await(() => speakers.Position(loop) > 0.2f));
        Assert.True(Await(() => speakers.Position(loop) < 0.2f));
        Assert.True(speakers.IsPlaying(loop));
    }

    [Fact]
    public void Sound_that_is_cut_short_ends_by_itself()
    {
        var whole = File.ReadAllBytes(Path.Combine(folder, "combine.ogg"));
        var damaged = Path.GetTempFileName();
        File.WriteAllBytes(damaged, whole[..(whole.Length / 2)]);   // within the first page of samples: nothing is left to play
        try
        {
            var sound = speakers.Play(damaged, 1, loop: false, music: false);
            Assert.True(Await(() => !speakers.IsPlaying(sound)));
        }
        finally { File.Delete(damaged); }
    }

    [Theory]
    [InlineData("missing.ogg")]
    [InlineData(".")]   // a folder: the system denies access, as to a file of another user
    public void Music_that_cannot_be_read_ends_by_itself(string clip)
    {
        var music = speakers.Play(clip, 1, loop: true, music: true);
        speakers.Seek(music, 5);   // where it was left the last time

        Assert.True(Await(() => !speakers.IsPlaying(music)));
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(60)]   // the previous music was longer
    public void Music_continues_after_a_jump_even_beyond_its_end(float seconds)
    {
        var music = speakers.Play("combine.ogg", 1, loop: true, music: true);
        speakers.Seek(music, seconds);

        Assert.True(Await(() => speakers.Position(music) is > 0 and < 0.2f));
        Assert.True(speakers.IsPlaying(music));
    }
}
