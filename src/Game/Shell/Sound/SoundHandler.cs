using Engine.Drawing;
using Engine.Objects;
using Engine.Sound;
using Engine.Time;

namespace Game.Shell.Sound;

/// <summary>
/// The voice of one object: short sounds that overlap, each a little higher or lower than the last, and one loop that can
/// fade. It obeys the effects switch.
/// </summary>
public sealed class SoundHandler : Component
{
    const float PitchSpread = 0.03f;   // half a tone at most

    SoundSource? source, loop;   // apart, or the end of a fire would cut off the cry of who breathed it
    Routine fade;

    /// <summary>Plays its source's own clip as soon as it starts.</summary>
    public bool autoPlay;

    protected override void OnStart()
    {
        if (autoPlay && SoundManager.isSFXEnabled) Source.Play();
    }

    /// <summary>Any of the sounds that the catalogue lists for a moment, "SpikeDelay.upSFX", as loud as it says there.</summary>
    public void Play(string moment, float share = 1) =>
        PlaySFX(CharacterSoundDataSO.GetRandom(SoundCatalogue.Clips(moment)), share * SoundCatalogue.Volume(moment));

    /// <summary>The same for what a stage does by itself, again and again: it is heard where the player looks.</summary>
    public void PlayInSight(string moment)
    {
        if (Camera.Main is not { } camera || camera.Sees(Object.Position)) Play(moment);
    }

    /// <summary>The same, over and over.</summary>
    public void Loop(string moment, float share = 1) => PlayLoop(SoundCatalogue.Clip(moment), share * SoundCatalogue.Volume(moment));

    public void PlaySFX(string? clip, float vol)
    {
        if (!SoundManager.isSFXEnabled || string.IsNullOrEmpty(clip)) return;
        Source.PlayOneShot(clip, defaultVol * vol, 1 + PitchSpread * (2 * Random.Shared.NextSingle() - 1));
    }

    /// <summary>With effects switched off, or in a paused fight, it waits.</summary>
    public void PlayLoop(string? clip, float vol)
    {
        if (string.IsNullOrEmpty(clip)) return;
        fade.Stop();
        var loudness = defaultVol * vol;
        loop ??= Object.Add(new SoundSource { Loop = true });
        (loop.Clip, loop.Volume) = (clip, loudness);
        loop.Play();
        SoundManager.onLoopsSwitched -= Settle;
        SoundManager.onLoopsSwitched += Settle;
        Settle();
    }

    void Settle()
    {
        if (SoundManager.AreLoopsHeard) loop!.Resume();
        else loop!.Pause();
    }

    protected override void OnDisabled()
    {
        if (loop != null) SoundManager.onLoopsSwitched -= Settle;
    }

    public void StopLoop() => loop?.Stop();

    /// <summary>Lowers the loop by that much per second until it is silent.</summary>
    public void StopLoopFade(float rate)
    {
        if (loop is null) return;
        fade.Stop();
        if (loop.IsPlaying) fade = StartRoutine(Fade(loop, rate));
        else loop.Stop();
    }

    IEnumerator<Wait> Fade(SoundSource fading, float rate)
    {
        while (fading.Volume > 0)
        {
            fading.Volume -= Clock.FrameSeconds * rate;
            yield return Wait.Frame;
        }
        fading.Stop();
    }

    float defaultVol => Source.Volume;
    SoundSource Source => source ??= Get<SoundSource>() ?? Object.Add<SoundSource>();
}
