using Engine.Drawing;
using Game.Journey.Dungeon.Cards;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The pictures and colours of cards of one rarity, or of styles.</summary>
/// <param name="Frame">The picture of the card's frame.</param>
/// <param name="Light">The picture of the light behind the card; null for none.</param>
/// <param name="Ink">For numbers and the current level.</param>
/// <param name="Had">For the levels before the current one.</param>
/// <param name="Rim">The edge of a small card.</param>
/// <param name="Deep">The background of a small card.</param>
public sealed record CardColors(string Frame, string? Light, Color Ink, Color Had, Color Rim, Color Deep)
{
    /// <summary>The colour of numbers on the fountain's healing card.</summary>
    public static readonly Color Drink = Color.Parse("#b8283c");

    static readonly CardColors
        common = new("run/card-common", null, Color.Parse("#5c6079"), Color.Parse("#c9c5c0"), Color.Parse("#a3a8b8"), Color.Parse("#4a4e66")),
        rare = new("run/card-rare", null, Color.Parse("#1f63ae"), Color.Parse("#9cc0d8"), Color.Parse("#4c9be0"), Color.Parse("#1f3f7d")),
        epic = new("run/card-epic", "run/card-light-epic", Color.Parse("#7430b0"), Color.Parse("#cba8d8"), Color.Parse("#aa66dd"), Color.Parse("#4a2384")),
        legendary = new(
            "run/card-legendary", "run/card-light-legendary",
            Color.Parse("#b9531a"), Color.Parse("#ffd08a"), Color.Parse("#f2ab45"), Color.Parse("#7d3a1c")),
        style = new("run/card-style", null, Color.Parse("#1d7564"), Color.Parse("#9fd8c8"), Color.Parse("#52c3a2"), Color.Parse("#1c4a55"));

    public static CardColors Of(CardRarelity rarity) => rarity switch
    {
        CardRarelity.Rare => rare,
        CardRarelity.Epic => epic,
        CardRarelity.Legendary => legendary,
        CardRarelity.Style => style,
        _ => common,
    };
}
