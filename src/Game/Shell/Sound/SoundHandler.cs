using Engine.Drawing;
using Engine.Objects;
using Engine.Sound;
using Engine.Time;

namespace Game.Shell.Sound;

/// <summary>
/// Plays the sounds of an object: short ones, which can overlap and vary a little in pitch, and one loop. Silent while the
/// player has switched off sound effects.
/// </summary>
public sealed class SoundHandler : Component
{
    const float PitchSpread = 0.03f;   // pitches vary by up to 3 %, half a semitone

    SoundSource? source;   // for short sounds
    SoundSource? loop;   // separate, so that stopping the loop does not cut off other sounds
    Routine fade;   // of the loop

    /// <summary>Plays the clip of its sound source at the start.</summary>
    public bool autoPlay;

    protected override void OnStart()
    {
        if (autoPlay && SoundManager.isSFXEnabled) Source.Play();
    }

    /// <summary>Plays a random variation of a key, such as "SpikeDelay.upSFX", at a share of its volume in the catalogue.</summary>
    public void Play(string key, float share = 1) =>
        PlaySFX(CharacterSoundDataSO.GetRandom(SoundCatalogue.Clips(key)), share * SoundCatalogue.Volume(key));

    /// <summary>Plays a sound only if the camera sees the object. For things that repeat by themselves.</summary>
    public void PlayIfVisible(string key)
    {
        if (Camera.Main is not { } camera || camera.Sees(Object.Position)) Play(key);
    }

    /// <summary>Plays the first variation of a key in a loop, at a share of its volume in the catalogue.</summary>
    public void Loop(string key, float share = 1) => PlayLoop(SoundCatalogue.Clip(key), share * SoundCatalogue.Volume(key));

    /// <summary>Plays a clip once. Its volume is multiplied by that of the object's sound source.</summary>
    public void PlaySFX(string? clip, float vol)
    {
        if (!SoundManager.isSFXEnabled || string.IsNullOrEmpty(clip)) return;
        Source.PlayOneShot(clip, defaultVol * vol, 1 + PitchSpread * (2 * Random.Shared.NextSingle() - 1));
    }

    /// <summary>Plays a clip in a loop, which pauses while sound effects are off or the fight is paused.</summary>
    public void PlayLoop(string? clip, float vol)
    {
        if (string.IsNullOrEmpty(clip)) return;
        fade.Stop();
        var volume = defaultVol * vol;
        loop ??= Object.Add(new SoundSource { Loop = true });
        (loop.Clip, loop.Volume) = (clip, volume);
        loop.Play();
        SoundManager.onLoopsPausedOrResumed -= PauseOrResume;
        SoundManager.onLoopsPausedOrResumed += PauseOrResume;
        PauseOrResume();
    }

    void PauseOrResume()
    {
        if (SoundManager.AreLoopsAudible) loop!.Resume();
        else loop!.Pause();
    }

    protected override void OnDisabled()
    {
        if (loop != null) SoundManager.onLoopsPausedOrResumed -= PauseOrResume;
    }

    /// <summary>Stops the loop immediately. Other sounds play on.</summary>
    public void StopLoop() => loop?.Stop();

    /// <summary>Lowers the loop's volume by this rate per second until it is silent.</summary>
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

    /// <summary>The volume of the object's sound source, by which all volumes are multiplied.</summary>
    float defaultVol => Source.Volume;
    SoundSource Source => source ??= Get<SoundSource>() ?? Object.Add<SoundSource>();
}
