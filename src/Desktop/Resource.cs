/*
 * Decodes a PNG picture embedded in the assembly into a Raylib image, which the caller has to
 * unload; an unknown name throws.
 */
using Raylib_cs;

namespace Desktop;

/// <summary>The few pictures that lie inside the program itself.</summary>
static class Resource
{
    public static Image Image(string name)
    {
        using var stream = typeof(Resource).Assembly.GetManifestResourceStream(name)
            ?? throw new InvalidOperationException($"the program was built without {name}");
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return Raylib.LoadImageFromMemory(".png", bytes);
    }
}
