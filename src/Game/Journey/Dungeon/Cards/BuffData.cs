namespace Game.Journey.Dungeon.Cards;

/// <summary>A card that the hunters hold or are offered, with its level, counted from 0.</summary>
public sealed class BuffData(BuffCardSO buffCard, int buffLevel)
{
    public readonly BuffCardSO buffCard = buffCard;
    public int buffLevel = buffLevel;

    /// <summary>The card's one-time effect has already been applied in this run.</summary>
    public bool isUsed;
}
