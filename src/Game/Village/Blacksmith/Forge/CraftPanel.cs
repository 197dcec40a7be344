using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Village.DressingRoom.Details;

namespace Game.Village.Blacksmith.Forge;

/// <summary>Crafts a piece of equipment from a scroll, materials and coins.</summary>
[Template("BlackSmith_CraftPanel")]
public sealed class CraftPanel : ForgeScreen<CraftPanel>
{
    const int HelmetPage = 1;   // the page of the chooser that opens in the lesson

    /// <summary>The last part of the text key for each page of the chooser, in the order of the slots for equipment.</summary>
    static readonly string[] pageNameKeys = ["TabWeapon", "TabHelmet", "TabArmor", "TabPendant", "TabRing", "TabBoots"];

    public static event Action<IconInf>? onCraft;   // with the new piece

    /// <summary>The piece that will be crafted.</summary>
    public ItemView output = null!;
    public Label nameText = null!, rankText = null!;   // of the piece that will be crafted

    /// <summary>The main stats of which the piece will get one.</summary>
    public List<StatCell> mainStats = [];

    /// <summary>The needed materials.</summary>
    public List<NeedView> resourceSlots = [];

    protected override bool IsLesson => DataManager.Instance.userSaveData.Lesson is VillageLesson.FindCraft or VillageLesson.Craft;

    protected override FunctionType? Function => IsLesson ? null : FunctionType.Craft;

    /// <summary>Leads back to the chooser if the player has taken a scroll whose materials are missing.</summary>
    public override GameObject? NextButton => !isProcessing && MainItem is { } scroll && LacksMaterials(scroll) ? mainSlot.Object : base.NextButton;

    protected override void SetUpChooser(RecipePanel chooser)
    {
        var kinds = pageNameKeys.Select((key, slot) => new RecipePanel.Page(
            $"icons/slots/{slot}", "BlackSmith_ChoseRecipePanel/" + key, item => item is ScrollBlueprint scroll && (int)scroll.equipName == slot,
            IsUnusable: IsLesson ? LacksMaterials : null));   // the pointer hand points at the first scroll, so it must be affordable
        chooser.SetUp(SetMainItem, [.. kinds], IsLesson ? HelmetPage : 0, isForScrolls: true);
    }

    /// <summary>Whether materials for the scroll are missing. The price in coins does not matter.</summary>
    static bool LacksMaterials(IconInf scroll) => Forging.CraftNeeds((ScrollBlueprint)scroll).Any(static need => !need.IsMet);

    protected override void ShowMainItem()
    {
        var scroll = (ScrollBlueprint)MainItem!;
        var made = Forging.CraftResult(scroll);
        output.SetUp(made, 1);
        (output.Look.Count, output.Look.Gain) = ("", Forging.QualityGain(scroll));
        nameText.Text = ItemView.NameOf(made);
        rankText.ShowQuality(scroll.rank);
        StatCell.ShowChoice(mainStats, SheetDataManager.Instance.equipmentData.MainStatsOf(scroll));
        Show(resourceSlots, Forging.CraftNeeds(scroll));
        workBtn.mayPay = () => !isProcessing && HasMaterials(Forging.CraftNeeds(scroll));
        workBtn.SetUp(Forging.RecipeFor(scroll).goldRequirement, CurrencyType.coin, Place.Craft, () => Craft(scroll));
    }

    void Craft(ScrollBlueprint scroll)
    {
        var piece = Forging.Craft(scroll);
        onCraft?.Invoke(piece);
        AnalyticsController.LogEvent("blacksmith_craft", ("item", piece.GetId()));
        PlayWork("CraftPanel.burnSFX", () =>
        {
            SoundManager.Play("CraftPanel.craftSFX");
            SetMainItem(scroll.amount > 0 ? scroll : null);
            SingleEquipPanel.Create(panel => panel.SetUpCrafted(piece));
        });
    }
}
