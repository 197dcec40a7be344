using Engine.Templates;

namespace Game.Core.Data;

/// <summary>The account level at which each feature unlocks, by <see cref="FunctionType"/>.</summary>
public sealed class FunctionUnlockDataSO : DataAsset
{
    public int[] unlockLevels = [3, 3, 0, 10, 20, 5, 0, 0, 0, 0, 15, 12];

    public int LevelOf(FunctionType function) => unlockLevels[(int)function];
}
