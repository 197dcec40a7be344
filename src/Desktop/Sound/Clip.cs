namespace Desktop.Sound;

/// <summary>A short sound in memory, shared by all its voices.</summary>
sealed record Clip(short[] Samples, int Channels, int Rate)
{
    /// <summary>Returns null if the file cannot be read, or is damaged so that nothing is left to play.</summary>
    public static Clip? Read(string path)
    {
        using var file = SoundFile.Open(path);
        if (file is not { Samples: > 0 }) return null;

        var samples = new short[file.Samples];
        for (int done = 0, read; (read = file.Read(samples.AsSpan(done))) > 0; done += read) { }
        return new Clip(samples, file.Channels, file.Rate);
    }
}
