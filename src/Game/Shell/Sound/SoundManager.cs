using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Engine.Time;

namespace Game.Shell.Sound;

/// <summary>
/// Plays music and all sounds that do not belong to an object of the fight. Exists once for all scenes. The music is in
/// SoundManager.Music.cs.
/// </summary>
public sealed partial class SoundManager : Component, IFrame
{
    const float DelayedExtraVolume = 0.15f;   // added to the volume of delayed sounds
    const int RepeatFrames = 3;   // within so many frames the same sound is played only once

    public static SoundManager? Instance { get; private set; }

    /// <summary>
    /// Whether sound effects are on: the player's setting. Applies to loops immediately, see <see cref="SoundHandler"/>.
    /// </summary>
    public static bool isSFXEnabled
    {
        get;
        set
        {
            field = value;
            onLoopsPausedOrResumed?.Invoke();
        }
    } = true;

    /// <summary>
    /// Whether the loops of objects play. They are paused together with the fight, and while sound effects are off.
    /// </summary>
    internal static bool AreLoopsAudible => isSFXEnabled && Clock.Scale > 0;

    /// <summary>Raised when <see cref="AreLoopsAudible"/> may have changed.</summary>
    internal static event Action? onLoopsPausedOrResumed;

    bool isPaused;   // the fight was paused in the last frame
    SoundSource sfxPlayer = null!;   // the template's first child

    /// <summary>The source of the background music: the template's second child.</summary>
    public SoundSource musicPlayer { get; private set; } = null!;

    public SoundPrefab soundPrefab { get; private set; } = null!;

    readonly Dictionary<string, int> timesPlayed = [];   // by key of the catalogue

    /// <summary>The frame in which each sound was last played.</summary>
    readonly Dictionary<string, long> lastPlayedFrame = [];

    protected override void OnCreated()
    {
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Survives = true;
        soundPrefab = new SoundPrefab();
        sfxPlayer = Object.Child(0).Get<SoundSource>()!;
        musicPlayer = Object.Child(1).Get<SoundSource>()!;
        Battle = Object.Add<BattleMusic>();
        isSFXEnabled = Preferences.GetInt("SoundOn", 1) == 1;
        isMusicEnabled = Preferences.GetInt("MusicOn", 1) == 1;
    }

    /// <summary>Pauses and continues the loops of objects together with the fight.</summary>
    public void Frame()
    {
        if (isPaused == (Clock.Scale == 0)) return;
        isPaused = !isPaused;
        onLoopsPausedOrResumed?.Invoke();
    }

    // Sound effects

    /// <summary>
    /// Plays the sound of a key in the catalogue, such as "CraftPanel.craftSFX", with its volume there. Several variations
    /// are played in turn, for example rising chimes.
    /// </summary>
    public static void Play(string key)
    {
        if (Instance is not { } sound || SoundCatalogue.Clips(key) is not { Length: > 0 } clips) return;
        var turn = sound.timesPlayed.GetValueOrDefault(key);
        sound.timesPlayed[key] = turn + 1;
        sound.PlaySFX(clips[turn % clips.Length], SoundCatalogue.Volume(key));
    }

    /// <summary>Plays a certain variation, if each has its own meaning.</summary>
    public static void Play(string key, int variation) =>
        Instance?.PlaySFX(SoundCatalogue.Clips(key).ElementAtOrDefault(variation), SoundCatalogue.Volume(key));

    /// <summary>Plays a sound once. The time is the delay in seconds.</summary>
    public void PlaySFX(SFX name, float vol, float time = 0) => PlaySFX(soundPrefab.GetClip(name), vol, time);

    /// <summary>
    /// Plays a sound once if several callers request it at the same time, such as a button and the panel that it opens:
    /// together they would be too loud.
    /// </summary>
    /// <param name="time">Seconds until it is played. Delayed sounds are a little louder.</param>
    public void PlaySFX(string? clip, float vol, float time = 0)
    {
        if (clip == null || !isSFXEnabled) return;
        if (time != 0) StartRoutine(PlayLater(clip, vol + DelayedExtraVolume, time));
        else if (Clock.Frames - lastPlayedFrame.GetValueOrDefault(clip, -RepeatFrames) >= RepeatFrames)
        {
            lastPlayedFrame[clip] = Clock.Frames;
            sfxPlayer.PlayOneShot(clip, vol);
        }
    }

    IEnumerator<Wait> PlayLater(string clip, float vol, float time)
    {
        yield return Wait.Seconds(time);
        sfxPlayer.PlayOneShot(clip, vol);
    }

    public void PlayClickSFX() => PlaySFX(SFX.clickSFX, 0.5f);

    /// <summary>The same sound as <see cref="PlayClickSFX"/>, at full instead of half volume.</summary>
    public void ClickBtnSound() => PlaySFX(SFX.clickSFX, 1);

    /// <summary>Stops all sound effects that are playing now, but no loops of objects.</summary>
    public void StopSFX() => sfxPlayer.Stop();
}
