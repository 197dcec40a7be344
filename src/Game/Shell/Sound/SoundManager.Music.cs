using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Sound;

// The music of a place, which fades from track to track. While a fight has its own it waits, see BattleMusic.cs.
partial class SoundManager
{
    const float Usual = 0.5f;

    static bool wantsMusic = true;

    /// <summary>The player's switch. All music obeys at once.</summary>
    public static bool isMusicEnabled
    {
        get => wantsMusic;
        set
        {
            wantsMusic = value;
            Instance?.Settle();
        }
    }

    public BattleMusic Battle { get; private set; } = null!;

    float musicVolume = 1, share = 1;
    bool isChanging;

    /// <summary>The track that was asked for last: it plays, or waits for changes before it.</summary>
    internal (string? Clip, float Volume) Wanted { get; private set; }

    float MusicVolume
    {
        get => musicVolume;
        set
        {
            musicVolume = Math.Clamp(value, 0, 1);
            musicPlayer.Volume = musicVolume * share;
        }
    }

    /// <summary>The part of all music that is heard: a great move wants the stage to itself.</summary>
    [NotAuthored]
    public float MusicShare
    {
        get => share;
        set
        {
            share = value;
            MusicVolume = musicVolume;
        }
    }

    /// <summary>Until it shall go on, or another track begins.</summary>
    internal bool MusicWaits { get; private set; }

    public bool IsMusicPlaying() => musicPlayer.IsPlaying;

    /// <summary>Starts a track if none plays. With music switched off it waits for the switch.</summary>
    public void PlayMusic(string? clip, float vol)
    {
        if (clip == null || musicPlayer.IsPlaying) return;
        Begin(clip, vol);
    }

    public void PlayMusic(SFX name, float vol)
    {
        if (musicPlayer.IsPlaying) ChangeMusic(name, vol);
        else PlayMusic(soundPrefab.GetClip(name), vol);
    }

    /// <param name="noFade">Changes at once instead of fading over about two seconds.</param>
    /// <param name="useTime">The new track goes on where the old one was; only without a fade.</param>
    public void ChangeMusic(string? newClip, float vol, bool noFade = false, bool useTime = false)
    {
        if (newClip == null) return;
        if (!musicPlayer.IsPlaying)
        {
            PlayMusic(newClip, vol);
            return;
        }
        var isNew = Wanted.Clip != newClip;
        Wanted = (newClip, vol);
        if (!isNew)
        {
            if (!isChanging) MusicVolume = vol;
            return;
        }
        if (!noFade)
        {
            StartRoutine(Change(newClip, vol), nameof(Change));
            return;
        }

        var position = musicPlayer.PlayPosition;
        Begin(newClip, vol);
        if (useTime) musicPlayer.PlayPosition = position;
    }

    public void ChangeMusic(SFX name, float vol, bool noFade = false, bool useTime = false) =>
        ChangeMusic(soundPrefab.GetClip(name), vol, noFade, useTime);

    public void PauseMusic()
    {
        MusicWaits = true;
        Settle();
    }

    public void ContinueMusic()
    {
        if (musicPlayer.IsPlaying) MusicVolume = Usual;
        MusicWaits = false;
        Settle();
    }

    void Settle()
    {
        if (wantsMusic && !MusicWaits) musicPlayer.Resume();
        else musicPlayer.Pause();
    }

    /// <summary>A change that comes during a change waits its turn, unless something else is wanted by then.</summary>
    IEnumerator<Wait> Change(string newClip, float vol)
    {
        while (isChanging) yield return Wait.Frame;
        if (Wanted.Clip != newClip) yield break;
        if (musicPlayer.Clip == newClip)
        {
            MusicVolume = vol;
            yield break;
        }
        isChanging = true;
        vol = Math.Min(vol, 1);   // it never gets louder, so the fade would not end

        var rate = MusicVolume;
        while (MusicVolume > 0 && rate > 0)
        {
            MusicVolume -= rate * Clock.FrameSeconds;
            yield return Wait.Frame;
        }

        Put(newClip);
        while (MusicVolume < vol)
        {
            MusicVolume = MathF.Min(vol, MusicVolume + vol * Clock.FrameSeconds);
            yield return Wait.Frame;
        }
        isChanging = false;
    }

    /// <summary>Whatever was on its way comes no more.</summary>
    void Begin(string clip, float vol)
    {
        StopRoutines(nameof(Change));
        (isChanging, MusicWaits, Wanted) = (false, false, (clip, vol));
        Put(clip);
        MusicVolume = vol;
    }

    void Put(string clip)
    {
        musicPlayer.Clip = clip;
        musicPlayer.Loop = true;
        musicPlayer.Play();
        Settle();
    }
}
