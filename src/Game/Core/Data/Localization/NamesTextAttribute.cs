using Engine.Templates;

namespace Game.Core.Data.Localization;

/// <summary>The key of a text. A line of a dialog may have its speaker before it: "rovo:Tut/Attack1".</summary>
public sealed class NamesTextAttribute : NamesAttribute
{
    /// <summary>All keys, while content is checked.</summary>
    public static IReadOnlySet<string>? Known { get; set; }

    public override string? Mistake(string name, object holder)
    {
        var key = name[(name.IndexOf(':') + 1)..];
        return Unless(Known?.Contains(key) != false, $"there is no text \"{key}\" in dataLocalization");
    }
}
