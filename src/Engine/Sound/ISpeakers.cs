namespace Engine.Sound;

/// <summary>
/// The sound device. Voices are numbered from 1; calls on voice 0 do nothing. A game without a sound card uses
/// <see cref="SilentSpeakers"/>.
/// </summary>
public interface ISpeakers
{
    /// <summary>
    /// Starts a clip by its path below the packed sounds. Returns its voice, or 0 for a missing or broken clip. Music
    /// is streamed.
    /// </summary>
    /// <param name="volume">1 is as recorded; more is louder.</param>
    /// <param name="pitch">1 is as recorded; 2 is an octave higher and half as long.</param>
    int Play(string clip, float volume, bool loop, bool music, float pitch = 1);

    void Stop(int voice);
    void SetVolume(int voice, float volume);
    void Pause(int voice);
    void Resume(int voice);

    /// <summary>False while paused, and after the end.</summary>
    bool IsPlaying(int voice);

    /// <summary>Seconds from the clip's start.</summary>
    float Position(int voice);

    /// <summary>Jumps to a position in streamed music. Has no effect on other voices.</summary>
    void Seek(int voice, float seconds);

    /// <summary>Pauses all voices, including those that start meanwhile.</summary>
    bool AllPaused { get; set; }

    /// <summary>Set while the window is minimised: all sound pauses, and short sounds that would start are dropped.</summary>
    bool IsWindowMinimised { set; }

    /// <summary>Called once per frame. Feeds streams and frees voices that have ended.</summary>
    void Update();
}
