using System.IO.Compression;

namespace Engine.Drawing;

/// <summary>
/// Packed pixels on disk: width, height, then bands of rows, each compressed on its own so that all cores can read
/// one page together. Pixels are R, G, B, A, multiplied by alpha.
/// </summary>
public static class PageFile
{
    const int Mark = 0x31475a52;
    const int RowsInBand = 128;

    public static void Write(string path, int width, int height, byte[] pixels)
    {
        var bands = new byte[(height + RowsInBand - 1) / RowsInBand][];
        Parallel.For(0, bands.Length, band =>
        {
            var packed = new MemoryStream();
            using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest, leaveOpen: true)) deflate.Write(Rows(pixels, width, height, band));
            bands[band] = packed.ToArray();
        });

        using var writer = new BinaryWriter(File.Create(path));
        writer.Write(Mark);
        writer.Write(width);
        writer.Write(height);
        foreach (var band in bands) writer.Write(band.Length);
        foreach (var band in bands) writer.Write(band);
    }

    /// <summary>Throws <see cref="InvalidDataException"/> if the file is no page of that size.</summary>
    public static byte[] Read(string path, int width, int height)
    {
        var file = File.ReadAllBytes(path);
        var bands = (height + RowsInBand - 1) / RowsInBand;
        var start = 12 + bands * 4;
        if (file.Length < start || Number(file, 0) != Mark || Number(file, 4) != width || Number(file, 8) != height)
            throw new InvalidDataException($"{path} is no page of {width} x {height} pixels");

        var starts = new int[bands + 1];
        starts[0] = start;
        for (var band = 0; band < bands; band++) starts[band + 1] = starts[band] + Number(file, 12 + band * 4);
        if (starts[bands] != file.Length) throw new InvalidDataException($"{path} is cut short");

        var pixels = GC.AllocateUninitializedArray<byte>(width * height * 4);
        Parallel.For(0, bands, band =>
        {
            using var deflate = new DeflateStream(new MemoryStream(file, starts[band], starts[band + 1] - starts[band]), CompressionMode.Decompress);
            deflate.ReadExactly(Rows(pixels, width, height, band));
        });
        return pixels;
    }

    static Span<byte> Rows(byte[] pixels, int width, int height, int band)
    {
        var first = band * RowsInBand;
        return pixels.AsSpan(first * width * 4, Math.Min(RowsInBand, height - first) * width * 4);
    }

    static int Number(byte[] file, int at) => BitConverter.ToInt32(file, at);
}
