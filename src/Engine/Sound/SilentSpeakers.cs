namespace Engine.Sound;

/// <summary>Plays nothing: for tests and machines without a sound card. Every clip ends immediately.</summary>
public sealed class SilentSpeakers : ISpeakers
{
    public int Play(string clip, float volume, bool loop, bool music, float pitch) => 0;
    public void Stop(int voice) { }
    public void SetVolume(int voice, float volume) { }
    public void Pause(int voice) { }
    public void Resume(int voice) { }
    public bool IsPlaying(int voice) => false;
    public float Position(int voice) => 0;
    public void Seek(int voice, float seconds) { }
    public bool AllPaused { get; set; }
    public bool IsWindowMinimised { set { } }
    public void Update() { }
}
