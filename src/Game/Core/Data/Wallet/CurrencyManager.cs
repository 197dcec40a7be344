using Engine.Objects;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Core.Data.Wallet;

/// <summary>
/// Changes the balances in the wallet and reports each change. It does not check whether a price can be paid:
/// <see cref="PurchaseHandler"/> does. Energy and tower tickets refill over time.
/// </summary>
public sealed class CurrencyManager : Component
{
    public const int NoLimit = -1;

    public delegate void OnUpdate(CurrencyKind currency, int value, int maxValue, int changeValue);

    public static CurrencyManager Instance { get; private set; } = null!;

    public static event OnUpdate? onUpdated;

    /// <summary>Raised when the countdown to the next point begins.</summary>
    public static event Action<CurrencyKind>? onRecharge;

    /// <summary>Raised every second with the seconds left until the next point.</summary>
    public event Action<CurrencyKind, int>? onChargeTimeUpdate;

    readonly Dictionary<CurrencyKind, Refill> refills;

    public CurrencyManager() =>
        refills = CurrencyKind.All.Where(static kind => kind.Refills != null).ToDictionary(static kind => kind, kind => new Refill(this, kind));

    public Currency currency => DataManager.Instance.currency;

    static UserProgressSaveData Totals => DataManager.Instance.userProgressSaveData;

    protected override void OnCreated()
    {
        if (Instance != null) return;
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
    }

    protected override void OnPaused(bool paused)
    {
        if (!paused) Init();
    }

    /// <summary>Adds what has refilled while the game was closed or paused.</summary>
    public void Init()
    {
        if (DataManager.Instance == null || !DataManager.Instance.isInit) return;
        foreach (var refill in refills.Values) refill.CatchUp();
    }

    /// <summary>Only for currencies in the wallet. Other code calls <see cref="CurrencyKind.Add"/>, which works for all.</summary>
    internal void Change(CurrencyKind kind, int changeVl, Place place, Place adLocation = Place.None, string? productId = null)
    {
        var before = Add(ref kind.Balance!(currency), changeVl);
        onUpdated?.Invoke(kind, kind.Balance(currency), LimitOf(kind), changeVl);
        refills.GetValueOrDefault(kind)?.BalanceChanged();
        if (kind.Spent != null) Report(kind.Id, changeVl, before, kind.Spent(Totals), kind.Earned!(Totals), place, adLocation, productId);
    }

    /// <summary>Seconds until the next point of a currency that refills.</summary>
    public int SecondsLeft(CurrencyKind kind) => refills[kind].SecondsLeft;

    public int LimitOf(CurrencyKind kind) => kind.Refills?.Limit(currency) ?? NoLimit;

    /// <summary>Changes a balance, without overflow, and returns the previous one.</summary>
    static int Add(ref int balance, int change)
    {
        var before = balance;
        balance = (int)Math.Clamp((long)balance + change, int.MinValue, int.MaxValue);
        return before;
    }

    static void Report(string id, int change, int before, int totalSpent, int totalEarned, Place place, Place adLocation, string? productId)
    {
        var log = ResourceLog.Current;
        if (change < 0) log.LogItemSpend(id, -change, place, before, totalSpent);
        else if (change > 0 && productId != null) log.LogBuyResource(productId, id, change, place);
        else if (change > 0) log.LogItemEarn(id, change, place, before, totalEarned, adLocation);
    }

    // Refunds for stages that do not open

    Action? refund;

    /// <summary>Remembers what a stage has cost while it loads, to refund it if loading fails or the player closes the window.</summary>
    public void HoldRefund(CurrencyKind kind, int amount, Place place) => refund = () => kind.Add(amount, place);

    /// <summary>Forgets the refund, since the stage has opened.</summary>
    public void DropRefund() => refund = null;

    public void Refund()
    {
        var call = refund;
        refund = null;
        call?.Invoke();
    }

    // Called by the refills

    internal static void RaiseRecharge(CurrencyKind kind) => onRecharge?.Invoke(kind);
    internal void RaiseChargeTime(CurrencyKind kind, int seconds) => onChargeTimeUpdate?.Invoke(kind, seconds);
}
