using Engine.Templates;

namespace Game.Dungeon;

public enum BuffType { Normal, Bomb }

public enum CardRarelity { Common, Rare, Epic, Legendary, Style = 10 }

/// <summary>A card that changes the hunters for one run.</summary>
public class BuffCardSO : DataAsset
{
    public int id;
    public string title = "", description = "";

    /// <summary>The name of its picture.</summary>
    public string? iconSprite;

    public CardRarelity rarelity;

    /// <summary>The card's share in the draw; 0 is never drawn.</summary>
    public int weight = 1;

    /// <summary>Offered only while a bomb card is held.</summary>
    public bool special;
    public BuffType buffType;

    /// <summary>The values of levels 1 to 3, or the card's own three numbers.</summary>
    public int[] rates = [0, 0, 0];

    public virtual void ApplyData(int weight, int[] rates, int rarity) =>
        (this.weight, this.rates, rarelity) = (weight, rates, (CardRarelity)rarity);
}
