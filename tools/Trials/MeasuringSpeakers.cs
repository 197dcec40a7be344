using Engine.Sound;
using Engine.Storage;
using NVorbis;

namespace Trials;

/// <summary>Replaces the speakers: mixes what the game plays, frame by frame, and measures its loudness.</summary>
sealed class MeasuringSpeakers : ISpeakers
{
    const int Rate = 44100, SamplesPerFrame = Rate / 60;   // Rate: samples per second
    const float Headroom = 0.707f;   // factor for the volume of all sounds, the same as in the game's speakers

    /// <summary>A sound file in memory. The samples of its channels alternate.</summary>
    sealed record Clip(float[] Samples, int Channels, int Rate)
    {
        public int Length => Samples.Length / Channels;   // samples of one channel
    }

    /// <summary>A sound that is playing or paused.</summary>
    sealed class Voice(Clip clip, bool isLoop, bool isMusic, float pitch)
    {
        public float Volume;
        public bool IsPaused, HasEnded;
        public double At;   // position in the clip, in samples of one channel

        public Clip Clip => clip;
        public bool IsMusic => isMusic;

        /// <summary>Returns the current sample and advances.</summary>
        public (float Left, float Right) Next()
        {
            if (At >= clip.Length && isLoop) At -= clip.Length;
            if (HasEnded = At >= clip.Length) return default;
            var first = (int)At * clip.Channels;
            At += pitch * clip.Rate / Rate;
            return (clip.Samples[first] * Volume * Headroom, clip.Samples[first + clip.Channels - 1] * Volume * Headroom);
        }
    }

    readonly string folder = Path.Combine(ContentFolder.Path, "sounds");
    readonly Dictionary<string, Clip> clips = [];
    readonly Dictionary<int, Voice> voices = [];   // by the number that Play returned
    int lastVoice;   // the number of the voice that started last

    /// <summary>Sound is only measured while this returns true.</summary>
    public Func<bool> IsMeasuring = static () => true;

    public Loudness All { get; private set; } = new(Rate);
    public Loudness Music { get; private set; } = new(Rate);
    public Loudness Effects { get; private set; } = new(Rate);

    /// <summary>The sounds that started while measuring, and when, in seconds.</summary>
    public List<(double When, string Clip)> Played { get; } = [];

    /// <summary>Starts a new measurement. The results of the last one are lost.</summary>
    public void Begin(Func<bool> isMeasuring)
    {
        (IsMeasuring, All, Music, Effects) = (isMeasuring, new(Rate), new(Rate), new(Rate));
        Played.Clear();
    }

    /// <summary>Mixes one frame of sound, and measures it.</summary>
    public void Update()
    {
        var isMeasuring = IsMeasuring();
        var playing = AllPaused ? [] : voices.Values.Where(static voice => !voice.IsPaused).ToArray();
        for (var i = 0; i < SamplesPerFrame; i++)
        {
            var (music, effects) = ((0f, 0f), (0f, 0f));
            foreach (var voice in playing)
            {
                var (left, right) = voice.Next();
                if (voice.IsMusic) music = (music.Item1 + left, music.Item2 + right);
                else effects = (effects.Item1 + left, effects.Item2 + right);
            }
            if (!isMeasuring) continue;
            Music.Add(music.Item1, music.Item2);
            Effects.Add(effects.Item1, effects.Item2);
            All.Add(music.Item1 + effects.Item1, music.Item2 + effects.Item2);
        }
        foreach (var (number, voice) in voices)
            if (voice.HasEnded) voices.Remove(number);
    }

    public int Play(string clip, float volume, bool loop, bool music, float pitch)
    {
        if (!clips.TryGetValue(clip, out var known)) clips[clip] = known = Read(Path.Combine(folder, clip));
        if (IsMeasuring()) Played.Add((All.Seconds, clip));
        voices[++lastVoice] = new Voice(known, loop, music, pitch) { Volume = volume };
        return lastVoice;
    }

    static Clip Read(string path)
    {
        using var file = new VorbisReader(path);
        var samples = new float[file.TotalSamples * file.Channels];
        for (int read = 0, part; read < samples.Length && (part = file.ReadSamples(samples, read, samples.Length - read)) > 0; read += part) { }
        return new Clip(samples, file.Channels, file.SampleRate);
    }

    Voice? Find(int voice) => voices.GetValueOrDefault(voice);

    public void Stop(int voice) => voices.Remove(voice);
    public void SetVolume(int voice, float volume) { if (Find(voice) is { } playing) playing.Volume = volume; }
    public void Pause(int voice) { if (Find(voice) is { } playing) playing.IsPaused = true; }
    public void Resume(int voice) { if (Find(voice) is { } playing) playing.IsPaused = false; }
    public bool IsPlaying(int voice) => Find(voice) is { IsPaused: false };
    public float Position(int voice) => Find(voice) is { } playing ? (float)playing.At / playing.Clip.Rate : 0;
    public void Seek(int voice, float seconds) { if (Find(voice) is { } playing) playing.At = seconds * playing.Clip.Rate; }
    public bool AllPaused { get; set; }
    public bool IsWindowMinimised { set { } }   // ignored: there is no window
}
