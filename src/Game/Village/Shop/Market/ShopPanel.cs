using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.Shop.Market;

/// <summary>The market stall: seven signs, what lies behind each, and the keeper who has something to say about it.</summary>
public sealed class ShopPanel : SinglePanel<ShopPanel>
{
    static readonly string[][] pageKeys = [["Daily", "Weekly"], [], ["Craft", "Enhance", "Reroll"], [], [], [], []];
    static readonly string[] speeches =
        ["MerchantDaily", "MerchantPacks", "MerchantMaterials", "MerchantGems", "MerchantGems", "MerchantEnergy", "MerchantTickets"];

    public Tabs signs = null!, pages = null!;

    /// <summary>Four parcels with several things in each, five growing heaps, four numbers of one thing, the two cards.</summary>
    public List<ShopCard> parcels = [], heaps = [], numbers = [];
    public List<LanternCard> cards = [];
    public Countdown timerWeekTmp = null!;
    public GameObject timerObj = null!;
    public SpeechView speech = null!;
    public SkeletonGraphic keeper = null!;

    ShopTag Tag => (ShopTag)signs.Current;

    static ShopItemScriptableObject Goods => SheetDataManager.Instance.shopItemData;

    protected override void OnCreated() => speech.speaker = keeper;

    public void SetUp(ShopTag tab, Action? onClosed = null, int page = 0)
    {
        WhenClosed(onClosed);
        SoundManager.Play("ShopPanel.openSFX");
        Show();
        signs.Current = (int)tab;
        ActiveShopTab(page);
    }

    /// <summary>Another sign was pressed.</summary>
    public void OnClickTab() => ActiveShopTab(0);

    void ActiveShopTab(int page)
    {
        var keys = pageKeys[signs.Current];
        var tags = pages.Object.Children;
        for (var i = 0; i < tags.Count; i++)
        {
            tags[i].Shown = i < keys.Length;
            if (i < keys.Length) tags[i].Find("Text")!.Get<Label>()!.Text = LocalizationHandler.GetText($"ShopPanel/{keys[i]}");
        }
        pages.Current = page;
        OnClickPage();
    }

    /// <summary>Another page of the tab, or something has been bought.</summary>
    public void OnClickPage()
    {
        var page = pages.Current;
        speech.Say(LocalizationHandler.GetText($"ShopPanel/{(Tag == ShopTag.HotSale && page == 1 ? "MerchantWeekly" : speeches[signs.Current])}"));
        var (sheet, packs) = PacksOf(Tag, page);
        timerObj.Shown = Tag is ShopTag.Gem or ShopTag.Coins && packs.Where((pack, place) => !new ShopOffer(pack, Tag, page, place).IsDoubled).Any();
        if (timerObj.Shown) timerWeekTmp.Until(GameDay.NextWeek(TimeManager.GetCurrentTime()), OnClickPage);

        foreach (var list in new[] { parcels, heaps, numbers })
        {
            list[0].Object.Parent!.Shown = list == sheet;
            for (var i = 0; i < list.Count; i++) list[i].Object.Hide();
        }
        cards[0].Object.Parent!.Shown = sheet is null;
        foreach (var card in cards) card.SetUp(OnClickPage);
        for (var i = 0; i < Math.Min(packs.Count, sheet?.Count ?? 0); i++)
        {
            var offer = new ShopOffer(packs[i], Tag, page, i);
            sheet![i].SetUp(offer, PictureOf(offer.Pack, Tag, i), NameOf(offer, Tag, page, i), OnClickPage);
        }
        ShowFree();
    }

    /// <summary>A star on the signs and pages behind which something is free.</summary>
    void ShowFree()
    {
        var (parcel, stone) = (NoticeIcon.Count(NoticeType.Shop) > 0, NoticeIcon.Count(NoticeType.FreeReroll) > 0);
        Mark(signs, (int)ShopTag.HotSale, parcel);
        Mark(signs, (int)ShopTag.Materials, stone);
        for (var page = 0; page < pages.Object.Children.Count; page++)
            Mark(pages, page, (Tag, page) switch { (ShopTag.HotSale, 0) => parcel, (ShopTag.Materials, 2) => stone, _ => false });

        static void Mark(Tabs tabs, int tab, bool waits) => tabs.Object.Children[tab].Get<TabButton>()!.Waits = waits ? -1 : 0;
    }

    (List<ShopCard>?, List<ShopButtonData>) PacksOf(ShopTag tag, int page) => (tag, page) switch
    {
        (ShopTag.HotSale, 0) => (parcels, Goods.hotSaleTabDaily),
        (ShopTag.HotSale, _) => (parcels, Goods.hotSaleTabWeekly),
        (ShopTag.Materials, 0) => (numbers, Goods.materialTabCrafting),
        (ShopTag.Materials, 1) => (numbers, Goods.materialTabEnhance),
        (ShopTag.Materials, _) => (parcels, Goods.materialRerolls),
        (ShopTag.Gem, _) => (heaps, Goods.gemTab),
        (ShopTag.Coins, _) => (heaps, Goods.coinTab),
        (ShopTag.Enegry, _) => (numbers, Goods.enegryTab),
        (ShopTag.TowerTicket, _) => (numbers, Goods.towerTicketData),
        _ => (null, []),
    };

    internal static string PictureOf(ShopButtonData pack, ShopTag tag, int place) => tag switch
    {
        ShopTag.Gem => $"icons/shop/gems-{place}",
        ShopTag.Coins => $"icons/shop/coins-{place}",
        ShopTag.TowerTicket when pack.listItem[0].quantity > 1 => "icons/shop/tower",
        ShopTag.TowerTicket or ShopTag.Materials when pack.listItem.Count == 1 && pack.currencyType == Core.Data.CurrencyType.gem =>
            ItemData.Of(pack.listItem[0].id).ToIcon()!,
        _ => $"icons/shop/{pack.id}",
    };

    static string NameOf(ShopOffer offer, ShopTag tag, int page, int place) => tag switch
    {
        ShopTag.HotSale => LocalizationHandler.GetText($"ShopPanel/Hot{(page == 0 ? "Daily" : "Weekly")}{place}"),
        ShopTag.Gem or ShopTag.Coins => LocalizationHandler.GetText($"ShopPanel/Pack{place}"),
        _ => ShopCard.NameOf(offer),
    };

    protected override void OnEnabled() => CallLater(Tick, 1, every: 1);

    /// <summary>The clock on the counter.</summary>
    void Tick()
    {
        if (PanelManager.Instance?.Screen == this) SoundManager.Play("ShopPanel.clockSFX");
    }

    public override void Hide()
    {
        SoundManager.Play("ShopPanel.closeSFX");
        base.Hide();
    }

    protected override void OnDisabled()
    {
        CancelCall(Tick);
        base.OnDisabled();
    }

    public override void OnNewDay() => OnClickPage();
}
