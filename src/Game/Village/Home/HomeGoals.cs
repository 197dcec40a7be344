using Game.Core;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;

namespace Game.Village.Home;

/// <summary>Offers the next feature that the player's level unlocks as a goal.</summary>
static class HomeGoals
{
    /// <summary>The goal to reach the next level that unlocks a feature. None if there is nothing left to unlock.</summary>
    public static IEnumerable<Goal> Now()
    {
        var user = DataManager.Instance.userSaveData;
        if (LevelUnlock.All.Where(one => one.Level > user.level).MinBy(static one => one.Level) is not { } next) yield break;
        var last = LevelUnlock.All.Where(one => one.Level <= user.level).Select(static one => one.Level).Append(1).Max();
        var reached = user.level + (float)user.exp / UserData.GetRequireExp(user.level);
        var progress = (reached - last) / (next.Level - last);
        yield return new Goal(next.Icon, string.Format(LocalizationHandler.GetText("HomeController/ReachLevel"), next.Level), progress,
            GameUtility.Percent((int)(100 * progress)), static () => HomeController.Instance?.OnClickPlayGame());
    }
}
