namespace Game.Core;

/// <summary>Joins addresses, with one slash between two parts however they are written.</summary>
public static class UriExtensions
{
    public static Uri Append(this Uri address, params ReadOnlySpan<string> paths)
    {
        var text = address.AbsoluteUri;
        foreach (var path in paths) text = $"{text.TrimEnd('/')}/{path.TrimStart('/')}";
        return new Uri(text);
    }
}
