using Engine.Objects;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Core.Data.Wallet;

/// <summary>
/// Every change of a balance goes through here, with the place that causes it. Nothing is refused: whether a price can
/// be paid is the business of <see cref="PurchaseHandler"/>. Energy and tower tickets refill over time.
/// </summary>
public sealed class CurrencyManager : Component
{
    const int NoLimit = -1;

    public delegate void OnUpdate(int value, int maxValue, int changeValue);

    public static CurrencyManager Instance { get; private set; } = null!;

    public static event OnUpdate? onEnergyUpdated, onCoinUpdated, onGemUpdated, onNormalWishUpdated, onLegendaryWishUpdated, onTicketUpdated;

    /// <summary>A countdown to the next point has begun.</summary>
    public static event Action? onEnergyRecharge, onTicketRecharge;

    /// <summary>The seconds left until the next point, once a second.</summary>
    public event Action<int>? onChargeTimeUpdate, onTicketChargeTimeUpdate;

    readonly EnergyRefill energy;
    readonly TicketRefill tickets;

    public CurrencyManager() => (energy, tickets) = (new EnergyRefill(this), new TicketRefill(this));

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

    /// <summary>After loading and whenever the game comes back: credits what has refilled meanwhile.</summary>
    public void Init()
    {
        if (DataManager.Instance == null || !DataManager.Instance.isInit) return;
        energy.CatchUp();
        tickets.CatchUp();
    }

    public void RechargeEnergy() => energy.Start();
    public void RechargeTicket() => tickets.Start();
    public void ClearInvoke() => CancelAllCalls();

    // The six balances. adLocation names the place whose advertisement doubled the amount, productId what was bought in the store.

    public void ChangeEnergyValue(int changeVl, Place place, Place adLocation = Place.None, string? productId = null)
    {
        var before = Add(ref currency.energy, changeVl);
        onEnergyUpdated?.Invoke(currency.energy, currency.limitEnergy, changeVl);
        energy.BalanceChanged();
        Report(Balances.Energy, changeVl, before, Totals.totalEnergySpend, Totals.totalEnergyAchieve, place, adLocation, productId);
    }

    public void ChangeCoinValue(int changeVl, Place place, Place adLocation = Place.None, string? productId = null)
    {
        var before = Add(ref currency.coin, changeVl);
        onCoinUpdated?.Invoke(currency.coin, NoLimit, changeVl);
        Report(Balances.Coin, changeVl, before, Totals.totalCoinSpend, Totals.totalCoinAchieve, place, adLocation, productId);
    }

    public void ChangeGemValue(int changeVl, Place place, Place adLocation = Place.None, string? productId = null)
    {
        var before = Add(ref currency.gem, changeVl);
        onGemUpdated?.Invoke(currency.gem, NoLimit, changeVl);
        Report(Balances.Gem, changeVl, before, Totals.totalGemSpend, Totals.totalGemAchieve, place, adLocation, productId);
    }

    public void ChangeNormalGacha(int changeVl, Place place, Place adLocation = Place.None, string? productId = null)
    {
        var before = Add(ref currency.normalWish, changeVl);
        onNormalWishUpdated?.Invoke(currency.normalWish, NoLimit, changeVl);
        Report(Balances.NormalWish, changeVl, before, Totals.totalGachaNormalSpend, Totals.totalGachaNormalEarn, place, adLocation, productId);
    }

    public void ChangePremiumGacha(int changeVl, Place place, Place adLocation = Place.None, string? productId = null)
    {
        var before = Add(ref currency.legendWish, changeVl);
        onLegendaryWishUpdated?.Invoke(currency.legendWish, NoLimit, changeVl);
        Report(Balances.LegendWish, changeVl, before, Totals.totalGachaLegendarySpend, Totals.totalGachaLegendaryEarn, place, adLocation, productId);
    }

    public void ChangeTicketValue(int changeVl, Place place, Place adLocation = Place.None, string? productId = null)
    {
        Add(ref currency.towerTicket, changeVl);
        onTicketUpdated?.Invoke(currency.towerTicket, currency.limitTowerTicket, changeVl);
        tickets.BalanceChanged();
    }

    /// <summary>Answers the balance before. One that is full stays full instead of running over into debt.</summary>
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

    sealed class EnergyRefill(CurrencyManager wallet) : Refill(wallet)
    {
        protected override ref int Balance => ref wallet.currency.energy;
        protected override ref long Since => ref wallet.currency.rechargeDate;
        protected override ref bool IsRunning => ref wallet.currency.isRecharging;
        protected override int Limit => wallet.currency.limitEnergy;
        protected override int SecondsPerPoint => SheetDataManager.Instance.gameInfo.energyRecoverTime;
        protected override void Credit(int points) => wallet.ChangeEnergyValue(points, Place.Recharge);
        protected override void Started() => onEnergyRecharge?.Invoke();
        protected override void SecondsLeft(int seconds) => wallet.onChargeTimeUpdate?.Invoke(seconds);
    }

    sealed class TicketRefill(CurrencyManager wallet) : Refill(wallet)
    {
        protected override ref int Balance => ref wallet.currency.towerTicket;
        protected override ref long Since => ref wallet.currency.ticketRechargeDate;
        protected override ref bool IsRunning => ref wallet.currency.isTicketRecharging;
        protected override int Limit => wallet.currency.limitTowerTicket;
        protected override int SecondsPerPoint => SheetDataManager.Instance.gameInfo.ticketRecoverTime;
        protected override void Credit(int points) => wallet.ChangeTicketValue(points, Place.Recharge);
        protected override void Started() => onTicketRecharge?.Invoke();
        protected override void SecondsLeft(int seconds) => wallet.onTicketChargeTimeUpdate?.Invoke(seconds);
    }
}
