using Engine.Templates;

namespace Game.Core.Data.Localization;

/// <summary>Marks a field that holds the key of a text. In dialogs, the speaker may precede it: "rovo:Tut/Attack1".</summary>
public sealed class NamesTextAttribute : NamesAttribute
{
    /// <summary>All keys; null except while content is checked.</summary>
    public static IReadOnlySet<string>? Known { get; set; }

    public override string? Mistake(string name, object holder)
    {
        var key = name[(name.IndexOf(':') + 1)..];
        return Unless(Known?.Contains(key) != false, $"there is no text \"{key}\" in dataLocalization");
    }
}
