using Engine.Objects;
using Engine.Sound;
using Engine.Time;

namespace Game.Shell.Sound;

/// <summary>
/// Plays the theme of a fight and pauses the other music. Never repeats a theme directly. A theme continues where it stopped
/// the last time, because most fights are shorter than their themes.
/// </summary>
public sealed class BattleMusic : Component, IFrame
{
    const float FullVolume = 0.5f;
    const float FadeInSeconds = 0.25f;   // a theme may continue in the middle of a note
    const float FadeOutSeconds = 3;

    readonly SoundSource source = new() { IsMusic = true, Loop = true };
    readonly Dictionary<string, float> positions = [];   // where each theme stopped, in seconds
    float fade;   // 0 silent, 1 full volume
    bool isFight;   // false while the theme fades out after the fight
    bool isPaused;   // something else should be heard

    static SoundManager Sound => SoundManager.Instance!;

    protected override void OnCreated() => new GameObject("Battle", Object).Add(source);

    /// <summary>Starts a fight's music, or changes it. Keeps the current theme if it is one of these.</summary>
    public void Play(string[] themes)
    {
        if (isFight && themes.Contains(source.Clip)) return;
        Stop();
        if ((source.Clip = CharacterSoundDataSO.GetRandom(themes)) == null) return;
        isFight = true;
        Sound.PauseMusic();
        source.Volume = 0;
        source.Play();
        source.PlayPosition = positions.GetValueOrDefault(source.Clip);
        PauseOrResume();
    }

    /// <summary>Ends the fight: fades the theme out, then continues the other music.</summary>
    public void End() => isFight = false;

    /// <summary>Pauses the theme while something else should be heard.</summary>
    public void SetPaused(bool isPaused) => this.isPaused = isPaused;

    /// <summary>Stops immediately, when the player leaves the stage. Does not continue the other music.</summary>
    public void Stop()
    {
        if (source.PlayPosition is > 0 and var at) positions[source.Clip!] = at;
        source.Stop();
        (isFight, isPaused, fade) = (false, false, 0);
    }

    public void Frame()
    {
        if (!isFight && fade == 0) return;
        fade = Math.Clamp(fade + Clock.RealFrameSeconds / (isFight ? FadeInSeconds : -FadeOutSeconds), 0, 1);
        source.Volume = FullVolume * fade * Sound.MusicVolumeFactor;
        PauseOrResume();
        if (fade > 0) return;
        Stop();
        if (!Sound.IsMusicPlaying()) Sound.ContinueMusic();
    }

    /// <summary>
    /// Pauses the theme if the player has switched off music or something else should be heard, else continues it.
    /// </summary>
    void PauseOrResume()
    {
        if (SoundManager.isMusicEnabled && !isPaused) source.Resume();
        else source.Pause();
    }
}
