using Engine;
using Raylib_cs;

namespace Desktop.Sound;

/// <summary>A short sound in memory, shared by all its voices.</summary>
sealed record Clip(Raylib_cs.Sound Sound, float Seconds)
{
    public static Clip? Read(string path)
    {
        var sound = File.Exists(path) ? Raylib.LoadSound(path) : default;
        if (Raylib.IsSoundValid(sound)) return new Clip(sound, sound.FrameCount / (float)sound.Stream.SampleRate);
        Log.Error($"there is no sound at {path}");
        return null;
    }
}
