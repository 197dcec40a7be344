/*
 * Yields at most one goal: the feature with the lowest unlock level above the player's, with the
 * progress towards it. The values are read anew on each enumeration, because the method is an
 * iterator.
 */
using Game.Data;
using Game.Data.Localization;
using Game.Data.Saves;
using Game.Registry;
using Game.Shell.Features;

namespace Game.Shell.Home;

/// <summary>The next feature that an account level opens.</summary>
static class HomeGoals
{
    /// <summary>Entries of the unlock table with the text and picture that stand for them.</summary>
    static readonly (int Function, string Text, string Icon)[] features =
    [
        ((int)FunctionType.Shop, "HomeController/Shop", "ui/icon-shop"),
        ((int)FunctionType.Combine, "BlackSmithPanel/Combine", "ui/icon-forge"),
        ((int)FunctionType.Evolve, "BlackSmithPanel/Evolve", "ui/icon-enhance"),
        (11, "ChallengeSelectPanel/Title", "ui/icon-sword"),
        (10, "HomeController/Tower", "ui/icon-tower"),
    ];

    public static IEnumerable<Goal> Now()
    {
        var user = DataManager.Instance.userSaveData;
        var levels = SheetDataManager.Instance.functionUnlockData.unlockLevels;
        var (last, next) = (1, (Level: int.MaxValue, Text: "", Icon: ""));
        // Finds the nearest unlock levels on both sides of the player's level. On a tie, the
        // earlier table entry wins.
        foreach (var (function, text, icon) in features)
            if (levels[function] <= user.level) last = Math.Max(last, levels[function]);
            else if (levels[function] < next.Level) next = (levels[function], text, icon);
        if (next.Level == int.MaxValue) yield break;

        // Experience counts as a fraction of a level. With unlocks at 5 and 9, level 6 and half
        // the required experience give 6.5, so the progress is 1.5 / 4 = 0.375.
        var reached = user.level + (float)user.exp / UserData.GetRequireExp(user.level);
        yield return new Goal(next.Icon, LocalizationHandler.GetText(next.Text), (reached - last) / (next.Level - last),
            string.Format(LocalizationHandler.GetText("Common/LevelShort"), next.Level), static () => HomeController.Instance?.OnClickPlayGame());
    }
}
