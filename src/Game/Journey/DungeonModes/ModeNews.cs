using Engine.Storage;
using Game.Core.Registry;
using Game.Journey.DungeonModes.Tower;
using Game.Shell.Features;
using Game.Shell.Rewards;

namespace Game.Journey.DungeonModes;

/// <summary>
/// A mode that the player may enter by now and has never been in, or a tower that stands anew: told on the map of the world,
/// and after a cleared run.
/// </summary>
/// <param name="Ribbon">A text key, like the others.</param>
public sealed record ModeNews(Door Door, string Ribbon, string Title, string Words)
{
    const int Tower = 10, Challenges = 11;   // entries of the unlock table
    const string TowerTold = "InstructionTower", ChallengesTold = "InstructionChallenge";

    /// <summary>Each mode is told once; each new season once, to those who climb.</summary>
    public static ModeNews? Next()
    {
        var tower = DataManager.Instance.towerSaveData;
        if (IsOpen(Tower) && tower.saves.Count == 0 && IsFirst(TowerTold))
            return new ModeNews(DungeonModesFeature.Tower, "Common/NewModeUnlock", "Tower/TowerUnlock", "Tower/TowerUnlockDes");
        if (IsOpen(Tower) && tower.IsNewSeason)
        {
            tower.welcomed = tower.season;   // the tower's own sheet is for those who go there by another way
            return new ModeNews(DungeonModesFeature.Tower, "Tower/NewSeasonUnlock", "Tower/DungeonTitle100000", "Tower/TowerReset") { More = TowerSeasonPanel.Last };
        }
        return IsOpen(Challenges) && !HasTriedChallenges && IsFirst(ChallengesTold)
            ? new ModeNews(DungeonModesFeature.Challenges, "Common/NewModeUnlock", "Dungeon/ChallengeUnlock", "Dungeon/ChallengeUnlockDes")
            : null;
    }

    /// <summary>A line below the words.</summary>
    public string More { get; private init; } = "";

    /// <param name="answered">True for going there at once.</param>
    public void Tell(Action<bool> answered) => RewardUnlockPanel.Create(panel =>
    {
        panel.SetUp(Ribbon, Title, Words, answered);
        if (More.Length > 0) panel.messageText.Text += "\n" + More;
    });

    static bool IsFirst(string told)
    {
        if (Preferences.Has(told)) return false;
        Preferences.Set(told, 1);
        return true;
    }

    static bool HasTriedChallenges => DataManager.Instance.dungeonSave is var save
        && (save.maxChallenge > 0 || save.challengeDungeonSaveData?.GetValueOrDefault(0)?.dungeonSaveDatas?.FirstOrDefault() is { isPlayed: true } or { stage: > 0 });

    static bool IsOpen(int function) =>
        DataManager.Instance.userSaveData.level >= SheetDataManager.Instance.functionUnlockData.unlockLevels[function];
}
