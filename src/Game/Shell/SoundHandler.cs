using Engine.Objects;
using Engine.Sound;
using Engine.Time;

namespace Game.Shell;

/// <summary>The voice of one object: short sounds that overlap, and one loop that can fade. It obeys the effects switch.</summary>
public sealed class SoundHandler : Component
{
    /// <summary>Everything it plays is scaled by this.</summary>
    public float volume = 1;

    int loop;

    public void PlaySFX(string? clip, float vol)
    {
        if (clip is null or "") return;
        Speakers.Current.Play(clip, volume * vol, loop: false, music: false);
    }

    public void PlayLoop(string? clip, float vol)
    {
        StopLoop();
        if (clip is null or "") return;
        loop = Speakers.Current.Play(clip, volume * vol, loop: true, music: false);
    }

    public void StopLoop()
    {
        Speakers.Current.Stop(loop);
        loop = 0;
    }

    /// <summary>Lowers the loop by that much per second until it is silent.</summary>
    public void StopLoopFade(float rate)
    {
        if (loop != 0) StartRoutine(Fade(loop, rate));
    }

    IEnumerator<Wait> Fade(int voice, float rate)
    {
        for (var level = volume; level > 0 && voice == loop; level -= rate * Clock.FrameSeconds)
        {
            Speakers.Current.SetVolume(voice, level);
            yield return Wait.Frame;
        }
        if (voice == loop) StopLoop();
    }

    protected override void OnDisabled() => StopLoop();
}
