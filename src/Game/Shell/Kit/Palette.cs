using Engine.Drawing;
using Engine.Interface;
using Game.Core.Data;

namespace Game.Shell.Kit;

/// <summary>The game's colours. Templates refer to them by name: color="ink".</summary>
public static class Palette
{
    public static readonly Color Ink = Color.Parse("#241a3a");   // texts on bright paper
    public static readonly Color Ink2 = Color.Parse("#5b4763");   // less important texts on bright paper
    public static readonly Color Paper = Color.Parse("#fff4dc");   // texts on dark paper
    public static readonly Color Ember = Color.Parse("#ff6b3d");   // frames that mark something
    public static readonly Color SceneOutline = Color.Parse("#21183c");   // usual outline of texts on scenery

    public static readonly Color Light = Color.Parse("#ffe2a4");   // numbers on dark paper
    public static readonly Color TooDear = Color.Parse("#ff8f86");   // on dark paper: a price that the player cannot pay

    public static readonly Color Missing = Color.Parse("#b3202f");   // on bright paper: anything missing or too expensive

    static readonly Color OnAmber = Color.Parse("#2a1636"), OnJade = Color.Parse("#0c2530");   // texts on buttons of this colour

    /// <summary>The colours that templates can use.</summary>
    static readonly (string Name, Color Color)[] names =
    [
        ("ink", Ink), ("ink2", Ink2), ("paper", Paper), ("light", Light), ("tooDear", TooDear), ("onAmber", OnAmber), ("onJade", OnJade),
        ("cream", Color.Parse("#f6ead2")), ("indigo", Color.Parse("#1b1f3b")), ("tagIndigo", Color.Parse("#39427a")),
        ("plum", Color.Parse("#4a2f5e")), ("amber", Color.Parse("#ffb454")), ("jade", Color.Parse("#2fb59b")),
        ("ember", Ember), ("red", Color.Parse("#d13b4a")), ("shade", Color.Parse("#12132cb8")),
        ("line", Color.Parse("#d4bd92")),
    ];

    /// <summary>The colours of the qualities, by <see cref="EquipRank"/>.</summary>
    static readonly Color[] ranks =
    [
        Color.Parse("#6b6f86"), Color.Parse("#3f8f2f"), Color.Parse("#2f7fc9"), Color.Parse("#8a4fd0"),
        Color.Parse("#c97a12"), Color.Parse("#c53344"), Color.Parse("#5a5fd6"), Color.Parse("#b0398f"),
    ];

    /// <summary>The colours of combat power, each with the least power that has it.</summary>
    static readonly (int Least, Color Color)[] powers =
    [
        (5_000_000, Ember), (2_000_000, ranks[7]), (1_000_000, ranks[6]), (500_000, ranks[5]),
        (200_000, ranks[4]), (100_000, ranks[3]), (50_000, ranks[2]), (20_000, ranks[1]), (int.MinValue, Ink),
    ];

    /// <summary>The colour of a quality's name on bright paper.</summary>
    public static Color Of(EquipRank rank) => ranks[(int)rank];

    /// <summary>The colour of a hunter's combat power. More power has the colour of a higher quality.</summary>
    public static Color OfPower(int power) => powers.First(step => power >= step.Least).Color;

    /// <summary>The colour of text on a button.</summary>
    public static Color On(TagKind kind) => kind switch { TagKind.Amber => OnAmber, TagKind.Jade => OnJade, _ => Paper };

    /// <summary>
    /// Makes the colours known to templates, and sets the default colours of texts, outlines and the selection. Called before
    /// the first template is read.
    /// </summary>
    public static void SetUp()
    {
        foreach (var (name, color) in names) InterfaceColors.Define(name, color);
        (InterfaceColors.Text, InterfaceColors.Outline, InterfaceColors.Ring, InterfaceColors.RingEdge) = (Ink, SceneOutline, Paper, Ember);
    }
}
