using System.IO.Compression;
using System.Text;

namespace Game.Core.Data.Toolkit;

public enum CompressType { GZIP }

/// <summary>Compresses texts into shorter texts: Base64 of the compressed UTF-8.</summary>
public static class CompressService
{
    public static string Compress(string text) => Compress(CompressType.GZIP, text);
    public static string Decompress(string text) => Decompress(CompressType.GZIP, text);

    public static string Compress(CompressType type, string text)
    {
        RequireKnown(type);
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal)) gzip.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.ToArray());
    }

    /// <summary>
    /// Throws if the text was not compressed this way, or has more than <paramref name="maxBytes"/> bytes when decompressed: a
    /// small text from outside could otherwise fill the memory.
    /// </summary>
    public static string Decompress(CompressType type, string text, int maxBytes = 64 << 20)
    {
        RequireKnown(type);
        using var gzip = new GZipStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        Span<byte> part = stackalloc byte[4096];
        for (int length; (length = gzip.Read(part)) > 0;)
        {
            plain.Write(part[..length]);
            if (plain.Length > maxBytes) throw new InvalidDataException($"the text has more than {maxBytes} bytes when decompressed");
        }
        return Encoding.UTF8.GetString(plain.GetBuffer(), 0, (int)plain.Length);
    }

    static void RequireKnown(CompressType type)
    {
        if (type != CompressType.GZIP) throw new ArgumentOutOfRangeException(nameof(type));
    }
}
