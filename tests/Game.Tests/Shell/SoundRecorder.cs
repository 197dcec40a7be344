/*
 * Takes the place of the speakers: the constructor installs the object as Speakers.Current, and
 * Dispose puts SilentSpeakers there. Play appends an entry to voices and answers its number,
 * counted from 1; Stop, Pause, Resume and SetVolume change that entry and ignore 0 or less.
 * Entries are never removed, so a number stays valid and the clips remain in Played after they
 * stop.
 */
using Engine.Sound;

namespace Game.Tests.Shell;

/// <summary>Records the sounds that the game plays. Every clip lasts until it is stopped.</summary>
sealed class SoundRecorder : ISpeakers, IDisposable
{
    readonly List<(string Clip, float Volume, bool Runs)> voices = [];
    readonly Dictionary<int, float> positions = [];

    /// <summary>
    /// Running voices only, in the order they were started. A voice at volume 0 is still listed, as
    /// "clip:0.0".
    /// </summary>
    public string Heard => string.Join(" ", voices.Where(static voice => voice.Runs).Select(static voice => $"{voice.Clip}:{voice.Volume:0.0}"));

    /// <summary>
    /// Number of the voice started last, or 0 before the first.
    /// </summary>
    public int Last => voices.Count;

    /// <summary>All clips played so far, in order.</summary>
    public IEnumerable<string> Played => voices.Select(static voice => voice.Clip);

    public SoundRecorder() => Speakers.Current = this;
    public void Dispose() => Speakers.Current = new SilentSpeakers();

    public int Play(string clip, float volume, bool loop, bool music, float pitch)
    {
        voices.Add((clip, volume, true));
        return voices.Count;
    }

    void Set(int voice, bool runs) { if (voice > 0) voices[voice - 1] = voices[voice - 1] with { Runs = runs }; }
    public void Stop(int voice) => Set(voice, false);
    public void Pause(int voice) => Set(voice, false);
    public void Resume(int voice) => Set(voice, true);
    public void SetVolume(int voice, float volume) { if (voice > 0) voices[voice - 1] = voices[voice - 1] with { Volume = volume }; }
    public bool IsPlaying(int voice) => voice > 0 && voices[voice - 1].Runs;
    /// <summary>
    /// Time does not advance it: the answer is what Seek stored for this voice, or 0.
    /// </summary>
    public float Position(int voice) => positions.GetValueOrDefault(voice);
    public void Seek(int voice, float seconds) => positions[voice] = seconds;
    public bool AllPaused { get; set; }
    public bool IsWindowMinimised { set { } }
    public void Update() { }
}
