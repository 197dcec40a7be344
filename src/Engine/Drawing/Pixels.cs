using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>
/// The pixels of a texture on their way to a device. Those of a packed page lie outside the managed heap: a page is as
/// large as all objects of the game together, and is needed for a moment only.
/// </summary>
public sealed unsafe class Pixels : IDisposable
{
    readonly int length;
    byte* own;
    GCHandle painted;

    public Pixels(int length)
    {
        this.length = length;
        own = (byte*)NativeMemory.Alloc((nuint)length);
    }

    /// <summary>Somebody keeps them and paints on.</summary>
    public Pixels(byte[] painted) => (length, this.painted) = (painted.Length, GCHandle.Alloc(painted, GCHandleType.Pinned));

    ~Pixels() => Free();

    /// <summary>Nobody will paint on them.</summary>
    public bool IsFinal => !painted.IsAllocated;

    public byte* First => painted.IsAllocated ? (byte*)painted.AddrOfPinnedObject() : own;
    public Span<byte> Span => new(First, length);

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    void Free()
    {
        NativeMemory.Free(own);
        own = null;
        if (painted.IsAllocated) painted.Free();
    }
}
