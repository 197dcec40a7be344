using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;
using Game.Village.DressingRoom.Details;

namespace Game.Village.Blacksmith.Forge;

/// <summary>
/// Reforges a piece of equipment: rolls new sub-stats, then lets the player choose between the old and the new ones.
/// </summary>
[Template("BlackSmith_RerollPanel")]
public sealed class RerollPanel : ForgeScreen<RerollPanel>
{
    /// <summary>Raised when the player has chosen between the old and the new sub-stats, not by the roll.</summary>
    public static event Action<Equipment>? onReroll;

    public Label nameText = null!;

    /// <summary>The needed reforge stone.</summary>
    public NeedView stone = null!;

    /// <summary>Shows the current sub-stats, unless the player has to choose.</summary>
    public GameObject currentPanel = null!;

    /// <summary>Shows the old and the new sub-stats side by side, from the roll until the player has chosen.</summary>
    public GameObject choicePanel = null!;

    /// <summary>The sub-stats on <see cref="currentPanel"/>.</summary>
    public List<StatCell> currentStat = [];

    /// <summary>The old and the new sub-stats on <see cref="choicePanel"/>.</summary>
    public List<StatCell> oldStat = [], newStat = [];

    protected override FunctionType? Function => FunctionType.Reroll;
    Equipment Piece => (Equipment)MainItem!;

    /// <summary>New sub-stats were rolled, and the player has not yet chosen.</summary>
    bool HasToChoose => MainItem is Equipment { rolledStats: not null };

    /// <summary>Lets the player choose a piece. While sub-stats have to be chosen first, only shows a message.</summary>
    protected override void SetUpChooser(RecipePanel chooser)
    {
        if (HasToChoose) QuickMessagePopup.Say(LocalizationHandler.GetText("BlackSmith/ChooseReroll"));
        else chooser.SetUp(SetMainItem, RecipePanel.EquipmentPages());
    }

    /// <summary>
    /// Opens the screen. If the player has not yet chosen between the sub-stats of an earlier roll, shows that piece.
    /// </summary>
    public void Open(IconInf? item)
    {
        var bag = DataManager.Instance.playerInventory.allItems.Values;
        SetUp(bag.FirstOrDefault(static owned => owned is Equipment { rolledStats: not null, amount: > 0 }) ?? item);
    }

    protected override void ShowMainItem()
    {
        nameText.Text = ItemView.NameOf(Piece);
        currentPanel.Shown = !HasToChoose;
        choicePanel.Shown = HasToChoose;
        StatCell.ShowSubStats(currentStat, Piece.subStats);
        StatCell.ShowSubStats(oldStat, Piece.subStats);
        if (Piece.rolledStats is { } rolled) StatCell.ShowSubStats(newStat, rolled);

        Show(stone, Forging.MaterialNeedOf(Forging.ReforgeStone, 1));
        workBtn.mayPay = () => !isProcessing && !HasToChoose && HasMaterials([Forging.MaterialNeedOf(Forging.ReforgeStone, 1)]);
        workBtn.SetUp(Forging.ReforgePrice, CurrencyType.coin, Place.Reroll, Reforge);
    }

    void Reforge()
    {
        Forging.Reforge(Piece);
        AnalyticsController.LogEvent("blacksmith_reroll");
        PlayWork("RerollPanel.rerollSFX", () =>
        {
            SoundManager.Play("RerollPanel.rowSFX");
            SetMainItem(Piece);
        });
    }

    /// <summary>Keeps the old sub-stats.</summary>
    public void ApplyOld() => Choose(takesNew: false);

    /// <summary>Takes the new sub-stats.</summary>
    public void ApplyNew() => Choose(takesNew: true);

    /// <summary>Keeps the old sub-stats or takes the new ones. Does nothing if there is no choice.</summary>
    void Choose(bool takesNew)
    {
        if (!HasToChoose || isProcessing) return;
        var (piece, before) = (Piece, Forging.PreviewUpgrade(Piece));
        Forging.ChooseSubStats(piece, takesNew);
        onReroll?.Invoke(piece);
        SetMainItem(piece);
        DressingRoom.Inventory.Instance?.cBoard.UpdateEquipment();
        if (takesNew) NewItemPanel.Create(panel => panel.SetUp(before, piece));
    }

    /// <summary>The player must choose between the sub-stats before closing.</summary>
    public override void Close()
    {
        if (HasToChoose) QuickMessagePopup.Say(LocalizationHandler.GetText("BlackSmith/ChooseReroll"));
        else base.Close();
    }
}
