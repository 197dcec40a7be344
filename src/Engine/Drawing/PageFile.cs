/*
 * Stores a page as a header and separately deflated blocks, and turns it back into pixels with
 * mipmaps. The header holds the mark, the byte count of the pixels and the packed length of each
 * block, so that Read knows where all blocks start before it unpacks any. Read tells the two
 * formats apart by the first four bytes and hands WebP images to ReadWebp. Shrink goes through
 * Read as well, and Read accepts whichever format it leaves. Write and Read both cut the pixels
 * with Block, so a page is readable only with the BlockBytes it was written with.
 */
using System.IO.Compression;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// A texture's pixels on disk, in blocks that are compressed one by one, so that all cores can read a page together. In
/// published games most pages are lossy WebP images, a third of that size: see <see cref="Shrink"/>.
/// </summary>
public static class PageFile
{
    const int Mark = 0x32475a52;
    const int BlockBytes = 1 << 20;
    const int WebpMark = 0x46464952;   // "RIFF"
    const int WebpQuality = 90;   // of 100: no visible difference even at twice the size

    public static void Write(string path, byte[] pixels)
    {
        // Rounds up, so that a remainder gets a block of its own: 2,500,000 bytes make 3 blocks,
        // the last of 402,848.
        var blocks = new byte[(pixels.Length + BlockBytes - 1) / BlockBytes][];
        Parallel.For(0, blocks.Length, block =>
        {
            var packed = new MemoryStream();
            // The stream must be closed before ToArray, because closing it writes the last
            // compressed bytes.
            using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal, leaveOpen: true)) deflate.Write(Block(pixels, block));
            blocks[block] = packed.ToArray();
        });

        using var writer = new BinaryWriter(File.Create(path));
        writer.Write(Mark);
        writer.Write(pixels.Length);
        foreach (var block in blocks) writer.Write(block.Length);
        foreach (var block in blocks) writer.Write(block);
    }

    /// <summary>Reads a page and adds its mipmaps. Throws <see cref="InvalidDataException"/> if the file is no page of that size.</summary>
    public static unsafe Pixels Read(string path, int width, int height, int levels = 1)
    {
        var bytes = width * height * 4;
        using var file = ReadFile(path);
        var packed = file.Span;
        if (packed.Length > 8 && BitConverter.ToInt32(packed) == WebpMark) return ReadWebp(file, path, width, height, levels);
        var blocks = (bytes + BlockBytes - 1) / BlockBytes;
        // The length comes first, so that a short file is rejected before its header and table are
        // read.
        if (packed.Length < 8 + blocks * 4 || BitConverter.ToInt32(packed) != Mark || BitConverter.ToInt32(packed[4..]) != bytes)
            throw new InvalidDataException($"{path} is no page of {width} x {height} pixels");

        var starts = new int[blocks + 1];
        starts[0] = 8 + blocks * 4;
        // A running sum: two blocks of 300 and 200 packed bytes give the starts 16, 316 and 516,
        // and 516 must be the file's length.
        for (var block = 0; block < blocks; block++) starts[block + 1] = starts[block] + BitConverter.ToInt32(packed[(8 + block * 4)..]);
        if (starts[blocks] != packed.Length) throw new InvalidDataException($"{path} is cut short");

        var pixels = new Pixels(Texture.BytesOf(width, height, levels));
        Parallel.For(0, blocks, block =>
        {
            var (from, to) = (starts[block], starts[block + 1]);
            using var deflate = new DeflateStream(new UnmanagedMemoryStream(file.First + from, to - from), CompressionMode.Decompress);
            // Without the limit to bytes, the last block would reach into the room for the
            // mipmaps.
            deflate.ReadExactly(Block(pixels.Span[..bytes], block));
        });
        Mipmaps.Fill(pixels.Span, width, height, levels);
        return pixels;
    }

    /// <summary>Copies a page as a lossy WebP image, or unchanged if that is no smaller.</summary>
    public static unsafe void Shrink(string path, string copy, int width, int height)
    {
        using var pixels = Read(path, width, height);
        using var map = new SKPixmap(Info(width, height), (nint)pixels.First);
        using var webp = map.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, WebpQuality));
        // If encoding failed, webp is null, the comparison is false and the page is copied
        // unchanged.
        if (webp?.Size < new FileInfo(path).Length) File.WriteAllBytes(copy, webp.ToArray());
        else File.Copy(path, copy, overwrite: true);
    }

    static unsafe Pixels ReadWebp(Pixels file, string path, int width, int height, int levels)
    {
        using var data = SKData.Create((nint)file.First, file.Span.Length);
        using var codec = SKCodec.Create(data);
        var pixels = new Pixels(Texture.BytesOf(width, height, levels));
        // The pixels belong to the caller on success, so only this failure path disposes them.
        if (codec == null || codec.GetPixels(Info(width, height), (nint)pixels.First) != SKCodecResult.Success)
        {
            pixels.Dispose();
            throw new InvalidDataException($"{path} is no page of {width} x {height} pixels");
        }
        Mipmaps.Fill(pixels.Span, width, height, levels);
        return pixels;
    }

    static SKImageInfo Info(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// <summary>
    /// Returns the whole file in unmanaged memory, which the caller must dispose. A single read may
    /// deliver less than was asked for, hence the loop; a read of 0 bytes means that the file ended
    /// early.
    /// </summary>
    static Pixels ReadFile(string path)
    {
        using var file = File.OpenHandle(path);
        var content = new Pixels((int)RandomAccess.GetLength(file));
        for (var read = 0; read < content.Span.Length;)
        {
            var more = RandomAccess.Read(file, content.Span[read..], read);
            if (more == 0) throw new InvalidDataException($"{path} is cut short");
            read += more;
        }
        return content;
    }

    static Span<byte> Block(Span<byte> pixels, int block) =>
        pixels.Slice(block * BlockBytes, Math.Min(BlockBytes, pixels.Length - block * BlockBytes));
}
