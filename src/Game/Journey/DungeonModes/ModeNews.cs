using Engine.Storage;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.DungeonModes.Tower;
using Game.Shell.Features;
using Game.Shell.Rewards;

namespace Game.Journey.DungeonModes;

/// <summary>
/// News for the player: a mode that has been unlocked but never played, or a new tower season. Shown on the world map and after
/// a cleared run.
/// </summary>
/// <param name="Ribbon">A text key, like the next two.</param>
/// <param name="More">A finished text below the words.</param>
public sealed record ModeNews(Door Door, string Ribbon, string Title, string Words, string More = "")
{
    // Settings that exist once the mode has been announced
    const string TowerTold = "InstructionTower", ChallengesTold = "InstructionChallenge";

    /// <summary>
    /// The next piece of news, or null. Each mode is announced once, and each new season once to players who climbed in an earlier
    /// one: what this returns counts as announced.
    /// </summary>
    /// <param name="repeatsTower">Also returns the news of the tower again, until the player has visited it.</param>
    public static ModeNews? Next(bool repeatsTower = false)
    {
        var tower = DataManager.Instance.towerSaveData;
        var isKnown = tower.saves.Count > 0 || tower.lastFloors > 0;   // visited this season, or climbed in an earlier one
        if (IsOpen(FunctionType.Tower) && !isKnown && (IsFirstTime(TowerTold) || repeatsTower))
            return new ModeNews(DungeonModesFeature.Tower, "Common/NewModeUnlock", "Tower/TowerUnlock", "Tower/TowerUnlockDes");
        if (IsOpen(FunctionType.Tower) && tower.isNewSeason)
        {
            tower.isNewSeason = false;   // so that the tower's own popup does not repeat it
            return new ModeNews(DungeonModesFeature.Tower, "Tower/NewSeasonUnlock", "Tower/DungeonTitle100000", "Tower/TowerReset", TowerSeasonPanel.LastClimb);
        }
        return IsOpen(FunctionType.Challenges) && !HasTriedChallenges && IsFirstTime(ChallengesTold)
            ? new ModeNews(DungeonModesFeature.Challenges, "Common/NewModeUnlock", "Dungeon/ChallengeUnlock", "Dungeon/ChallengeUnlockDes")
            : null;
    }

    /// <summary>Shows the news.</summary>
    /// <param name="answered">Called with true if the player wants to go there now.</param>
    public void Tell(Action<bool> answered) => RewardUnlockPanel.Create(panel => panel.SetUp(Ribbon, Title, Words, answered, More));

    /// <summary>Returns true only once for each key, also after a restart of the game.</summary>
    static bool IsFirstTime(string setting)
    {
        if (Preferences.Has(setting)) return false;
        Preferences.Set(setting, 1);
        return true;
    }

    static bool HasTriedChallenges => DataManager.Instance.dungeonSave is var save && (save.maxChallenge > 0
        || save.challengeDungeonSaveData?.GetValueOrDefault(0)?.dungeonSaveDatas?.FirstOrDefault() is { isPlayed: true } or { stage: > 0 });

    static bool IsOpen(FunctionType mode) => DataManager.Instance.userSaveData.IsOpen(mode);
}
