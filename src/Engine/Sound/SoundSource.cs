using Engine.Objects;

namespace Engine.Sound;

/// <summary>
/// A place that sounds: one clip that can be held and looped, and any number of short sounds beside it that never cut
/// each other. Hiding its object silences it.
/// </summary>
public sealed class SoundSource : Component
{
    readonly List<(int Voice, float Volume)> oneShots = [];
    float volume = 1, gain = 1;
    int voice;
    bool isPaused;

    /// <summary>How much louder or softer a clip is played than asked for, so that all sounds of the game sit well together.</summary>
    public static Func<string, float> Balance { get; set; } = static _ => 1;

    /// <summary>Path below the packed sounds; it counts from the next <see cref="Play"/> on. None plays nothing.</summary>
    public string? Clip { get; set; }

    public bool Loop { get; set; }

    /// <summary>The clip is long: read while it plays instead of beforehand.</summary>
    public bool IsMusic { get; set; }

    public bool PlaysOnStart { get; set; }

    /// <summary>0 to 1, at once also for what plays already.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            Speakers.Current.SetVolume(voice, volume * gain);
            foreach (var shot in oneShots) Speakers.Current.SetVolume(shot.Voice, volume * shot.Volume);
        }
    }

    /// <summary>False while paused and after the end.</summary>
    public bool IsPlaying => !isPaused && Speakers.Current.IsPlaying(voice);

    /// <summary>Seconds from the clip's start. Can be set while music plays.</summary>
    [NotAuthored]
    public float PlayPosition
    {
        get => Speakers.Current.Position(voice);
        set => Speakers.Current.Seek(voice, value);
    }

    /// <summary>Starts the clip from its beginning.</summary>
    public void Play()
    {
        Speakers.Current.Stop(voice);
        isPaused = false;
        gain = string.IsNullOrEmpty(Clip) ? 1 : Balance(Clip);
        voice = string.IsNullOrEmpty(Clip) ? 0 : Speakers.Current.Play(Clip, volume * gain, Loop, IsMusic);
    }

    /// <summary>Plays a short sound beside everything else; its volume is scaled by the source's own.</summary>
    public void PlayOneShot(string? clip, float scale = 1, float pitch = 1)
    {
        if (string.IsNullOrEmpty(clip)) return;
        oneShots.RemoveAll(static shot => !Speakers.Current.IsPlaying(shot.Voice));
        var wanted = Math.Clamp(scale, 0, 1) * Balance(clip);
        oneShots.Add((Speakers.Current.Play(clip, volume * wanted, loop: false, music: false, pitch), wanted));
    }

    /// <summary>Ends the clip and all short sounds.</summary>
    public void Stop()
    {
        Speakers.Current.Stop(voice);
        foreach (var shot in oneShots) Speakers.Current.Stop(shot.Voice);
        oneShots.Clear();
        (voice, isPaused) = (0, false);
    }

    public void Pause()
    {
        isPaused = true;
        Speakers.Current.Pause(voice);
    }

    public void Resume()
    {
        isPaused = false;
        Speakers.Current.Resume(voice);
    }

    protected internal override void OnStart()
    {
        if (PlaysOnStart) Play();
    }

    protected internal override void OnDisabled() => Stop();
}
