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
    public const int NoLimit = -1;   // as a limit: the balance does not refill

    /// <summary>A changed balance: its new value, its limit or <see cref="NoLimit"/>, and the change.</summary>
    public delegate void OnUpdate(CurrencyKind currency, int value, int maxValue, int changeValue);

    public static CurrencyManager Instance { get; private set; } = null!;

    /// <summary>Raised after each change of a balance in the wallet. Honour, candy and some others are kept elsewhere.</summary>
    public static event OnUpdate? onUpdated;

    /// <summary>Raised when the countdown to the next point begins, or continues after the game was closed or paused.</summary>
    public static event Action<CurrencyKind>? onRecharge;

    /// <summary>Raised every second during a countdown, with the seconds left until the next point.</summary>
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

    /// <summary>Adds what has refilled meanwhile, when the game comes back.</summary>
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

    /// <summary>
    /// Changes a balance in the wallet and reports it. Other code calls <see cref="CurrencyKind.Add"/>, which works for all
    /// currencies.
    /// </summary>
    internal void Change(CurrencyKind kind, int changeVl, Place place, Place adLocation = Place.None, string? productId = null)
    {
        ref var balance = ref kind.Balance!(currency);
        var before = balance;
        balance = int.CreateSaturating((long)before + changeVl);
        onUpdated?.Invoke(kind, balance, LimitOf(kind), changeVl);
        refills.GetValueOrDefault(kind)?.BalanceChanged();
        if (kind.Spent != null) ResourceLog.LogChange(kind.Id, changeVl, place, before, kind.Spent(Totals), kind.Earned!(Totals), adLocation, productId);
    }

    /// <summary>Seconds until the next point of a currency that refills.</summary>
    public int SecondsLeft(CurrencyKind kind) => refills[kind].SecondsLeft;

    /// <summary>Time until a currency has refilled to an amount that the player does not have yet; null if it does not refill so far.</summary>
    public TimeSpan? TimeUntil(CurrencyKind kind, int amount) => amount <= LimitOf(kind) ? TimeSpan.FromSeconds(refills[kind].SecondsUntil(amount)) : null;

    /// <summary>The balance refills by itself up to this number; <see cref="NoLimit"/> if it does not refill.</summary>
    public int LimitOf(CurrencyKind kind) => kind.Refills?.Limit(currency) ?? NoLimit;

    // Refunds for stages that do not open

    Action? refund;   // pays back the price of the loading stage; null if no stage is loading

    /// <summary>
    /// Remembers what a stage has cost while it loads, to refund it if loading fails or the player closes the window.
    /// </summary>
    public void HoldRefund(CurrencyKind kind, int amount, Place place) => refund = () => kind.Add(amount, place);

    /// <summary>Forgets the refund, since the stage has opened.</summary>
    public void DropRefund() => refund = null;

    /// <summary>Pays back what the loading stage has cost. Does nothing if no stage is loading.</summary>
    public void Refund()
    {
        var call = refund;
        refund = null;
        call?.Invoke();
    }

    // Called by the refills

    internal static void ReportCountdown(CurrencyKind kind) => onRecharge?.Invoke(kind);
    internal void ReportSecondsLeft(CurrencyKind kind, int seconds) => onChargeTimeUpdate?.Invoke(kind, seconds);
}
