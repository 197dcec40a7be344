using Engine.Templates;

namespace Game.Journey.Dungeon;

/// <summary>Every dungeon, event dungeon and tower that can be chosen.</summary>
public sealed class DungeonModeCollection : DataAsset
{
    public List<DungeonModeDataSO> modes = [];

    public Dictionary<int, DungeonModeDataSO> ById => field ??= modes.ToDictionary(static mode => mode.id);
}
