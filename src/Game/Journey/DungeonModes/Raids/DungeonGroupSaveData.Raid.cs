using System.Text.Json.Serialization;
using Engine;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Shell.Services;

namespace Game.Journey.DungeonModes;

// A raid: the hunters clear a finished dungeon by themselves, also while the game is closed, and bring the rewards of all its
// stages. Only one raid runs at a time.
partial class DungeonGroupSaveData
{
    public const int NoRaid = -1;   // the value of raidDungeon while there is no raid

    const int NotificationId = 200;

    /// <summary>The raid has ended and its rewards have been granted.</summary>
    public event Action? onRaidCompleted;

    public DateTime raidFinishTime;
    public int raidDungeon = NoRaid;   // id of the dungeon

    /// <summary>The raid's time is up. <see cref="Raids.RaidWatch"/> completes it when the player can see it.</summary>
    [JsonIgnore] public bool IsRaidOver => raidDungeon != NoRaid && TimeManager.GetCurrentTime() >= raidFinishTime;

    /// <summary>
    /// Starts a raid and schedules a notification for its end. The caller has checked that it is allowed, and saves.
    /// </summary>
    public void RaidDungeon(int dungeonId)
    {
        var time = TimeSpan.FromSeconds(SheetDataManager.Instance.dungeonMapData.raidTime);
        (raidDungeon, raidFinishTime) = (dungeonId, TimeManager.GetCurrentTime() + time);
        NotificationService.Instance?.Set(NotificationId, time, "Raid/RaidCompleteTitle", "Raid/RaidCompleteMessage");
    }

    /// <summary>Called after loading: cancels a raid on a dungeon that does not exist any more.</summary>
    void CheckRaid()
    {
        if (raidDungeon == NoRaid || SheetDataManager.Instance.dungeonMapData.dungeonStageData.ContainsKey(raidDungeon)) return;
        Log.Error($"a raid went to dungeon {raidDungeon}, which does not exist");
        ClearRaid();
    }

    /// <summary>Ends the raid now, grants all its rewards and returns them. Without a raid the list is empty.</summary>
    public List<RewardPackage> CompleteRaid()
    {
        if (raidDungeon == NoRaid) return [];
        var rewards = RewardsOf(raidDungeon);
        ClearRaid();
        RewardHandleController.Instance.ApplyReward(rewards, Place.Dungeon);
        onRaidCompleted?.Invoke();
        return rewards;
    }

    /// <summary>Ends the raid without rewards.</summary>
    public void ClearRaid()
    {
        raidDungeon = NoRaid;
        NotificationService.Instance?.Cancel(NotificationId);
    }

    /// <summary>The rewards of all stages of a dungeon together, one entry per item.</summary>
    public static List<RewardPackage> RewardsOf(int dungeonId)
    {
        var sum = new DungeonSaveData();
        foreach (var stage in SheetDataManager.Instance.dungeonMapData.dungeonStageData[dungeonId].rewardData)
            sum.AddReward(GameUtility.ApplyBonusOnReward(stage.rewardInfos));
        return RewardPackage.Of(sum.allReward);
    }
}
