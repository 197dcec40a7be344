using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>
/// The pixels of a texture, for the graphics card. Packed pages use unmanaged memory: a page is as large as all objects
/// of the game together, and is needed only for a moment.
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

    /// <summary>Uses an array that the caller keeps and goes on changing.</summary>
    public Pixels(byte[] painted) => (length, this.painted) = (painted.Length, GCHandle.Alloc(painted, GCHandleType.Pinned));

    ~Pixels() => Free();

    /// <summary>True if the pixels will never change.</summary>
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
