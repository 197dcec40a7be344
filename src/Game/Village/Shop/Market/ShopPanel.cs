using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Game.Core;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.Shop.Market;

/// <summary>The shop. <see cref="ShopTab"/> describes what it sells.</summary>
public sealed class ShopPanel : SinglePanel<ShopPanel>
{
    /// <summary>The tabs of the shop, see <see cref="ShopTab"/>.</summary>
    public Tabs tabs = null!;

    /// <summary>The buttons for the pages of the current tab. Hidden if it has only one.</summary>
    public Tabs pages = null!;

    /// <summary>Cards for packs with several items. Each page uses one of the three lists of cards.</summary>
    public List<ShopCard> bundleCards = [];

    /// <summary>Cards for packs of coins or gems. Each page uses one of the three lists of cards.</summary>
    public List<ShopCard> currencyCards = [];

    /// <summary>Cards for packs of one item, such as wood or energy. Each page uses one of the three lists of cards.</summary>
    public List<ShopCard> itemCards = [];

    /// <summary>The weekly and the monthly card.</summary>
    public List<SubscriptionCard> cards = [];

    /// <summary>The time until first purchases are doubled again. Hidden while all still are.</summary>
    public Countdown timerWeekTmp = null!;

    /// <summary>Holds the time until first purchases are doubled again, with its background.</summary>
    public GameObject timerObj = null!;
    public SpeechView speech = null!;   // what the merchant says
    public SkeletonGraphic merchant = null!;

    /// <summary>The pages of the current tab.</summary>
    ShopPage[] Pages => ShopTab.All[tabs.Current].Pages;

    /// <summary>Adds a button for each tab, before the created hook of <see cref="tabs"/> collects them.</summary>
    public override void PostInit()
    {
        base.PostInit();
        speech.speaker = merchant;
        foreach (var tab in ShopTab.All)
        {
            var button = Assets.Copy("SignTab", tabs.Object);
            button.Name = tab.Tag.ToString();
            button.Find("Sign")!.Get<Image>()!.Sprite = SpriteLibrary.Get(tab.Icon);
            SetTitle(button.Get<TabButton>()!, tab.Title);
        }
    }

    /// <summary>Sets the text on a tab by its key.</summary>
    static void SetTitle(TabButton tab, string title) => tab.text!.Get<LocalizationTextUI>()!.textID = title;

    /// <param name="page">Index of the page within the tab.</param>
    public void SetUp(ShopTag tab, Action? onClosed = null, int page = 0)
    {
        WhenClosed(onClosed);
        SoundManager.Play("ShopPanel.openSFX");
        tabs.Current = (int)tab;
        pages.Current = page;
        Show();
        SayPageText();
    }

    /// <summary>Called when the tab changes: shows its first page.</summary>
    public void OnClickTab()
    {
        pages.Current = 0;
        OnClickPage();
    }

    /// <summary>Called when the page changes: shows its packs and what the merchant says about them.</summary>
    public void OnClickPage()
    {
        Refresh();
        SayPageText();
    }

    /// <summary>Lets the merchant say what belongs to the current page.</summary>
    void SayPageText() => speech.Say(Pages[pages.Current].Speech);

    public override void Refresh()
    {
        if (IsDestroyed) return;   // a purchase can be confirmed after the shop was closed
        var pageTabs = pages.Object.AllBelow<TabButton>(includeHidden: true);
        pageTabs.Fill(Pages.Length > 1 ? Pages : [], static (tab, page) => SetTitle(tab, page.Title));
        var page = Pages[pages.Current];
        timerObj.Shown = page.DoublesFirst && page.Offers.Any(static offer => !offer.IsDoubled);
        if (timerObj.Shown) timerWeekTmp.Until(GameDay.NextWeek(TimeManager.GetCurrentTime()), Refresh);

        var shown = page.Cards?.Invoke(this);
        foreach (var list in new[] { bundleCards, currencyCards, itemCards }) list[0].Object.Parent!.Shown = list == shown;
        shown?.Fill(page.Offers, (card, offer) => card.SetUp(offer, Refresh));
        cards[0].Object.Parent!.Shown = shown is null;
        foreach (var card in cards) card.SetUp(Refresh);
        MarkFreePacks();
    }

    /// <summary>Puts a star on the tabs and pages that have a free pack.</summary>
    void MarkFreePacks()
    {
        for (var tab = 0; tab < ShopTab.All.Length; tab++) Mark(tabs.Object.Children[tab], ShopTab.All[tab].Pages);
        for (var page = 0; page < Pages.Length; page++) Mark(pages.Object.Children[page], Pages[page]);

        static void Mark(GameObject tab, params ShopPage[] pages) => tab.Get<TabButton>()!.NoticeCount = pages.Any(static page => page.HasFreePack) ? -1 : 0;
    }

    /// <summary>Starts the ticking of the clock in the picture.</summary>
    protected override void OnEnabled() => CallLater(Tick, 1, every: 1);

    /// <summary>Called every second: ticks like the clock in the picture, unless another screen covers the shop.</summary>
    void Tick()
    {
        if (PanelManager.Instance?.Screen == this) SoundManager.Play("ShopPanel.clockSFX");
    }

    public override void Hide()
    {
        SoundManager.Play("ShopPanel.closeSFX");
        base.Hide();
    }

    /// <summary>Also stops the ticking of the clock in the picture.</summary>
    protected override void OnDisabled()
    {
        CancelCall(Tick);
        base.OnDisabled();
    }
}
