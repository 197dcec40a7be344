using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.Dungeon.AutoPlay;
using Game.Shell.Kit;
using Game.Shell.Popups;

namespace Game.Journey.DungeonModes.Raids;

/// <summary>A panel on which a finished raid may show its rewards.</summary>
public interface IShowsRaidResult
{
    bool IsOpen { get; }
}

/// <summary>
/// The raid buttons beside a dungeon's start button: start a raid or see its progress, and how many are left today.
/// </summary>
public sealed class RaidControls : Component
{
    /// <summary>Only shows the price. It is paid in <see cref="RaidConfirmPanel"/>.</summary>
    public PriceButton raidBtn = null!;
    public GameObject raidProgressObj = null!;   // shown in place of the raid button while a raid is in this dungeon
    public Label autoCountText = null!;   // how many raids are left today

    int dungeonId;
    int price;   // in energy

    static DungeonGroupSaveData Save => DataManager.Instance.dungeonSave;

    /// <param name="isLocked">The dungeon is not available yet, so there are no raids either.</param>
    public void SetUp(int dungeonId, int price, bool isLocked)
    {
        (this.dungeonId, this.price) = (dungeonId, price);
        autoCountText.Text = AutoUses.LeftToday;
        var record = isLocked ? null : Save.GetSave(dungeonId);
        var isHere = Save.raidDungeon == dungeonId;
        raidProgressObj.Shown = record is { isFinished: true } && isHere;
        raidBtn.Object.Shown = record != null && !isHere;
        autoCountText.Object.Shown = record != null;
        raidBtn.SetUp(price, CurrencyType.energy, Place.Dungeon, static () => { });
        var may = WhyNot() == null;
        raidBtn.Get<Button>()!.Clickable = may;
        raidBtn.priceText.Object.Shown = raidBtn.sign.Object.Shown = may;
    }

    /// <summary>Updates the buttons after a raid has begun or ended.</summary>
    public void Refresh() => SetUp(dungeonId, price, isLocked: false);

    /// <summary>The reason why no raid can be started now; null if one can.</summary>
    string? WhyNot() =>
        Save.raidDungeon != DungeonGroupSaveData.NoRaid ? LocalizationHandler.GetText("Raid/RaidBusy", "Another raid is in progress")
        : Save.GetSave(dungeonId) is not { isFinished: true } ? LocalizationHandler.GetText("Raid/DungeonNotFinish", "You must clear this dungeon first")
        : AutoUses.Left == 0 ? LocalizationHandler.GetText("Raid/RaidAutoLimit", "No raids left today. Try again tomorrow")
        : null;

    /// <summary>Called by the raid button. If no raid is possible, says why.</summary>
    public void RaidDungeon()
    {
        if (WhyNot() is { } reason) MessagePanel.Say(reason).Forget();
        else RaidConfirmPanel.Create(panel => panel.SetUp(dungeonId, price, () => WhyNot() == null, StartRaid));
    }

    /// <summary>Spends one of today's uses, starts the raid and shows its progress.</summary>
    void StartRaid()
    {
        AutoUses.Take();
        Save.RaidDungeon(dungeonId);
        DataManager.Instance.fullSavePackage.SaveSoon();
        if (IsDestroyed) return;
        Refresh();
        ShowRaidProgress();
    }

    public void ShowRaidProgress() => RaidPanel.Create(static panel => panel.SetUp());

    protected override void OnEnabled()
    {
        Save.onRaidCompleted -= Refresh;
        Save.onRaidCompleted += Refresh;
    }

    protected override void OnDisabled() { if (DataManager.Instance is { isInit: true }) Save.onRaidCompleted -= Refresh; }
}
