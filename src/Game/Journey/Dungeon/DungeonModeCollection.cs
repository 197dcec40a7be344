using Engine.Templates;

namespace Game.Journey.Dungeon;

/// <summary>Every dungeon, event dungeon and tower that can be chosen.</summary>
public sealed class DungeonModeCollection : DataAsset
{
    public List<DungeonModeDataSO> modes = [];
}
