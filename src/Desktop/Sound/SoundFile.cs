using Engine;
using NVorbis;

namespace Desktop.Sound;

/// <summary>
/// A sound file, read from its beginning to its end. Samples have 16 bits, as on a CD: half of what the reader gives.
/// Going back opens it anew, since the reader's own jumps miss their place or never end.
/// </summary>
sealed class SoundFile : IDisposable
{
    readonly byte[] bytes;
    VorbisReader reader;
    long samplesRead;

    SoundFile(byte[] bytes) => (this.bytes, reader) = (bytes, new VorbisReader(new MemoryStream(bytes)));

    public int Channels => reader.Channels;
    public int Rate => reader.SampleRate;

    /// <summary>Of all channels together.</summary>
    public int Samples => (int)reader.TotalSamples * Channels;

    public float Seconds => (float)reader.TotalTime.TotalSeconds;
    public float SecondsRead => samplesRead / (float)(Channels * Rate);

    public static SoundFile? Open(string path)
    {
        try { return new SoundFile(File.ReadAllBytes(path)); }
        catch (Exception error) when (error is IOException or ArgumentException or InvalidDataException)
        {
            Log.Error($"there is no sound at {path}: {error.Message}");
            return null;
        }
    }

    /// <summary>Answers how many samples came; 0 at the end.</summary>
    public int Read(Span<short> samples)
    {
        Span<float> part = stackalloc float[Math.Min(samples.Length, 4096)];
        var read = part.Length == 0 ? 0 : reader.ReadSamples(part);
        for (var i = 0; i < read; i++) samples[i] = (short)(part[i] * short.MaxValue);
        samplesRead += read;
        return read;
    }

    public void Rewind()
    {
        reader.Dispose();
        (reader, samplesRead) = (new VorbisReader(new MemoryStream(bytes)), 0);
    }

    public void Dispose() => reader.Dispose();
}
