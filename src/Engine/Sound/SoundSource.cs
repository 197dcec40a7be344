using Engine.Objects;

namespace Engine.Sound;

/// <summary>
/// Plays one clip that can be paused and looped, and any number of short sounds that do not interrupt each other.
/// Hiding the object stops them all.
/// </summary>
public sealed class SoundSource : Component
{
    readonly List<(int Voice, float Volume)> oneShots = [];
    float volume = 1, gain = 1;
    int voice;
    bool isPaused;

    /// <summary>Returns a volume factor for each clip, to balance the sounds of the game against each other.</summary>
    public static Func<string, float> Balance { get; set; } = static _ => 1;

    /// <summary>Path below the packed sounds. A change takes effect with the next <see cref="Play"/>; null plays nothing.</summary>
    public string? Clip { get; set; }

    public bool Loop { get; set; }

    /// <summary>Streams the clip while it plays instead of loading it first. For long clips.</summary>
    public bool IsMusic { get; set; }

    public bool PlaysOnStart { get; set; }

    /// <summary>0 to 1. Also changes sounds that are already playing.</summary>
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

    /// <summary>Seconds from the clip's start. Setting it has an effect only while music plays.</summary>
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

    /// <summary>Plays a short sound without interrupting others. Its volume is multiplied by <see cref="Volume"/>.</summary>
    public void PlayOneShot(string? clip, float scale = 1, float pitch = 1)
    {
        if (string.IsNullOrEmpty(clip)) return;
        oneShots.RemoveAll(static shot => !Speakers.Current.IsPlaying(shot.Voice));
        var wanted = Math.Clamp(scale, 0, 1) * Balance(clip);
        oneShots.Add((Speakers.Current.Play(clip, volume * wanted, loop: false, music: false, pitch), wanted));
    }

    /// <summary>Stops the clip and all short sounds.</summary>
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
