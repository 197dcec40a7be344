using System.Text.Json.Serialization;
using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes.Raids;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Start;
using Game.Village.Home;

namespace Game.Journey.DungeonModes;

// A raid: the hunters clear a finished dungeon by themselves, also while the game is closed, and bring home what all its
// stages pay. Only one goes on at a time.
partial class DungeonGroupSaveData
{
    public const int NoRaid = -1;

    const int Reminder = 200;
    const int BetweenLooks = 1000;   // ms

    /// <summary>The hunters are back, and what they brought has been granted.</summary>
    public event Action? onRaidCompleted;

    public DateTime raidFinishTime;
    public int raidDungeon = NoRaid;

    [JsonIgnore] public CancellationTokenSource? raidToken { get; private set; }

    /// <summary>Sends the hunters off. Whoever asks has made sure that they may go.</summary>
    public void RaidDungeon(int dungeonId)
    {
        var time = TimeSpan.FromSeconds(SheetDataManager.Instance.dungeonMapData.raidTime);
        (raidDungeon, raidFinishTime) = (dungeonId, TimeManager.GetCurrentTime() + time);
        NotificationService.Instance?.Set(Reminder, time,
            LocalizationHandler.GetText("Raid/RaidCompleteTitle", "Raid complete"), LocalizationHandler.GetText("Raid/RaidCompleteMessage", "Claim your rewards now!"));
        Raid();
    }

    /// <summary>After loading. Nobody can come back from a dungeon that is not there any more.</summary>
    void ResumeRaid()
    {
        if (raidDungeon == NoRaid) return;
        if (SheetDataManager.Instance.dungeonMapData.dungeonStageData.ContainsKey(raidDungeon)) Raid();
        else
        {
            Log.Error($"a raid went to dungeon {raidDungeon}, which does not exist");
            ClearRaid();
        }
    }

    void Raid()
    {
        StopWaiting();
        raidToken = new CancellationTokenSource();
        Wait(raidToken.Token).Forget();
    }

    /// <summary>The hunters come home by the calendar, and only when the player is there to see them.</summary>
    async Task Wait(CancellationToken token)
    {
        while (TimeManager.GetCurrentTime() < raidFinishTime || !IsPlayerHome) await Tasks.RealDelay(BetweenLooks, token);
        CompleteRaid();
    }

    static bool IsPlayerHome =>
        Scenes.ActiveName == SceneKey.MENU && LoadingScreen.Instance is null && !LevelLoading.Instance.IsShown
        && PanelManager.Instance?.Top is HomeController { Object.IsActive: true } or IGreetsRaid { IsOpen: true };

    void StopWaiting()
    {
        raidToken?.Cancel();
        raidToken?.Dispose();
        raidToken = null;
    }

    /// <summary>Ends the raid, now, with all its rewards. Without a raid nothing happens.</summary>
    public void CompleteRaid()
    {
        if (raidDungeon == NoRaid) return;
        StopWaiting();
        var rewards = RewardsOf(raidDungeon);
        ClearRaid();
        RewardHandleController.Instance.ApplyReward(rewards, Place.Dungeon);
        QuickMessagePopup.Say(LocalizationHandler.GetText("Raid/RaidCompleteTitle", "Raid complete"));
        RewardPanel.Create(panel => panel.SetUp(rewards));
        onRaidCompleted?.Invoke();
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
        return [.. sum.allReward.Select(static reward => new RewardPackage(SheetDataManager.Instance.itemDictionaryData.GetById(reward.id), reward.amount))];
    }
}
