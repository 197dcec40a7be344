using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;
using Game.Village.DressingRoom.Details;

namespace Game.Village.Blacksmith.Forge;

/// <summary>
/// Tries to raise a piece of equipment by one level. Each try costs stones and coins, and an amulet if the player adds one to
/// raise the chance.
/// </summary>
[Template("BlackSmith_EnhancePanel")]
public sealed class EnhancePanel : ForgeScreen<EnhancePanel>
{
    const float HiltEnd = 0.18f, BladeEnd = 0.97f;   // where the blade begins and ends, as shares of the picture's width

    /// <summary>Raised after every try, also after a failed one.</summary>
    public static event Action<IconInf>? onEnhance;

    public Label nameText = null!, rankText = null!;

    /// <summary>The chance of success, including what the chosen amulet adds.</summary>
    public Label successRateText = null!;

    /// <summary>The main stat now, and at the next level.</summary>
    public Label nowText = null!, nextText = null!;

    /// <summary>What the chosen amulet adds to the chance, "+10%".</summary>
    public Label amuletText = null!;

    /// <summary>The name of the amulet, shown while none is chosen.</summary>
    public Label amuletName = null!;

    /// <summary>Badges with the piece's level now, and with the next one.</summary>
    public Image levelNow = null!, levelNext = null!;

    /// <summary>The icon of the main stat.</summary>
    public Image statSign = null!;

    /// <summary>The sub-stat that becomes active at the next level. Hidden if there is none.</summary>
    public StatCell newSubStat = null!;

    /// <summary>Two blades, one over the other. They fill to the chance of success without the amulet, and with it.</summary>
    public Image chanceOwn = null!, chanceAll = null!;

    /// <summary>The needed stones for enhancing.</summary>
    public NeedView stones = null!;

    /// <summary>The chosen amulet. Hidden if the piece needs none, since success is certain.</summary>
    public ItemView amuletSlot = null!;

    /// <summary>Removes the chosen amulet.</summary>
    public GameObject removeBtn = null!;

    IconInf? amulet;   // the amulet that the player has added

    protected override bool IsLesson => DataManager.Instance.userSaveData.Lesson is VillageLesson.FindEnhance or VillageLesson.Enhance;

    Equipment Piece => (Equipment)MainItem!;

    protected override void SetUpChooser(RecipePanel chooser) =>
        chooser.SetUp(SetMainItem, RecipePanel.EquipmentPages(IsAtMaximum), IsLesson ? 1 : 0);

    protected override bool IsAtMaximum(IconInf item) => item is Equipment { level: >= Equipment.HighestLevel };
    protected override string AtMaximumTextKey => "BlackSmith/ItemMaxLevel";

    /// <summary>Shows the costs and the next level. Removes an amulet that was used up or is not needed.</summary>
    protected override void ShowMainItem()
    {
        if (amulet is not { amount: > 0 } || !Forging.TakesAmulet(Piece)) amulet = null;
        amuletSlot.Object.Parent!.Shown = Forging.TakesAmulet(Piece);
        var (cost, next) = (Forging.EnhanceCost(Piece), Forging.PreviewUpgrade(Piece, levels: 1));
        nameText.Text = ItemView.NameOf(Piece);
        rankText.ShowQuality(Piece.rank);
        levelNow.Sprite = SpriteLibrary.Get($"icons/enhance/{Piece.level}");
        levelNext.Sprite = SpriteLibrary.Get($"icons/enhance/{Piece.level + 1}");
        statSign.Sprite = StatCell.Sign(next.mainStat!);
        (nowText.Text, nextText.Text) = (StatCell.Text(Piece.mainStat!), StatCell.Text(next.mainStat!));
        var activeStats = next.subStats.Count(static stat => stat.isActive);
        var hasNewStat = activeStats > Piece.subStats.Count(static stat => stat.isActive);
        if (hasNewStat) newSubStat.SetUp(next.subStats[activeStats - 1], isActive: true, LocalizationHandler.GetText("Common/New"));
        else newSubStat.Object.Hide();

        ShowChance(cost.successRate);
        Show(stones, Forging.MaterialNeedOf(Forging.EnhanceStone, cost.enhanceStoneRequire));
        workBtn.mayPay = () => !isProcessing && HasMaterials([Forging.MaterialNeedOf(Forging.EnhanceStone, cost.enhanceStoneRequire)]);
        workBtn.SetUp(cost.coinRequire, CurrencyType.coin, Place.Enhance, Enhance);
    }

    /// <summary>Shows the chance of success, the amulet, and how much it adds.</summary>
    /// <param name="own">The chance without an amulet, in percent.</param>
    void ShowChance(int own)
    {
        var all = Forging.EnhanceChance(Piece, amulet);
        successRateText.Text = string.Format(LocalizationHandler.GetText("BlackSmith/SuccessRateText"), all);
        ShowShare(chanceOwn, own);
        ShowShare(chanceAll, all);
        amuletSlot.SetUp(amulet);
        if (amulet == null) amuletSlot.Look.Icon = ItemData.Of(Forging.Amulet).Picture;
        amuletSlot.onClick = _ => ChooseAmulet();
        amuletText.Text = amulet == null ? "" : $"+{Forging.AmuletBonus(amulet)}%";
        amuletName.Text = amulet == null ? Shell.Rewards.ItemDetails.NameOf(ItemData.Of(Forging.Amulet)) : "";
        removeBtn.Shown = amulet != null;

        static void ShowShare(Image blade, int percent) => blade.Fill = float.Lerp(HiltEnd, BladeEnd, Math.Min(100, percent) / 100f);
    }

    /// <summary>Lets the player choose an amulet from the inventory.</summary>
    public void ChooseAmulet() => OpenChooser(chooser => chooser.SetUp(item =>
    {
        amulet = item;
        if (MainItem != null) ShowMainItem();
    }, [new("ui/icon-enhance", "Item/52", Forging.IsUsefulAmulet)]));

    public void RemoveAmulet()
    {
        amulet = null;
        if (MainItem != null && !isProcessing) ShowMainItem();
    }

    void Enhance()
    {
        var (piece, before) = (Piece, Forging.PreviewUpgrade(Piece));
        var isSuccess = Forging.Enhance(piece, amulet);
        onEnhance?.Invoke(piece);
        AnalyticsController.LogEvent("blacksmith_enhance", ("item_level", piece.level));
        PlayWork("ForgeScreen.readySFX", () =>
        {
            SoundManager.Play(isSuccess ? "EnhancePanel.successSFX" : "EnhancePanel.failSFX");
            if (isSuccess) NewItemPanel.Create(panel => panel.SetUp(before, piece));
            else
            {
                SoundManager.Play("EnhancePanel.hissSFX");
                smith.Animation.Set("shrug");
                smith.Animation.Queue("idle", loop: true);
                TextBannerPanel.Create(static banner => banner.SetUp());
            }
            SetMainItem(piece);
            DressingRoom.Inventory.Instance?.cBoard.UpdateEquipment();
        });
    }
}
