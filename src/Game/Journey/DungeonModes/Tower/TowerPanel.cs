using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes.Leaderboards;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Journey.DungeonModes.Tower;

/// <summary>
/// The tower screen. A season has three towers of a hundred floors, climbed in order; each climb costs a ticket.
/// </summary>
public sealed class TowerPanel : SinglePanel<TowerPanel>
{
    public TowerView tower = null!;
    public Label seasonText = null!, titleText = null!;
    public Label stageText = null!;   // the number of the selected floor
    public Label rewardTitle = null!;   // names the floor if the rewards are those of a higher one
    public TowerSeasonTimeBanner timeLeft = null!;
    public GameObject stageObj = null!;   // the selected floor; hidden when all towers are cleared
    public GameObject allClearObj = null!;   // shown when all towers are cleared
    public GameObject bossSeal = null!;   // shown if the selected floor has a boss
    public RewardStripView rewards = null!;
    public PriceButton startBtn = null!;

    /// <summary>One icon per tower, coloured as cleared, current or still to come.</summary>
    public List<Image> towerSigns = [];

    static TowerSaveData Save => DataManager.Instance.towerSaveData;

    /// <summary>Shows the current tower. If the season has ended, begins the new one first.</summary>
    public void SetUp()
    {
        if (Save.IsExpired())
        {
            Save.Init();
            DataManager.Instance.fullSavePackage.Save();
        }
        timeLeft.onEnd = SetUp;
        Save.PrepareTower();
        var record = Save.GetCurrentTower();
        var floors = SheetDataManager.Instance.dungeonMapData.dungeonStageData[record.id];
        for (var i = 0; i < towerSigns.Count; i++)
            towerSigns[i].color = i == Save.current ? Color.White : Color.Parse(i < Save.current ? "#9fe3c4" : "#6c6690");
        (stageObj.Shown, allClearObj.Shown) = (!Save.IsAllClear, Save.IsAllClear);
        startBtn.SetUp(1, CurrencyType.towerTicket, Place.TowerDungeon, StartTower);
        Show();
        tower.SetUp(floors, Save.IsAllClear ? floors.stages.Count : Math.Min(record.stage, floors.stages.Count - 1),
            (record.id - TowerSaveData.FirstTower) * floors.stages.Count, floor => ShowFloor(floors, floor, record));
        AnnounceNewSeason();
    }

    public override void Refresh()
    {
        seasonText.Text = string.Format(LocalizationHandler.GetText("Tower/SeasonText", "Season {0}"), Save.season + 1);
        titleText.Text = DungeonModeDataSO.NameOf(Save.GetCurrentTower().id);
        tower.Refresh();
    }

    /// <summary>Shows the selected floor's number, and its rewards or those of the next floor that has some.</summary>
    void ShowFloor(DungeonGroupData floors, int floor, DungeonSaveData record)
    {
        var number = (record.id - TowerSaveData.FirstTower) * floors.stages.Count + floor + 1;
        stageText.Text = GameUtility.Amount(number);
        bossSeal.Shown = floors.stages[floor].warning == TowerStageRow.Boss;
        var next = floors.rewardData.FindIndex(floor, static stage => stage.rewardInfos.Count > 0);
        rewardTitle.Text = next <= floor ? LocalizationHandler.GetText("TowerPanel/Rewards")
            : string.Format(LocalizationHandler.GetText("Tower/StageText", "Stage {0}"), number + next - floor);
        rewards.SetUp(RewardsOf(floors, next), isClaimed: next >= 0 && next < record.stage);
    }

    /// <summary>The rewards of a floor; none if it is -1.</summary>
    static List<RewardPackage> RewardsOf(DungeonGroupData floors, int floor) =>
        floor < 0 ? [] : RewardPackage.Of(GameUtility.ApplyBonusOnReward(floors.rewardData[floor].rewardInfos));

    /// <summary>The next floors of this tower that have rewards.</summary>
    public static IEnumerable<NextGoal> Next
    {
        get
        {
            Save.PrepareTower();
            if (Save.IsAllClear) yield break;
            var record = Save.GetCurrentTower();
            var floors = SheetDataManager.Instance.dungeonMapData.dungeonStageData[record.id];
            var below = (record.id - TowerSaveData.FirstTower) * floors.stages.Count;
            for (var floor = record.stage; floor < floors.stages.Count; floor++)
                if (floors.rewardData[floor].rewardInfos.Count > 0)
                    yield return new NextGoal(
                        string.Format(LocalizationHandler.GetText("Tower/StageText", "Stage {0}"), below + floor + 1), RewardsOf(floors, floor));
        }
    }

    /// <summary>Announces a new season, once.</summary>
    static void AnnounceNewSeason()
    {
        if (!Save.isNewSeason) return;
        Save.isNewSeason = false;
        TowerSeasonPanel.Create(static panel => panel.SetUp());
    }

    /// <summary>Begins a climb. The ticket has been paid; if the season is over, the player gets it back.</summary>
    void StartTower()
    {
        CurrencyManager.Instance.HoldRefund(CurrencyKind.TowerTicket, 1, Place.TowerDungeon);
        if (Save.IsExpired())   // the season ended while the player looked at it
        {
            CurrencyManager.Instance.Refund();
            SetUp();
            return;
        }
        timeLeft.onEnd = null;   // this climb still counts for the season in which it was paid
        SoundManager.Instance?.PauseMusic();
        SoundManager.Play("TowerPanel.climbSFX");
        BattleDungeonController.StartDungeon(Save.GetCurrentTower().id);
    }

    /// <summary>Tells the player that all towers are cleared.</summary>
    public void SayAllClear() => MessagePanel.Say(LocalizationHandler.GetText("Tower/AllTowerClear")).Forget();

    public void ShowLeaderBoard() => TowerLeaderBoardPanel.Create(static panel => panel.SetUp());
}

/// <summary>Shows the time until the season ends.</summary>
public sealed class TowerSeasonTimeBanner : Component, IFrame
{
    string shown = "";   // the text that is written now

    public Label timeLeftText = null!;

    /// <summary>Called in every frame after the season has ended.</summary>
    public Action? onEnd;

    /// <summary>Updates the time in every frame.</summary>
    public void Frame()
    {
        var left = DataManager.Instance.towerSaveData.towerSeasonEndDate - TimeManager.GetCurrentTime();
        if (left < TimeSpan.Zero) left = TimeSpan.Zero;
        var text = Countdown.InsertTime(LocalizationHandler.GetText("Tower/TimeLeftText", "Time left: {0}"), left);
        if (text != shown) timeLeftText.Text = shown = text;
        if (left == TimeSpan.Zero) onEnd?.Invoke();
    }
}

/// <summary>Announces a new tower season, in which the climb starts again.</summary>
public sealed class TowerSeasonPanel : SinglePanel<TowerSeasonPanel>
{
    const float SecondsBetweenSounds = 0.3f;   // from one tower's sound to the next, and to the gong

    public Label seasonText = null!, lastText = null!;   // the new season; the floors climbed in the last one

    /// <summary>A text with the floors climbed last season; empty if there were none.</summary>
    internal static string LastClimb => DataManager.Instance.towerSaveData.lastFloors is > 0 and var floors
        ? string.Format(LocalizationHandler.GetText("Tower/LastSeason"), floors)
        : "";

    public void SetUp()
    {
        Show();
        for (var tower = 0; tower < TowerSaveData.Towers; tower++)
            CallLater(static () => SoundManager.Play("TowerSeasonPanel.unfoldSFX"), tower * SecondsBetweenSounds);
        CallLater(static () => SoundManager.Play("TowerSeasonPanel.gongSFX"), TowerSaveData.Towers * SecondsBetweenSounds);
    }

    public override void Refresh()
    {
        seasonText.Text = string.Format(LocalizationHandler.GetText("Tower/SeasonText", "Season {0}"), DataManager.Instance.towerSaveData.season + 1);
        lastText.Text = LastClimb;
    }
}
