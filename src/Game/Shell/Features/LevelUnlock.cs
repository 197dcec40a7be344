using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Shell.Features;

/// <summary>A feature that an account level unlocks, with its name and picture.</summary>
/// <param name="Text">The text key of its name.</param>
public sealed record LevelUnlock(FunctionType Function, string Text, string Icon)
{
    public static readonly LevelUnlock[] All =
    [
        new(FunctionType.Shop, "HomeController/Shop", "ui/icon-shop"),
        new(FunctionType.DiduzaClan, "HomeController/DiduzaClan", "ui/icon-clan"),
        new(FunctionType.Combine, "BlackSmithPanel/Combine", "ui/icon-forge"),
        new(FunctionType.Evolve, "BlackSmithPanel/Evolve", "ui/icon-enhance"),
        new(FunctionType.Challenges, "ChallengeSelectPanel/Title", "ui/icon-sword"),
        new(FunctionType.Tower, "HomeController/Tower", "ui/icon-tower"),
        new(FunctionType.Reroll, "BlackSmithPanel/Reforge", "ui/icon-forge"),
    ];

    /// <summary>The account level that unlocks the feature.</summary>
    public int Level => SheetDataManager.Instance.functionUnlockData.LevelOf(Function);
}
