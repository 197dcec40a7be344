using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Engine.Time;

namespace Game.Shell.Sound;

/// <summary>
/// The game's voice outside of battles' own sounds: one channel for short effects that overlap, one for music that
/// fades from track to track. It lives through all scenes and obeys the player's two switches.
/// </summary>
public sealed class SoundManager : Component
{
    const float DelayedExtra = 0.15f;   // effects that come late are a little louder
    const int FramesOfClick = 3;
    const float Ducked = 0.1f, Usual = 0.5f;

    public static SoundManager? Instance { get; private set; }

    public static bool isSFXEnabled = true, isMusicEnabled = true;

    /// <summary>Children of the template: the effects' source, then the music's.</summary>
    [NotAuthored] public SoundSource sfxPlayer = null!, musicPlayer = null!;

    [NotAuthored] public SoundPrefab soundPrefab = null!;

    readonly Dictionary<string, int> turns = [];
    bool isChanging;

    /// <summary>The track that was asked for last; it plays, or waits for changes before it.</summary>
    string? comingMusic;

    long lastClick = -FramesOfClick;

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
        isSFXEnabled = Preferences.GetInt("SoundOn", 1) == 1;
        isMusicEnabled = Preferences.GetInt("MusicOn", 1) == 1;
    }

    protected override void OnDestroyed() { if (Instance == this) Instance = null; }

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
        var clip = clips[turn % clips.Length];
        sound.PlaySFX(clip, SoundCatalogue.Volume(clip));
    }

    public void PlaySFX(SFX name, float vol, float time = 0) => PlaySFX(soundPrefab.GetClip(name), vol, time);

    public void PlaySFX(string? clip, float vol, float time = 0)
    {
        if (clip == null || !isSFXEnabled) return;
        if (time == 0) sfxPlayer.PlayOneShot(clip, vol);
        else StartRoutine(PlayLater(clip, vol + DelayedExtra, time));
    }

    IEnumerator<Wait> PlayLater(string clip, float vol, float time)
    {
        yield return Wait.Seconds(time);
        sfxPlayer.PlayOneShot(clip, vol);
    }

    public void PlayClickSFX() => Click(0.5f);
    public void ClickBtnSound() => Click(1);

    /// <summary>Every button clicks by itself; what it opens may ask for the same sound.</summary>
    void Click(float vol)
    {
        if (Clock.Frames - lastClick < FramesOfClick) return;
        lastClick = Clock.Frames;
        PlaySFX(SFX.clickSFX, vol);
    }

    public void StopSFX() => sfxPlayer.Stop();

    // Music

    public bool IsMusicPlaying() => musicPlayer.IsPlaying;

    /// <summary>Starts a track if none plays. With music switched off it waits, ready for <see cref="ContinueMusic"/>.</summary>
    public void PlayMusic(string? clip, float vol)
    {
        if (clip == null || musicPlayer.IsPlaying) return;
        Put(clip);
        musicPlayer.Volume = vol;
        if (!isMusicEnabled) musicPlayer.Pause();
    }

    public void PlayMusic(SFX name, float vol)
    {
        if (!musicPlayer.IsPlaying) PlayMusic(soundPrefab.GetClip(name), vol);
        else if (isMusicEnabled) ChangeMusic(name, vol);
    }

    /// <param name="noFade">Changes at once instead of fading over about two seconds.</param>
    /// <param name="useTime">The new track goes on where the old one was; only without a fade.</param>
    public void ChangeMusic(string? newClip, float vol, bool noFade = false, bool useTime = false)
    {
        if (!isMusicEnabled || newClip == null) return;
        if (!musicPlayer.IsPlaying)
        {
            PlayMusic(newClip, vol);
            return;
        }
        if (comingMusic == newClip)
        {
            if (!isChanging) musicPlayer.Volume = vol;
            return;
        }
        comingMusic = newClip;
        if (!noFade)
        {
            StartRoutine(Change(newClip, vol));
            return;
        }

        var position = musicPlayer.PlayPosition;
        Put(newClip);
        musicPlayer.Volume = vol;
        if (useTime) musicPlayer.PlayPosition = position;
    }

    public void ChangeMusic(SFX name, float vol, bool noFade = false, bool useTime = false) =>
        ChangeMusic(soundPrefab.GetClip(name), vol, noFade, useTime);

    /// <summary>Lowers it; it keeps playing.</summary>
    public void StopMusic()
    {
        if (musicPlayer.IsPlaying) musicPlayer.Volume = Ducked;
    }

    public void PauseMusic()
    {
        if (musicPlayer.IsPlaying) musicPlayer.Pause();
    }

    public void ContinueMusic()
    {
        if (musicPlayer.IsPlaying) musicPlayer.Volume = Usual;
        else musicPlayer.Resume();
    }

    /// <summary>Answers the volume it had before.</summary>
    public float ChangeVolumn(float vol)
    {
        var before = musicPlayer.Volume;
        musicPlayer.Volume = vol;
        return before;
    }

    /// <summary>Changes that come during a change wait their turn.</summary>
    IEnumerator<Wait> Change(string newClip, float vol)
    {
        while (isChanging) yield return Wait.Frame;
        isChanging = true;
        vol = Math.Min(vol, 1);   // it never gets louder, so the fade would not end

        var rate = musicPlayer.Volume;
        while (musicPlayer.Volume > 0 && rate > 0)
        {
            musicPlayer.Volume -= rate * Clock.FrameSeconds;
            yield return Wait.Frame;
        }

        Put(newClip);
        if (!isMusicEnabled) musicPlayer.Pause();   // switched off meanwhile
        while (musicPlayer.Volume < vol)
        {
            musicPlayer.Volume = MathF.Min(vol, musicPlayer.Volume + vol * Clock.FrameSeconds);
            yield return Wait.Frame;
        }
        isChanging = false;
    }

    void Put(string clip)
    {
        if (!isChanging) comingMusic = clip;
        musicPlayer.Clip = clip;
        musicPlayer.Loop = true;
        musicPlayer.Play();
    }
}
