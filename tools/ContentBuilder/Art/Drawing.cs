using System.Numerics;
using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder.Art;

/// <summary>A picture to be packed: its name, size, and SVG or PNG source.</summary>
sealed class Drawing
{
    /// <summary>Part of every key. Raise it after a change of the rendering, so that all drawings are rendered again.</summary>
    const int RenderVersion = 1;

    public Drawing(string file, string name, PackingRule rule, Cut cut, Vector2 size, Vector2 pivot, float scale, byte[] source)
    {
        (File, Name, Cut, Size, Pivot, Scale, Source) = (file, name, cut, size, pivot, scale, source);
        Page = rule.PageOf(name);
        var settings = Encoding.UTF8.GetBytes(FormattableString.Invariant($"{RenderVersion} {cut} {scale} "));
        Key = Convert.ToHexStringLower(SHA256.HashData([.. settings, .. source]), 0, 10);
    }

    public string File { get; }

    /// <summary>Its path below content/art without extension. For a piece, "#" and the piece's name follow.</summary>
    public string Name { get; }

    /// <summary>The group of pages on which it is packed.</summary>
    public string Page { get; }
    public Cut Cut { get; }   // how it is packed: trimmed, whole, in pieces, or repeating

    /// <summary>In drawing units.</summary>
    public Vector2 Size { get; }

    /// <summary>From the upper left corner, in drawing units.</summary>
    public Vector2 Pivot { get; }

    /// <summary>Pixels per drawing unit.</summary>
    public float Scale { get; }

    /// <summary>An SVG or PNG file.</summary>
    public byte[] Source { get; }

    /// <summary>A hash of source and settings: drawings with the same key look the same.</summary>
    public string Key { get; }

    /// <summary>Roughly how many pixels have to be painted, for the progress. A piece covers little of its large sheet.</summary>
    public long Effort => Cut == Cut.Pieces ? 10_000 : (long)(Size.X * Size.Y * Scale * Scale);

    public bool IsBitmap => File.EndsWith(".png", StringComparison.Ordinal);
}
