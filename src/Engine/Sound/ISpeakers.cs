namespace Engine.Sound;

/// <summary>
/// The device that makes sound audible. Voices are numbered from 1; voice 0 is silence, every call on it does nothing.
/// A game without a sound card gets <see cref="SilentSpeakers"/>.
/// </summary>
public interface ISpeakers
{
    /// <summary>Starts a clip by its path below the packed sounds; a missing or broken clip gives 0. Music is streamed.</summary>
    /// <param name="volume">1 as recorded; more is louder.</param>
    /// <param name="pitch">1 as recorded, 2 an octave higher and half as long.</param>
    int Play(string clip, float volume, bool loop, bool music, float pitch = 1);

    void Stop(int voice);
    void SetVolume(int voice, float volume);
    void Pause(int voice);
    void Resume(int voice);

    /// <summary>False while paused, and after the end.</summary>
    bool IsPlaying(int voice);

    /// <summary>Seconds from the clip's start.</summary>
    float Position(int voice);

    /// <summary>Jumps to a place in streamed music; other voices stay where they are.</summary>
    void Seek(int voice, float seconds);

    /// <summary>All voices stand still and none starts: something else has the player's ear.</summary>
    bool AllPaused { get; set; }

    /// <summary>The window is out of sight: what plays goes on when it is back, and what would begin meanwhile is not heard.</summary>
    bool AreAway { set; }

    /// <summary>Called once per frame: feeds streams and frees voices that have ended.</summary>
    void Update();
}
