using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Engine.Time;

namespace Game.Shell.Sound;

/// <summary>
/// The game's voice outside of battles' own sounds: one channel for short effects that overlap, one for music, see
/// SoundManager.Music.cs. It lives through all scenes and obeys the player's two switches.
/// </summary>
public sealed partial class SoundManager : Component, IFrame
{
    const float DelayedExtra = 0.15f;   // effects that come late are a little louder
    const int Together = 3;   // frames

    public static SoundManager? Instance { get; private set; }

    /// <summary>The player's switch. Loops obey at once, see <see cref="SoundHandler"/>.</summary>
    public static bool isSFXEnabled
    {
        get;
        set
        {
            field = value;
            onLoopsSwitched?.Invoke();
        }
    } = true;

    /// <summary>A fire does not roar on while the fight around it is paused.</summary>
    internal static bool AreLoopsHeard => isSFXEnabled && Clock.Scale > 0;

    internal static event Action? onLoopsSwitched;

    bool isPaused;

    /// <summary>Children of the template: the effects' source, then the music's.</summary>
    SoundSource sfxPlayer = null!;
    public SoundSource musicPlayer { get; private set; } = null!;

    public SoundPrefab soundPrefab { get; private set; } = null!;

    readonly Dictionary<string, int> turns = [];

    /// <summary>The frame in which each effect was last played.</summary>
    readonly Dictionary<string, long> played = [];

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

    public void Frame()
    {
        if (isPaused == (Clock.Scale == 0)) return;
        isPaused = !isPaused;
        onLoopsSwitched?.Invoke();
    }

    // Effects

    /// <summary>
    /// What the catalogue lists for a moment, "CraftPanel.craftSFX", as loud as it says there. Several variations come in
    /// turn, so that chimes climb.
    /// </summary>
    public static void Play(string moment)
    {
        if (Instance is not { } sound || SoundCatalogue.Clips(moment) is not { Length: > 0 } clips) return;
        var turn = sound.turns.GetValueOrDefault(moment);
        sound.turns[moment] = turn + 1;
        sound.PlaySFX(clips[turn % clips.Length], SoundCatalogue.Volume(moment));
    }

    /// <summary>One of its variations, where each means something of its own.</summary>
    public static void Play(string moment, int variation) =>
        Instance?.PlaySFX(SoundCatalogue.Clips(moment).ElementAtOrDefault(variation), SoundCatalogue.Volume(moment));

    public void PlaySFX(SFX name, float vol, float time = 0) => PlaySFX(soundPrefab.GetClip(name), vol, time);

    /// <summary>Two who ask for the same at once, as a button and what it opens, hear it once: together it would be twice as loud.</summary>
    public void PlaySFX(string? clip, float vol, float time = 0)
    {
        if (clip == null || !isSFXEnabled) return;
        if (time != 0) StartRoutine(PlayLater(clip, vol + DelayedExtra, time));
        else if (Clock.Frames - played.GetValueOrDefault(clip, -Together) >= Together)
        {
            played[clip] = Clock.Frames;
            sfxPlayer.PlayOneShot(clip, vol);
        }
    }

    IEnumerator<Wait> PlayLater(string clip, float vol, float time)
    {
        yield return Wait.Seconds(time);
        sfxPlayer.PlayOneShot(clip, vol);
    }

    public void PlayClickSFX() => PlaySFX(SFX.clickSFX, 0.5f);
    public void ClickBtnSound() => PlaySFX(SFX.clickSFX, 1);

    public void StopSFX() => sfxPlayer.Stop();
}
