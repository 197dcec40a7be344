namespace Game.Core;

/// <summary>Joins the parts of a web address with exactly one slash between them.</summary>
public static class UriExtensions
{
    public static Uri Append(this Uri address, params ReadOnlySpan<string> paths)
    {
        var text = address.AbsoluteUri;
        foreach (var path in paths) text = $"{text.TrimEnd('/')}/{path.TrimStart('/')}";
        return new Uri(text);
    }
}
