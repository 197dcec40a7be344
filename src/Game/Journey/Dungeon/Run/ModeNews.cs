using Engine.Storage;
using Game.Core.Registry;
using Game.Journey.DungeonModes;
using Game.Shell.Features;

namespace Game.Journey.Dungeon.Run;

/// <summary>A mode that the player may enter by now and has never been in: told after a cleared run.</summary>
/// <param name="Title">A text key, like the words.</param>
public sealed record ModeNews(Door Door, string Title, string Words)
{
    const int Tower = 10, Challenges = 11;   // entries of the unlock table
    const string ChallengesTold = "InstructionChallenge";

    /// <summary>The tower is told until somebody has climbed it, challenges once.</summary>
    public static ModeNews? Next()
    {
        if (IsOpen(Tower) && DataManager.Instance.towerSaveData.saves.Count == 0)
            return new ModeNews(DungeonModesFeature.Tower, "Tower/TowerUnlock", "Tower/TowerUnlockDes");
        if (!IsOpen(Challenges) || Preferences.Has(ChallengesTold)) return null;
        Preferences.Set(ChallengesTold, 1);
        return new ModeNews(DungeonModesFeature.Challenges, "Dungeon/ChallengeUnlock", "Dungeon/ChallengeUnlockDes");
    }

    static bool IsOpen(int function) =>
        DataManager.Instance.userSaveData.level >= SheetDataManager.Instance.functionUnlockData.unlockLevels[function];
}
