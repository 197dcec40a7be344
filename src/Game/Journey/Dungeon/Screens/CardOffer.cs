using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Run;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>
/// Offers cards, of which the player takes a certain number: a click chooses a card, its button takes it. The offer can be
/// exchanged a few times. The player must choose, so the back key does nothing here.
/// </summary>
public abstract class CardOffer<T> : SinglePanel<T>, IOnSelect where T : CardOffer<T>
{
    const int MaxExchanges = 3;   // how often the offer can be exchanged
    const float SecondsBetweenCards = 0.07f;   // from the start of one card's flight to the next
    const float SecondsUntilClosing = 0.7f;   // from the last taken card until the panel begins to close
    [GiftOfTheDay] const string Gift = "DungeonReroll";

    /// <summary>All cards that fit into the panel. Unused ones are hidden, and the others move together.</summary>
    public List<BuffCard> cards = [];

    /// <summary>Holds the lights of all cards, so that they are drawn behind every card.</summary>
    public GameObject lights = null!;

    /// <summary>The button that exchanges the offer for gems. Shown once no gift of the day is left.</summary>
    public PriceButton rerollGem = null!;

    /// <summary>The button that exchanges the offer for a gift of the day.</summary>
    public GiftButton rerollGift = null!;

    /// <summary>Shows how often the offer can still be exchanged in the way that the button offers.</summary>
    public Label rerollsLeft = null!;

    /// <summary>Where the cards' flight starts, relative to the middle of the panel, in canvas units.</summary>
    public Vector2 cardSource = new(0, 250);

    /// <summary>The chosen cards, taken or not, the oldest choice first.</summary>
    readonly List<BuffCard> chosen = [];
    int offered;   // the number of cards to offer
    int exchanges;   // how often the offer has been exchanged
    bool isFinished;   // all allowed cards have been taken
    Action<List<BuffData>>? onFinished;

    /// <summary>The current run; null in the developers' overview of popups.</summary>
    static BattleDungeonController? Run => BattleDungeonController.Instance is { currentSave: not null } run ? run : null;

    /// <summary>The cards that the hunters hold.</summary>
    protected static List<BuffData> Held => Run?.playerBuffs ?? [];

    /// <summary>How many cards the player may take.</summary>
    protected int Allowed { get; private set; }

    /// <summary>Returns random cards to offer, at most this many.</summary>
    protected abstract List<BuffData> Draw(int count);

    protected override void OnCreated()
    {
        foreach (var card in cards) card.light.SetParent(lights);
    }

    /// <param name="totalAllowedCard">How many cards the player may take.</param>
    /// <param name="totalCard">How many cards to offer.</param>
    /// <param name="onFinished">Called with the taken cards; immediately with none if no cards are left.</param>
    public void SetUp(int totalAllowedCard, int totalCard, Action<List<BuffData>> onFinished)
    {
        (Allowed, offered, exchanges, isFinished, this.onFinished) = (totalAllowedCard, totalCard, Run?.currentSave.offerDeals ?? 0, false, onFinished);
        if (!Deal(Run?.SavedOffer))
        {
            Object.Hide();
            onFinished([]);
            return;
        }
        rerollGem.SetUp(SheetDataManager.Instance.dungeonMapData.rerollCardCost, CurrencyType.gem, Place.DungeonCard, ExchangeOffer);
        Show();
        AnimateCards();
    }

    /// <summary>Puts cards on offer and saves the offer. Returns false if no cards are left.</summary>
    /// <param name="kept">The cards that were on offer when the run was left. If there are none, new ones are drawn.</param>
    bool Deal(List<BuffData>? kept = null)
    {
        chosen.Clear();
        var drawn = kept is { Count: > 0 } ? kept : Draw(Math.Min(offered, cards.Count));
        Run?.SaveOffer(drawn, exchanges);
        Allowed = Math.Min(Allowed, drawn.Count);
        for (var i = 0; i < cards.Count; i++)
            if (i < drawn.Count) cards[i].SetUp(this, drawn[i]);
            else cards[i].Object.Hide();
        return drawn.Count > 0;
    }

    /// <summary>Lets the cards fly in one after the other.</summary>
    void AnimateCards()
    {
        SoundManager.Play("CardOffer.dealSFX");
        var order = 0;
        foreach (var card in cards)
            if (card.Object.Shown) card.Deal(cardSource - ((Rect)card.Object.Placement!).At, order++ * SecondsBetweenCards);
    }

    /// <summary>How often the offer can still be exchanged; 0 once a card has been taken.</summary>
    int ExchangesLeft => isFinished || chosen.Exists(static card => card.IsConfirmed) ? 0 : MaxExchanges - exchanges;

    /// <summary>Shows the button for new cards: for a gift of the day if one is left, otherwise for gems.</summary>
    void ShowExchangeButton()
    {
        var left = ExchangesLeft;
        var free = Math.Min(left, GiftsOfTheDay.Left(Gift));
        rerollGift.Object.Shown = free > 0;
        rerollGem.Object.Shown = left > 0 && free == 0;
        rerollsLeft.Object.Shown = left > 0;
        rerollsLeft.Text = string.Format(LocalizationHandler.GetText("BuffSelectPanel/RerollsLeft"), free > 0 ? free : left);
        rerollGift.SetUp(Gift);
    }

    public override void Refresh()
    {
        foreach (var card in cards) card.Refresh();
        ShowExchangeButton();
    }

    // New cards

    /// <summary>Exchanges the offer for a gift of the day.</summary>
    public void RerollWithGift() => AdController.Instance.ShowRewardedAd(Gift, isGiven => { if (isGiven) ExchangeOffer(); });

    /// <summary>Exchanges the offer, if that is still allowed.</summary>
    void ExchangeOffer()
    {
        if (ExchangesLeft <= 0) return;
        PressFilter.EndSeries();   // further presses are not meant for the new cards
        exchanges++;
        SoundManager.Play("CardOffer.rerollSFX");
        Deal();
        Refresh();
        AnimateCards();
    }

    /// <summary>Lists the cards that the hunters hold.</summary>
    public void ShowCardCollection() => PlayerBuffCardCollectionPanel.Create(static panel => panel.SetUp(Held));

    // Choosing

    /// <summary>Chooses a card. If that is one too many, the oldest choice that has not been taken is undone.</summary>
    public bool OnSelect(BuffCard card)
    {
        if (isFinished || chosen.Contains(card)) return false;
        if (chosen.Count >= Allowed)
        {
            if (chosen.Find(static one => !one.IsConfirmed) is not { } oldest) return false;
            chosen.Remove(oldest);
            oldest.ClearSelection();
        }
        chosen.Add(card);
        return true;
    }

    /// <summary>Called when a card is taken. The last one that is allowed closes the panel.</summary>
    public void OnConfirm(BuffCard card)
    {
        ShowExchangeButton();
        if (isFinished || chosen.Count < Allowed || chosen.Exists(static one => !one.IsConfirmed)) return;
        isFinished = true;
        SoundManager.Play("CardOffer.finishSFX");
        chosen.ForEach(OnTaken);
        Run?.ReportCards(chosen.Select(static card => card.Buff!));
        WhenClosed(ReturnCards);
        CallLater(Close, SecondsUntilClosing);
    }

    /// <summary>Called for each taken card, once all are taken.</summary>
    protected virtual void OnTaken(BuffCard card) { }

    /// <summary>Passes the taken cards to the caller of <see cref="SetUp"/>.</summary>
    void ReturnCards() => onFinished?.Invoke([.. chosen.Select(static card => card.Buff!)]);
}
