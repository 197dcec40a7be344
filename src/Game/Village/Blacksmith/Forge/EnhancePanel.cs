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

    public static event Action<IconInf>? onEnhance;

    public Label nameText = null!, rankText = null!, successRateText = null!, nowText = null!, nextText = null!, amuletText = null!, amuletName = null!;
    public Image levelNow = null!, levelNext = null!, statSign = null!;

    /// <summary>The sub-stat that becomes active at the next level. Hidden if there is none.</summary>
    public StatCell wakes = null!;

    /// <summary>A blade that shows the chance of success: without the amulet, and with it.</summary>
    public Image chanceOwn = null!, chanceAll = null!;

    public NeedView stones = null!;
    public ItemView amuletSlot = null!;
    public GameObject removeBtn = null!;

    IconInf? amulet;

    protected override bool IsLesson => DataManager.Instance.userSaveData.Lesson is VillageLesson.FindEnhance or VillageLesson.Enhance;

    Equipment Piece => (Equipment)Main!;

    protected override void ChooseFor(RecipePanel chooser) =>
        chooser.SetUp(Put, RecipePanel.Pieces(IsDone), IsLesson ? 1 : 0);

    protected override bool IsDone(IconInf item) => item is Equipment { level: >= Equipment.HighestLevel };
    protected override string DoneText => "BlackSmith/ItemMaxLevel";

    protected override void Fill()
    {
        if (amulet is not { amount: > 0 } || !Anvil.TakesAmulet(Piece)) amulet = null;
        amuletSlot.Object.Parent!.Shown = Anvil.TakesAmulet(Piece);
        var (cost, next) = (Anvil.EnhanceCost(Piece), Anvil.Foresee(Piece, levels: 1));
        nameText.Text = ItemView.NameOf(Piece);
        rankText.ShowQuality(Piece.rank);
        levelNow.Sprite = SpriteLibrary.Get($"icons/enhance/{Piece.level}");
        levelNext.Sprite = SpriteLibrary.Get($"icons/enhance/{Piece.level + 1}");
        statSign.Sprite = StatCell.Sign(next.mainStat!);
        (nowText.Text, nextText.Text) = (StatCell.Text(Piece.mainStat!), StatCell.Text(next.mainStat!));
        var woken = next.subStats.Count(static stat => stat.isActive);
        var isWaking = woken > Piece.subStats.Count(static stat => stat.isActive);
        if (isWaking) wakes.SetUp(next.subStats[woken - 1], isAwake: true, LocalizationHandler.GetText("Common/New"));
        else wakes.Object.Hide();

        ShowChance(cost.successRate);
        Show(stones, Anvil.NeedOf(Anvil.EnhanceStone, cost.enhanceStoneRequire));
        workBtn.mayPay = () => !isProcessing && HasAll([Anvil.NeedOf(Anvil.EnhanceStone, cost.enhanceStoneRequire)]);
        workBtn.SetUp(cost.coinRequire, CurrencyType.coin, Place.Enhance, Enhance);
    }

    void ShowChance(int own)
    {
        var all = Anvil.EnhanceChance(Piece, amulet);
        successRateText.Text = string.Format(LocalizationHandler.GetText("BlackSmith/SuccessRateText"), all);
        Cut(chanceOwn, own);
        Cut(chanceAll, all);
        amuletSlot.SetUp(amulet);
        if (amulet == null) amuletSlot.Look.Icon = ItemData.Of(Anvil.Amulet).Picture;
        amuletSlot.onClick = _ => ChooseAmulet();
        amuletText.Text = amulet == null ? "" : $"+{Anvil.AmuletBonus(amulet)}%";
        amuletName.Text = amulet == null ? Shell.Rewards.ItemDetails.NameOf(ItemData.Of(Anvil.Amulet)) : "";
        removeBtn.Shown = amulet != null;

        static void Cut(Image blade, int percent) => blade.Fill = float.Lerp(HiltEnd, BladeEnd, Math.Min(100, percent) / 100f);
    }

    public void ChooseAmulet()
    {
        if (isProcessing) return;
        RecipePanel.Create(chooser => chooser.SetUp(item =>
        {
            amulet = item;
            if (Main != null) Fill();
        }, [new("ui/icon-enhance", "Item/52", Anvil.IsUsefulAmulet)]));
    }

    public void RemoveAmulet()
    {
        amulet = null;
        if (Main != null && !isProcessing) Fill();
    }

    void Enhance()
    {
        var (piece, before) = (Piece, Anvil.Foresee(Piece));
        var succeeds = Anvil.Enhance(piece, amulet);
        onEnhance?.Invoke(piece);
        AnalyticsController.LogEvent("blacksmith_enhance", ("item_level", piece.level));
        Strike("ForgeScreen.readySFX", () =>
        {
            SoundManager.Play(succeeds ? "EnhancePanel.successSFX" : "EnhancePanel.failSFX");
            if (succeeds) NewItemPanel.Create(panel => panel.SetUp(before, piece));
            else
            {
                SoundManager.Play("EnhancePanel.hissSFX");
                smith.Animation.Set("shrug");
                smith.Animation.Queue("idle", loop: true);
                TextBannerPanel.Create(static banner => banner.SetUp());
            }
            Put(piece);
            DressingRoom.Inventory.Instance?.cBoard.OnDressed();
        });
    }
}
