using System.IO.Compression;

namespace Engine.Drawing;

/// <summary>
/// The pixels of a texture on disk: their number of bytes, then blocks, each compressed on its own so that all cores
/// can read one page together.
/// </summary>
public static class PageFile
{
    const int Mark = 0x32475a52;
    const int BlockBytes = 1 << 20;

    public static void Write(string path, byte[] pixels)
    {
        var blocks = new byte[(pixels.Length + BlockBytes - 1) / BlockBytes][];
        Parallel.For(0, blocks.Length, block =>
        {
            var packed = new MemoryStream();
            using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal, leaveOpen: true)) deflate.Write(Block(pixels, block));
            blocks[block] = packed.ToArray();
        });

        using var writer = new BinaryWriter(File.Create(path));
        writer.Write(Mark);
        writer.Write(pixels.Length);
        foreach (var block in blocks) writer.Write(block.Length);
        foreach (var block in blocks) writer.Write(block);
    }

    /// <summary>
    /// Reads a page and adds its smaller sizes. Throws <see cref="InvalidDataException"/> if the file is no page of that
    /// size.
    /// </summary>
    public static byte[] Read(string path, int width, int height, int levels = 1)
    {
        var bytes = width * height * 4;
        var file = File.ReadAllBytes(path);
        var blocks = (bytes + BlockBytes - 1) / BlockBytes;
        if (file.Length < 8 + blocks * 4 || BitConverter.ToInt32(file, 0) != Mark || BitConverter.ToInt32(file, 4) != bytes)
            throw new InvalidDataException($"{path} is no page of {width} x {height} pixels");

        var starts = new int[blocks + 1];
        starts[0] = 8 + blocks * 4;
        for (var block = 0; block < blocks; block++) starts[block + 1] = starts[block] + BitConverter.ToInt32(file, 8 + block * 4);
        if (starts[blocks] != file.Length) throw new InvalidDataException($"{path} is cut short");

        var pixels = GC.AllocateUninitializedArray<byte>(Texture.BytesOf(width, height, levels));
        Parallel.For(0, blocks, block =>
        {
            using var deflate = new DeflateStream(new MemoryStream(file, starts[block], starts[block + 1] - starts[block]), CompressionMode.Decompress);
            deflate.ReadExactly(Block(pixels.AsSpan(0, bytes), block));
        });
        SmallerSizes.Fill(pixels, width, height, levels);
        return pixels;
    }

    static Span<byte> Block(Span<byte> pixels, int block) =>
        pixels.Slice(block * BlockBytes, Math.Min(BlockBytes, pixels.Length - block * BlockBytes));
}
