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
/// Cards are dealt, and some of them may be taken: by tapping one and then its button. New cards can be had a few times.
/// Nobody leaves without having chosen, so the back key does nothing here.
/// </summary>
public abstract class CardOffer<T> : SinglePanel<T>, IOnSelect where T : CardOffer<T>
{
    const int MostDeals = 3;   // after the first
    const float BetweenCards = 0.07f, UntilClosed = 0.7f;
    [GiftOfTheDay] const string Gift = "DungeonReroll";

    /// <summary>The places on the table. Those without a card close up.</summary>
    public List<BuffCard> cards = [];

    /// <summary>All light lies below all cards.</summary>
    public GameObject lights = null!;

    /// <summary>New cards: the day's gifts first, then for gems; in one place, with how often that still goes.</summary>
    public PriceButton rerollGem = null!;
    public GiftButton rerollGift = null!;
    public Label rerollsLeft = null!;

    /// <summary>From where the cards are flung, in canvas units.</summary>
    public Vector2 hand = new(0, 250);

    /// <summary>Chosen, the oldest first.</summary>
    readonly List<BuffCard> chosen = [];
    int wanted, deals;
    bool isFinished;
    Action<List<BuffData>>? onFinished;

    /// <summary>None on the wall of samples.</summary>
    static BattleDungeonController? Run => BattleDungeonController.Instance is { currentSave: not null } run ? run : null;
    protected static List<BuffData> Held => Run?.playerBuffs ?? [];

    /// <summary>How many cards the player may take.</summary>
    protected int Allowed { get; private set; }

    protected abstract List<BuffData> Draw(int count);

    protected override void OnCreated()
    {
        foreach (var card in cards) card.light.SetParent(lights);
    }

    /// <param name="onFinished">Takes the chosen cards; at once and without any, if there are no more.</param>
    public void SetUp(int totalAllowedCard, int totalCard, Action<List<BuffData>> onFinished)
    {
        (Allowed, wanted, deals, isFinished, this.onFinished) = (totalAllowedCard, totalCard, Run?.currentSave.offerDeals ?? 0, false, onFinished);
        if (!Deal(Run?.KeptOffer))
        {
            Object.Hide();
            onFinished([]);
            return;
        }
        rerollGem.SetUp(SheetDataManager.Instance.dungeonMapData.rerollCardCost, CurrencyType.gem, Place.DungeonCard, DealAgain);
        Show();
        Fling();
    }

    /// <summary>False if there is nothing to deal.</summary>
    /// <param name="kept">Cards that lay here when the run was left.</param>
    bool Deal(List<BuffData>? kept = null)
    {
        chosen.Clear();
        var drawn = kept is { Count: > 0 } ? kept : Draw(Math.Min(wanted, cards.Count));
        Run?.KeepOffer(drawn, deals);
        Allowed = Math.Min(Allowed, drawn.Count);
        for (var i = 0; i < cards.Count; i++)
            if (i < drawn.Count) cards[i].SetUp(this, drawn[i]);
            else cards[i].Object.Hide();
        return drawn.Count > 0;
    }

    void Fling()
    {
        SoundManager.Play("CardOffer.dealSFX");
        var order = 0;
        foreach (var card in cards)
            if (card.Object.Shown) card.Deal(hand - ((Rect)card.Object.Placement!).At, order++ * BetweenCards);
    }

    /// <summary>None once a card has been taken: it would go with the others.</summary>
    int DealsLeft => isFinished || chosen.Exists(static card => card.IsConfirmed) ? 0 : MostDeals - deals;

    void ShowRerolls()
    {
        var left = DealsLeft;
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
        ShowRerolls();
    }

    // New cards

    /// <summary>Some deals a day are free.</summary>
    public void RerollWithGift()
    {
        AdController.Instance.ShowRewardedAd(Gift, isGiven => { if (isGiven) DealAgain(); });
        PressFilter.MeaningChanged();   // nobody deals away what he has not seen
    }

    void DealAgain()
    {
        if (DealsLeft <= 0) return;
        deals++;
        SoundManager.Play("CardOffer.rerollSFX");
        Deal();
        Refresh();
        Fling();
    }

    public void ShowCardCollection() => PlayerBuffCardCollectionPanel.Create(static panel => panel.SetUp(Held));

    // Choosing

    /// <summary>With all choices made, the oldest that is not taken yet gives way.</summary>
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

    public void OnConfirm(BuffCard card)
    {
        ShowRerolls();
        if (isFinished || chosen.Count < Allowed || chosen.Exists(static one => !one.IsConfirmed)) return;
        isFinished = true;
        SoundManager.Play("CardOffer.finishSFX");
        chosen.ForEach(OnTaken);
        Run?.ReportCards(chosen.Select(static card => card.Buff!));
        WhenClosed(HandOver);
        CallLater(Close, UntilClosed);
    }

    protected virtual void OnTaken(BuffCard card) { }

    void HandOver() => onFinished?.Invoke([.. chosen.Select(static card => card.Buff!)]);
}
