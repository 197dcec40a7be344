using System.Text.Json.Serialization;
using Engine;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Shell.Services;

namespace Game.Journey.DungeonModes;

// A raid: the hunters clear a finished dungeon by themselves, also while the game is closed, and bring home what all its
// stages pay. Only one goes on at a time.
partial class DungeonGroupSaveData
{
    public const int NoRaid = -1;

    const int Reminder = 200;

    /// <summary>The hunters are back, and what they brought has been granted.</summary>
    public event Action? onRaidCompleted;

    public DateTime raidFinishTime;
    public int raidDungeon = NoRaid;

    /// <summary>The hunters could come home. They do when the player is there to see them, see <see cref="RaidWatch"/>.</summary>
    [JsonIgnore] public bool IsRaidOver => raidDungeon != NoRaid && TimeManager.GetCurrentTime() >= raidFinishTime;

    /// <summary>Sends the hunters off. Whoever asks has made sure that they may go.</summary>
    public void RaidDungeon(int dungeonId)
    {
        var time = TimeSpan.FromSeconds(SheetDataManager.Instance.dungeonMapData.raidTime);
        (raidDungeon, raidFinishTime) = (dungeonId, TimeManager.GetCurrentTime() + time);
        NotificationService.Instance?.Set(Reminder, time, "Raid/RaidCompleteTitle", "Raid/RaidCompleteMessage");
    }

    /// <summary>After loading. Nobody can come back from a dungeon that is not there any more.</summary>
    void CheckRaid()
    {
        if (raidDungeon == NoRaid || SheetDataManager.Instance.dungeonMapData.dungeonStageData.ContainsKey(raidDungeon)) return;
        Log.Error($"a raid went to dungeon {raidDungeon}, which does not exist");
        ClearRaid();
    }

    /// <summary>Ends the raid, now, and grants all its rewards. Answers them; without a raid there are none.</summary>
    public List<RewardPackage> CompleteRaid()
    {
        if (raidDungeon == NoRaid) return [];
        var rewards = RewardsOf(raidDungeon);
        ClearRaid();
        RewardHandleController.Instance.ApplyReward(rewards, Place.Dungeon);
        onRaidCompleted?.Invoke();
        return rewards;
    }

    /// <summary>Forgets the raid.</summary>
    public void ClearRaid()
    {
        raidDungeon = NoRaid;
        NotificationService.Instance?.Cancel(Reminder);
    }

    /// <summary>What all stages of a dungeon pay together: one line per item, in the order in which they come.</summary>
    public static List<RewardPackage> RewardsOf(int dungeonId)
    {
        var sum = new DungeonSaveData();
        foreach (var stage in SheetDataManager.Instance.dungeonMapData.dungeonStageData[dungeonId].rewardData)
            sum.AddReward(GameUtility.ApplyBonusOnReward(stage.rewardInfos));
        return RewardPackage.Of(sum.allReward);
    }
}
