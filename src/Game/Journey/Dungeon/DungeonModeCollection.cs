/*
 * Holds the dungeon modes and indexes them by id.
 */
using Engine.Templates;

namespace Game.Journey.Dungeon;

/// <summary>All dungeons, event dungeons and towers.</summary>
public sealed class DungeonModeCollection : DataAsset
{
    public List<DungeonModeDataSO> modes = [];

    /// <summary>
    /// Built on first access and kept, so later list changes don't show; duplicate ids throw.
    /// </summary>
    public Dictionary<int, DungeonModeDataSO> ById => field ??= modes.ToDictionary(static mode => mode.id);
}
