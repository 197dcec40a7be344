using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;
using Game.Village.DressingRoom.Details;

namespace Game.Village.Blacksmith.Forge;

/// <summary>
/// Raises a piece of equipment to the next quality. This uses up two more pieces or scrolls of its kind, its helpers.
/// </summary>
[Template("BlackSmith_EvolPanel")]
public sealed class EvolutionPanel : ForgeScreen<EvolutionPanel>
{
    public static event Action<IconInf>? onEvolve;   // with the piece, which already has its new quality

    public Label nameText = null!, rankText = null!;

    /// <summary>The main stat now, and at the next quality.</summary>
    public Label nowText = null!, nextText = null!;

    /// <summary>How much material the chosen helpers save, "-33%". Empty if they save none.</summary>
    public Label savingText = null!;

    /// <summary>The icon of the main stat.</summary>
    public Image statSign = null!;

    /// <summary>The piece as it will be.</summary>
    public ItemView output = null!;

    /// <summary>The slots for the two helpers.</summary>
    public List<ItemView> secondarySlots = [];

    /// <summary>The buttons that remove the helpers, in the same order.</summary>
    public List<GameObject> removeBtns = [];

    /// <summary>The needed materials.</summary>
    public List<NeedView> materialSlots = [];

    /// <summary>The chosen helpers by slot; null for an empty slot.</summary>
    readonly IconInf?[] helpers = new IconInf?[Forging.EvolveHelpers];

    protected override FunctionType? Function => FunctionType.Evolve;
    Equipment Piece => (Equipment)MainItem!;
    IEnumerable<IconInf> ChosenHelpers => helpers.OfType<IconInf>();

    protected override void SetUpChooser(RecipePanel chooser) =>
        chooser.SetUp(Apply, RecipePanel.EquipmentPages(IsAtMaximum));

    protected override bool IsAtMaximum(IconInf item) => item.GetRankID() >= Forging.HighestRank;
    protected override string AtMaximumTextKey => "BlackSmith/ItemMaxRank";

    /// <summary>Sets the main item and clears the helpers, which were chosen for the previous one.</summary>
    void Apply(IconInf item)
    {
        if (!IsAtMaximum(item)) Array.Clear(helpers);
        SetMainItem(item);
    }

    /// <summary>Shows the costs and the next quality. Removes helpers that were used up elsewhere.</summary>
    protected override void ShowMainItem()
    {
        var next = Forging.PreviewUpgrade(Piece, ranks: 1);
        nameText.Text = ItemView.NameOf(Piece);
        rankText.ShowQuality(Piece.rank);
        output.SetUp(next);
        output.onClick = static _ => { };
        statSign.Sprite = StatCell.Sign(next.mainStat!);
        (nowText.Text, nextText.Text) = (StatCell.Text(Piece.mainStat!), StatCell.Text(next.mainStat!));
        for (var i = 0; i < helpers.Length; i++)
        {
            if (helpers[i] is { } helper && !CanHelp(helper, i)) helpers[i] = null;   // used up on another screen
            ShowHelper(i);
        }
        savingText.Text = Forging.EvolveSaving(ChosenHelpers) is > 0 and var saving ? $"-{saving}%" : "";
        Show(materialSlots, Forging.EvolveNeeds(Piece, ChosenHelpers));
        (workBtn.mayPay, workBtn.question) = (MayEvolve, ConfirmationText);
        workBtn.SetUp(Forging.EvolvePrice(Piece), CurrencyType.coin, Place.Evolve, Evolve);
    }

    void ShowHelper(int place)
    {
        secondarySlots[place].SetUp(helpers[place], 1);
        if (helpers[place] is Equipment copy) secondarySlots[place].SetUp(copy);
        if (helpers[place] is null) secondarySlots[place].Look.Icon = SpriteLibrary.Get("ui/sign-plus");
        secondarySlots[place].onClick = _ => ChooseHelper(place);
        removeBtns[place].Shown = helpers[place] != null;
    }

    /// <summary>Whether the item fits into that slot. One stack fills both slots if it holds two.</summary>
    bool CanHelp(IconInf item, int place) =>
        Forging.IsEvolveHelper(Piece, item) && item.amount > (ReferenceEquals(item, helpers[1 - place]) ? 1 : 0);

    /// <summary>Lets the player choose the helper for a slot.</summary>
    public void ChooseHelper(int place) => OpenChooser(chooser => chooser.SetUp(item =>
    {
        helpers[place] = item;
        ShowMainItem();
    }, [new("icons/slots/0", "", item => CanHelp(item, place), IsConsumed: true)]));

    public void RemoveHelper(int place)
    {
        if (isProcessing) return;
        helpers[place] = null;
        ShowMainItem();
    }

    /// <summary>
    /// Returns whether the work can start. If not, shows where to find the missing material, or opens the choice of a helper.
    /// </summary>
    bool MayEvolve()
    {
        if (isProcessing || !HasMaterials(Forging.EvolveNeeds(Piece, ChosenHelpers))) return false;
        if (ChosenHelpers.Count() == Forging.EvolveHelpers) return true;
        QuickMessagePopup.Say(LocalizationHandler.GetText("BlackSmith/EvolNotEnoughRecipe"));
        ChooseHelper(Array.IndexOf(helpers, null));
        return false;
    }

    /// <summary>The question to ask before an enhanced piece is used up; null if none is.</summary>
    string? ConfirmationText() =>
        ChosenHelpers.Any(static helper => helper is Equipment { level: >= 2 }) ? LocalizationHandler.GetText("BlackSmith/ConfirmEvol") : null;

    void Evolve()
    {
        var (piece, before) = (Piece, Forging.PreviewUpgrade(Piece));
        Forging.Evolve(piece, [.. ChosenHelpers]);
        Array.Clear(helpers);
        onEvolve?.Invoke(piece);
        AnalyticsController.LogEvent("blacksmith_evolve", ("item_rank", piece.rank.ToString()));
        PlayWork("ForgeScreen.readySFX", () =>
        {
            SoundManager.Play("EvolutionPanel.evolSFX");
            NewItemPanel.Create(panel => panel.SetUp(before, piece));
            SetMainItem(piece);
            DressingRoom.Inventory.Instance?.cBoard.UpdateEquipment();
        });
    }
}
