/*
 * Keeps one table of named colours behind two lookups: Read resolves template text and falls back
 * to parsing it, while On turns a tag kind into a key, so renaming a key can break either.
 */
using Engine.Drawing;

namespace Engine.Interface;

/// <summary>The interface's colours. Templates may name them wherever a colour is asked for: color="ink".</summary>
public static class Palette
{
    public static readonly Color Ink = Color.Parse("#241a3a");
    public static readonly Color Paper = Color.Parse("#fff4dc");
    public static readonly Color Ember = Color.Parse("#ff6b3d");
    public static readonly Color SceneOutline = Color.Parse("#21183c");

    /// <summary>
    /// Must stay below the colour fields: static initialisers run in textual order, and Ink, Paper
    /// and Ember would still hold default values here.
    /// </summary>
    static readonly Dictionary<string, Color> names = new()
    {
        ["white"] = Color.White, ["black"] = Color.Black, ["clear"] = Color.Clear,
        ["ink"] = Ink, ["ink2"] = Color.Parse("#5b4763"), ["paper"] = Paper,
        ["onAmber"] = Color.Parse("#2a1636"), ["onJade"] = Color.Parse("#0c2530"),
        ["cream"] = Color.Parse("#f6ead2"), ["indigo"] = Color.Parse("#1b1f3b"), ["tagIndigo"] = Color.Parse("#39427a"),
        ["plum"] = Color.Parse("#4a2f5e"), ["amber"] = Color.Parse("#ffb454"), ["jade"] = Color.Parse("#2fb59b"),
        ["ember"] = Ember, ["red"] = Color.Parse("#d13b4a"), ["shade"] = Color.Parse("#12132cb8"),
        ["line"] = Color.Parse("#d4bd92"),
    };

    /// <summary>For words on a button.</summary>
    public static Color On(TagKind kind) => names[kind switch { TagKind.Amber => "onAmber", TagKind.Jade => "onJade", _ => "paper" }];

    /// <summary>
    /// Keys are case-sensitive: " ink " finds Ink, but "Ink" goes to Color.Parse, untrimmed.
    /// </summary>
    public static Color Read(string text) => names.TryGetValue(text.Trim(), out var named) ? named : Color.Parse(text);
}
