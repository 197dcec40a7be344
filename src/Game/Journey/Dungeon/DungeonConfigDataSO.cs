using Engine.Templates;

namespace Game.Journey.Dungeon;

/// <summary>Prices of a run in gems.</summary>
public sealed class DungeonConfigDataSO : DataAsset
{
    public int reviveGem = 30;
}
