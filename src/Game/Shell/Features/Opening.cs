using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Shell.Features;

/// <summary>A feature that opens at an account level, with the words and the picture that stand for it.</summary>
/// <param name="Function">Its entry in the table of levels.</param>
public sealed record Opening(int Function, string Text, string Icon)
{
    public static readonly Opening[] All =
    [
        new((int)FunctionType.Shop, "HomeController/Shop", "ui/icon-shop"),
        new((int)FunctionType.DiduzaClan, "HomeController/DiduzaClan", "ui/icon-clan"),
        new((int)FunctionType.Combine, "BlackSmithPanel/Combine", "ui/icon-forge"),
        new((int)FunctionType.Evolve, "BlackSmithPanel/Evolve", "ui/icon-enhance"),
        new(11, "ChallengeSelectPanel/Title", "ui/icon-sword"),
        new(10, "HomeController/Tower", "ui/icon-tower"),
        new((int)FunctionType.Reroll, "BlackSmithPanel/Reforge", "ui/icon-forge"),
    ];

    public int Level => SheetDataManager.Instance.functionUnlockData.unlockLevels[Function];
}
