/*
 * Maps a card's rarity to one of five shared looks, built once and picked by Of. SmallCard paints
 * its face with Ink and the diamonds of the levels reached with Had.
 */
using Engine.Drawing;
using Game.Dungeon.Cards;

namespace Game.Dungeon.Screens;

/// <summary>How a card's quality looks: its frame, the light behind it, and its colours for words and steps.</summary>
public sealed record CardColors(string Frame, string? Light, Color Ink, Color Had)
{
    public static readonly Color Drink = Color.Parse("#b8283c");

    static readonly CardColors
        common = new("run/card-common", null, Color.Parse("#5c6079"), Color.Parse("#c9c5c0")),
        rare = new("run/card-rare", null, Color.Parse("#1f63ae"), Color.Parse("#9cc0d8")),
        epic = new("run/card-epic", "run/card-light-epic", Color.Parse("#7430b0"), Color.Parse("#cba8d8")),
        legendary = new("run/card-legendary", "run/card-light-legendary", Color.Parse("#b9531a"), Color.Parse("#ffd08a")),
        style = new("run/card-style", null, Color.Parse("#1d7564"), Color.Parse("#9fd8c8"));

    /// <summary>
    /// BuffCardSO.ApplyData casts the rarity from a plain number without a check, so Common and
    /// undefined values such as 7 both land on the last arm.
    /// </summary>
    public static CardColors Of(CardRarelity rarity) => rarity switch
    {
        CardRarelity.Rare => rare,
        CardRarelity.Epic => epic,
        CardRarelity.Legendary => legendary,
        CardRarelity.Style => style,
        _ => common,
    };
}
