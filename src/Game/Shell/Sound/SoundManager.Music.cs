using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Sound;

// The background music. One track fades out completely before the next one fades in. Paused during a fight with its own
// theme, see BattleMusic.cs.
partial class SoundManager
{
    const float DefaultVolume = 0.5f;   // set by ContinueMusic if the music was not paused

    static bool isMusicOn = true;

    /// <summary>The player's setting. Applies to all music immediately.</summary>
    public static bool isMusicEnabled
    {
        get => isMusicOn;
        set
        {
            isMusicOn = value;
            Instance?.PauseOrResume();
        }
    }

    public BattleMusic Battle { get; private set; } = null!;   // the themes of fights

    float musicVolume = 1;   // of the track
    float volumeFactor = 1;   // of all music; both are multiplied
    bool isChanging;   // one track fades out, or the next one in

    /// <summary>The track requested last. It is playing, or waits for earlier changes.</summary>
    internal (string? Clip, float Volume) RequestedTrack { get; private set; }

    /// <summary>The volume of the track, from 0 to 1. Changes while it fades.</summary>
    float MusicVolume
    {
        get => musicVolume;
        set
        {
            musicVolume = Math.Clamp(value, 0, 1);
            musicPlayer.Volume = musicVolume * volumeFactor;
        }
    }

    /// <summary>Multiplies the volume of all music, from 0 to 1. Lowered during an ultimate.</summary>
    [NotAuthored]
    public float MusicVolumeFactor
    {
        get => volumeFactor;
        set
        {
            volumeFactor = value;
            MusicVolume = musicVolume;
        }
    }

    /// <summary>Whether the music is paused, until it is continued or another track starts.</summary>
    internal bool IsMusicPaused { get; private set; }

    /// <summary>Whether the background music plays. Themes of fights do not count, see <see cref="Battle"/>.</summary>
    public bool IsMusicPlaying() => musicPlayer.IsPlaying;

    /// <summary>
    /// Starts a track if none is playing. If the player has switched off music, it starts when music is switched on.
    /// </summary>
    public void PlayMusic(string? clip, float vol)
    {
        if (clip == null || musicPlayer.IsPlaying) return;
        StartTrack(clip, vol);
    }

    /// <summary>Starts a track. If another one is playing, that one fades out first.</summary>
    public void PlayMusic(SFX name, float vol)
    {
        if (musicPlayer.IsPlaying) ChangeMusic(name, vol);
        else PlayMusic(soundPrefab.GetClip(name), vol);
    }

    /// <summary>
    /// Fades the music out completely, then another track in. If that track is already playing, only its volume changes.
    /// Null changes nothing.
    /// </summary>
    /// <param name="noFade">Changes immediately instead of fading for about two seconds.</param>
    /// <param name="useTime">Continues at the old track's position. Only without a fade.</param>
    public void ChangeMusic(string? newClip, float vol, bool noFade = false, bool useTime = false)
    {
        if (newClip == null) return;
        if (!musicPlayer.IsPlaying)
        {
            PlayMusic(newClip, vol);
            return;
        }
        var isNew = RequestedTrack.Clip != newClip;
        RequestedTrack = (newClip, vol);
        if (!isNew)
        {
            if (!isChanging) MusicVolume = vol;
            return;
        }
        if (!noFade)
        {
            StartRoutine(FadeOver(newClip, vol), nameof(FadeOver));
            return;
        }

        var position = musicPlayer.PlayPosition;
        StartTrack(newClip, vol);
        if (useTime) musicPlayer.PlayPosition = position;
    }

    public void ChangeMusic(SFX name, float vol, bool noFade = false, bool useTime = false) =>
        ChangeMusic(soundPrefab.GetClip(name), vol, noFade, useTime);

    public void PauseMusic()
    {
        IsMusicPaused = true;
        PauseOrResume();
    }

    /// <summary>Continues paused music. Music that is already playing returns to the default volume.</summary>
    public void ContinueMusic()
    {
        if (musicPlayer.IsPlaying) MusicVolume = DefaultVolume;
        IsMusicPaused = false;
        PauseOrResume();
    }

    void PauseOrResume()
    {
        if (isMusicOn && !IsMusicPaused) musicPlayer.Resume();
        else musicPlayer.Pause();
    }

    /// <summary>
    /// Waits for earlier changes, then fades the music out completely and another track in. Does nothing if yet another one
    /// has been requested by then.
    /// </summary>
    IEnumerator<Wait> FadeOver(string newClip, float vol)
    {
        while (isChanging) yield return Wait.Frame;
        if (RequestedTrack.Clip != newClip) yield break;
        if (musicPlayer.Clip == newClip)
        {
            MusicVolume = vol;
            yield break;
        }
        isChanging = true;
        vol = Math.Min(vol, 1);   // the volume is limited to 1, so a higher goal would never be reached

        var rate = MusicVolume;
        while (MusicVolume > 0 && rate > 0)
        {
            MusicVolume -= rate * Clock.FrameSeconds;
            yield return Wait.Frame;
        }

        SwitchTo(newClip);
        while (MusicVolume < vol)
        {
            MusicVolume = MathF.Min(vol, MusicVolume + vol * Clock.FrameSeconds);
            yield return Wait.Frame;
        }
        isChanging = false;
    }

    /// <summary>Starts a track immediately and cancels all waiting changes.</summary>
    void StartTrack(string clip, float vol)
    {
        StopRoutines(nameof(FadeOver));
        (isChanging, IsMusicPaused, RequestedTrack) = (false, false, (clip, vol));
        SwitchTo(clip);
        MusicVolume = vol;
    }

    /// <summary>Plays a track in a loop from its beginning, at the present volume.</summary>
    void SwitchTo(string clip)
    {
        musicPlayer.Clip = clip;
        musicPlayer.Loop = true;
        musicPlayer.Play();
        PauseOrResume();
    }
}
