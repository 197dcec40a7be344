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

/// <summary>
/// Offers to play or raid a holiday's dungeon. <c>ConfirmPlayDungeonPanel.Create(panel => panel.SetUp(200));</c>
/// </summary>
public sealed class ConfirmPlayDungeonPanel : SinglePanel<ConfirmPlayDungeonPanel>, IShowsRaidResult
{
    public Image icon = null!;
    public Image stageBar = null!;   // fills with the stages that are won
    public Label stageText = null!, startText = null!;

    /// <summary>The rewards, which are the same for a run and a raid.</summary>
    public RewardStripView rewards = null!;
    public PriceButton startBtn = null!;
    public RaidControls raid = null!;

    int dungeonId;

    public void SetUp(int dungeonId)
    {
        this.dungeonId = dungeonId;
        Show();
    }

    public override void Refresh()
    {
        var mode = SheetDataManager.Instance.dungeonDataDict[dungeonId];
        var progress = DungeonProgress.Of(dungeonId);
        icon.Sprite = mode.icon is { } picture ? SpriteLibrary.Get(picture) : null;
        (stageText.Text, stageBar.Fill) = (progress.Text, progress.Share);
        rewards.SetUp(DungeonGroupSaveData.RewardsOf(dungeonId));
        var price = SheetDataManager.Instance.gameInfo.energyEventDungeonRequire;
        startText.Text = LocalizationHandler.GetText(progress.IsRunning ? "DungeonWinPanel/Continue" : "ConfirmPlayDungeonPanel/Start");
        var due = progress.IsRunning ? 0 : price;   // a waiting run is paid already
        startBtn.SetUp(due, CurrencyType.energy, Place.Christmas, () => StartDungeon(dungeonId, due));
        startBtn.priceText.Object.Shown = !progress.IsRunning;
        raid.SetUp(dungeonId, price, mode.isLocked);
    }

    /// <summary>Opens the dungeon. If that fails, the player gets the paid energy back.</summary>
    void StartDungeon(int id, int paid)
    {
        SoundManager.Play("ConfirmPlayDungeonPanel.startSFX");
        CurrencyManager.Instance.HoldRefund(CurrencyKind.Energy, paid, Place.Christmas);
        BattleDungeonController.StartDungeon(id);
    }
}
