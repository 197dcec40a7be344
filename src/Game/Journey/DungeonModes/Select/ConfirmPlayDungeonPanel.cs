using Engine.Drawing;
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.DungeonModes.Raids;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.DungeonModes.Select;

/// <summary>Before a holiday's dungeon: play it, or send the hunters alone. <c>ConfirmPlayDungeonPanel.Create(panel => panel.SetUp(200));</c></summary>
public sealed class ConfirmPlayDungeonPanel : SinglePanel<ConfirmPlayDungeonPanel>, IGreetsRaid
{
    public Image icon = null!, stageBar = null!;
    public Label stageText = null!, startText = null!;

    /// <summary>What a run pays, as a raid does.</summary>
    public RewardStripView rewards = null!;
    public PriceButton startBtn = null!;
    public RaidControls raid = null!;

    public void SetUp(int dungeonId)
    {
        var mode = SheetDataManager.Instance.dungeonDataDict[dungeonId];
        var progress = DungeonProgress.Of(dungeonId);
        icon.Sprite = mode.icon is { } picture ? SpriteLibrary.Get(picture) : null;
        (stageText.Text, stageBar.Fill) = (progress.Text, progress.Share);
        rewards.SetUp(DungeonGroupSaveData.RewardsOf(dungeonId));
        var price = SheetDataManager.Instance.gameInfo.energyEventDungeonRequire;
        startText.Text = LocalizationHandler.GetText(progress.IsRunning ? "DungeonWinPanel/Continue" : "ConfirmPlayDungeonPanel/Start");
        var due = progress.IsRunning ? 0 : price;   // a run that waits has been paid
        startBtn.SetUp(due, CurrencyType.energy, Place.Christmas, () => StartDungeon(dungeonId, due));
        startBtn.priceText.Object.Shown = !progress.IsRunning;
        raid.SetUp(dungeonId, price, mode.isLocked);
        Show();
    }

    public override void OnNewDay() => raid.Refresh();

    void StartDungeon(int id, int paid)
    {
        SoundManager.Play("ConfirmPlayDungeonPanel.startSFX");
        CurrencyManager.Instance.HoldFare(CurrencyKind.Energy, paid, Place.Christmas);
        BattleDungeonController.StartDungeon(id);
    }
}
