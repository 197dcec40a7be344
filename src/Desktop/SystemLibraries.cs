using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Libraries that nearly every Linux desktop has. Without this check, a missing one would end the game with a stack trace.</summary>
static class SystemLibraries
{
    static readonly (string[] Files, string Package)[] needed =
    [
        (["libfontconfig.so.1"], "libfontconfig1"),
        (["libGL.so.1", "libOpenGL.so.0"], "libgl1"),
        (["libssl.so.3", "libssl.so.1.1"], "libssl3"),   // .NET enciphers the save with it
    ];

    /// <summary>Returns a message that names missing libraries, or null if all are there.</summary>
    public static string? NameMissing()
    {
        if (!OperatingSystem.IsLinux()) return null;
        var missing = needed.Where(static need => !need.Files.Any(static file => NativeLibrary.TryLoad(file, out _))).ToList();
        if (missing.Count == 0) return null;
        return $"The game needs what your system lacks: {string.Join(", ", missing.Select(static need => need.Files[0]))}. "
            + $"Install {string.Join(", ", missing.Select(static need => need.Package))} (so they are called in Debian and Ubuntu; others have similar names).";
    }
}
