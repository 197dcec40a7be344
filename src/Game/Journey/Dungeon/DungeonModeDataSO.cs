using Engine.Templates;

namespace Game.Journey.Dungeon;

/// <summary>One dungeon, event dungeon or tower that can be chosen.</summary>
public sealed class DungeonModeDataSO : DataAsset
{
    public int id;

    /// <summary>The map variants that a run goes through.</summary>
    public int mapCount = 2;

    /// <summary>Shown as coming soon.</summary>
    public bool isLocked;
    public bool isTower;

    /// <summary>The name of its picture.</summary>
    [NamesDrawing] public string? icon;
}
