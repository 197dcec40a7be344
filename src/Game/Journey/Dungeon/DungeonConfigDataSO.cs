using Engine.Templates;

namespace Game.Journey.Dungeon;

/// <summary>The price of a revival in gems.</summary>
public sealed class DungeonConfigDataSO : DataAsset
{
    public int reviveGem = 30;
}
