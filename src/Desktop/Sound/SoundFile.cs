using Engine;
using NVorbis;

namespace Desktop.Sound;

/// <summary>
/// A sound file that is read from beginning to end, as 16-bit samples. Rewinding opens it again, because the reader's
/// own seeking is inaccurate or hangs.
/// </summary>
sealed class SoundFile : IDisposable
{
    readonly byte[] bytes;
    VorbisReader reader;
    long samplesRead;

    SoundFile(byte[] bytes) => (this.bytes, reader) = (bytes, new VorbisReader(new MemoryStream(bytes)));

    public int Channels => reader.Channels;
    public int Rate => reader.SampleRate;

    /// <summary>Number of samples in all channels together.</summary>
    public int Samples => (int)reader.TotalSamples * Channels;

    public float Seconds => (float)reader.TotalTime.TotalSeconds;
    public float SecondsRead => samplesRead / (float)(Channels * Rate);

    public static SoundFile? Open(string path)
    {
        try { return new SoundFile(File.ReadAllBytes(path)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException or InvalidDataException)
        {
            Log.Error($"there is no sound at {path}: {error.Message}");
            return null;
        }
    }

    /// <summary>Returns the number of samples read; 0 at the end.</summary>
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
