namespace Game.Journey.Dungeon.Cards;

/// <summary>A buff card in the hands of the hunters.</summary>
public sealed class BuffData(BuffCardSO buffCard, int buffLevel)
{
    public readonly BuffCardSO buffCard = buffCard;
    public int buffLevel = buffLevel;

    /// <summary>Its one-time effect has been applied in this run.</summary>
    public bool isUsed;
}
