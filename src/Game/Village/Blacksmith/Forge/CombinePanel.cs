using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Sound;

namespace Game.Village.Blacksmith.Forge;

/// <summary>Combines three equal items into one: scrolls into one of the next quality, for coins; materials for free.</summary>
[Template("BlackSmith_CombinePanel")]
public sealed class CombinePanel : ForgeScreen<CombinePanel>
{
    /// <summary>Raised once for each item made, with that item's entry in the inventory.</summary>
    public static event Action<IconInf>? onCombine;

    /// <summary>A tab for scrolls and one for materials.</summary>
    public Tabs tabs = null!;

    /// <summary>Three slots that all show the main item.</summary>
    public List<ItemView> inputs = [];

    /// <summary>The item that they combine into.</summary>
    public ItemView output = null!;

    /// <summary>How many items to make.</summary>
    public Stepper amount = null!;

    /// <summary>How many inputs the player owns, and how many are needed.</summary>
    public Label amountText = null!;

    /// <summary>Holds the choice of the amount. Hidden if the player owns fewer than three inputs.</summary>
    public GameObject stepperObj = null!;

    protected override FunctionType? Function => FunctionType.Combine;
    bool IsForScrolls => tabs.Current == 0;

    public override void PostInit()
    {
        base.PostInit();
        amount.Changed += _ => ShowPrice();
        amount.plus.Denied += static () => QuickMessagePopup.Say(LocalizationHandler.GetText("Message/NotEnoughScroll"));
    }

    protected override void SetUpChooser(RecipePanel chooser)
    {
        if (IsForScrolls)
        {
            var weapons = PageOf("icons/slots/0", "InventoryPanel/Weapons", ItemType.WeaponScroll);
            var armour = PageOf("icons/slots/1", "InventoryPanel/Equipments", ItemType.ArmourScroll);
            chooser.SetUp(SetMainItem, [weapons, armour], isForScrolls: true);
        }
        else chooser.SetUp(SetMainItem,
            [PageOf("ui/icon-wood", "InventoryPanel/Materials", ItemType.Material), PageOf("ui/icon-enhance", "Item/50", ItemType.Support)]);
    }

    /// <summary>A page of the chooser with all items of a type that can be combined.</summary>
    static RecipePanel.Page PageOf(string icon, string name, ItemType type) =>
        new(icon, name, item => item.GetTypeID() == (int)type && Forging.Product(item) != null, Needed: Forging.InputsPerCombine);

    /// <summary>Whether the item cannot be combined: it has the highest quality, or nothing can be made of it.</summary>
    protected override bool IsAtMaximum(IconInf item) => Forging.Product(item) is null;
    protected override string AtMaximumTextKey => "BlackSmith/ItemMaxRank";

    /// <summary>Called when the tab changes: clears the item and lets the player choose one for this tab.</summary>
    public void SetMode()
    {
        if (isProcessing) return;
        SetMainItem(null);
        ChooseMainItem();
    }

    /// <summary>Shows inputs and product, turns to the item's tab, and resets the amount to one.</summary>
    protected override void ShowMainItem()
    {
        if (tabs.Current != (MainItem is ScrollBlueprint ? 0 : 1)) tabs.Current = 1 - tabs.Current;
        var most = MainItem!.amount / Forging.InputsPerCombine;
        foreach (var input in inputs)
        {
            input.SetUp(MainItem, 1);
            input.Look.Count = "";
        }
        output.SetUp(Forging.Product(MainItem), 1);
        output.Look.Count = "";
        stepperObj.Shown = most > 0;
        amount.SetUp(Math.Min(1, most), most, Math.Min(1, most));
        ShowPrice();
    }

    /// <summary>Updates inputs and price, but keeps the amount that the player has chosen.</summary>
    public override void Refresh()
    {
        if (!isProcessing) ShowPrice();
    }

    /// <summary>Shows how many inputs the chosen amount needs, and its price.</summary>
    void ShowPrice()
    {
        if (MainItem is not { } input) return;
        var count = amount.Value;
        var need = new MaterialNeed(input.GetItem(), Math.Max(1, count) * Forging.InputsPerCombine, input.amount);
        amountText.Text = $"{GameUtility.Amount(need.Owned)} / {GameUtility.Amount(need.Amount)}";
        amountText.color = need.IsMet ? Palette.Ink2 : Palette.Missing;
        workBtn.mayPay = () => !isProcessing && HasMaterials([need]);
        var price = input is ScrollBlueprint scroll ? Forging.CombinePrice(scroll) * Math.Max(1, count) : 0;
        workBtn.SetUp(price, CurrencyType.coin, Place.Combine, () => Combine(input, count));
    }

    void Combine(IconInf input, int productCount)
    {
        var made = Forging.Combine(input, productCount);
        for (var one = 0; one < productCount; one++) onCombine?.Invoke(made);
        AnalyticsController.LogEvent("blacksmith_combine", ("item", made.GetId()));
        PlayWork("CombinePanel.foldSFX", () =>
        {
            SoundManager.Play("CombinePanel.combineSFX");
            SetMainItem(input.amount >= Forging.InputsPerCombine ? input : null);
            RewardPanel.Create(panel => panel.SetUp(new RewardPackage(made.GetItem(), productCount)));
        });
    }
}
