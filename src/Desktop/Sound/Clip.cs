using Engine;
using NVorbis;

namespace Desktop.Sound;

/// <summary>A short sound in memory, shared by all its voices.</summary>
sealed record Clip(float[] Samples, int Channels, int Rate)
{
    public static Clip? Read(string path)
    {
        if (Open(path) is not { } file) return null;
        using (file)
        {
            var samples = new float[file.TotalSamples * file.Channels];
            for (int read = 0, part; read < samples.Length && (part = file.ReadSamples(samples, read, samples.Length - read)) > 0; read += part) { }
            return new Clip(samples, file.Channels, file.SampleRate);
        }
    }

    public static VorbisReader? Open(string path)
    {
        try { return new VorbisReader(path); }
        catch (Exception error) when (error is IOException or ArgumentException or InvalidDataException)
        {
            Log.Error($"there is no sound at {path}: {error.Message}");
            return null;
        }
    }
}
