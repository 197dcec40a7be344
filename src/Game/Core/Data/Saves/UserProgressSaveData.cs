using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Data.Saves;

/// <summary>
/// Counters for daily limits, earned and spent currencies, kills and purchases; the status of messages; a summary.
/// </summary>
public sealed class UserProgressSaveData : ISavePart
{
    public const int DaysBetweenPremiumWishes = 3;   // from one renewal of the free legend wishes to the next

    // How often limited features were used. The features count it themselves

    public int dailyGiftReclaimAd;   // missed daily gifts taken today
    public int autoCountOfDay;   // raids and auto-plays today
    public int firstPurchaseAdCount;   // stamps collected for the first offer
    public int adClaimGemShopCount;   // free packs of the shop's daily offer taken today
    public int claimFreeRerollStone;   // free reforging stones taken this week
    public int adClaimNormalGachaCount;   // free wishes taken since they were last renewed
    public int adClaimPremiumGachaCount;   // free legend wishes taken since they were last renewed

    // A summary of the player's progress

    public int currentChapter, currentEpisode, currentStage;   // the furthest open level of the campaign when the save was loaded
    public float revenue;   // old
    public int totalCoinSpend, totalCoinAchieve, totalGemSpend, totalGemAchieve, totalEnergySpend, totalEnergyAchieve;
    public int currentLevel;   // the account level when the save was loaded
    public int currentRank;   // the hunter rank when the save was loaded
    public int totalIapCount, totalAdCount;   // old
    public int totalOnlineTime;   // seconds that the game had run when the save was loaded
    public int totalGachaNormalSpend, totalGachaLegendarySpend;   // wishes and legend wishes spent
    public int totalGachaNormalEarn, totalGachaLegendaryEarn;   // wishes and legend wishes earned
    public string? playerId;   // old

    /// <summary>
    /// Numbers of defeated enemies: "EnemyGoblin_True" counts the giant ones of a kind, "EnemyGoblin_False" the others.
    /// </summary>
    public Dictionary<string, int> monsterSlayCount = [];

    /// <summary>How often each product was bought.</summary>
    public Dictionary<string, int> purchaseTime = [];

    /// <summary>The <see cref="InboxStatus"/> by message id.</summary>
    public Dictionary<string, int> inboxStatus = [];

    /// <summary>How often each gift of the day was taken today.</summary>
    public Dictionary<string, int> giftsTaken = [];

    /// <summary>Starts counting currencies, updates the summary, and renews the free legend wishes if they are due.</summary>
    void ISavePart.Begin()
    {
        Init();
        ApplyData();
        RenewPremiumWishesIfDue(TimeManager.GetCurrentTime());
    }

    void ISavePart.End() => Clear();

    /// <summary>Resets the counters of the day, and on Mondays those of the week. Renews the free wishes.</summary>
    void ISavePart.BeginDay(DateTime now)
    {
        dailyGiftReclaimAd = autoCountOfDay = adClaimGemShopCount = adClaimNormalGachaCount = 0;
        giftsTaken.Clear();
        if (DataManager.Instance.userSaveData.IsNewWeek(now)) claimFreeRerollStone = 0;
        DataManager.Instance.userSaveData.SetTimeClaimNormalGacha();
        RenewPremiumWishesIfDue(now);
    }

    /// <summary>Renews the free legend wishes every third game day.</summary>
    void RenewPremiumWishesIfDue(DateTime now)
    {
        var user = DataManager.Instance.userSaveData;
        if (user.timeGetPremiumGachaByTicks >= GameDay.Current(now).AddDays(1 - DaysBetweenPremiumWishes).Ticks) return;
        adClaimPremiumGachaCount = 0;
        user.SetTimeClaimPremiumGacha();
    }

    /// <summary>Starts counting what the wallet earns and spends.</summary>
    public void Init()
    {
        Clear();
        CurrencyManager.onUpdated += Count;
    }

    /// <summary>Stops counting, for a save that is no longer in use.</summary>
    public void Clear() => CurrencyManager.onUpdated -= Count;

    /// <summary>Adds a change of the wallet to the total that was earned or spent.</summary>
    void Count(CurrencyKind currency, int value, int max, int change)
    {
        if ((change > 0 ? currency.Earned : currency.Spent) is not { } sum) return;
        ref var total = ref sum(this);
        total = int.CreateSaturating(total + Math.Abs((long)change));
    }

    public void SetInboxStatus(string id, InboxStatus status) => inboxStatus[id] = (int)status;
    public InboxStatus GetInboxStatus(string id) => (InboxStatus)inboxStatus.GetValueOrDefault(id);

    /// <summary>Counts a purchase of a product. It charges and grants nothing.</summary>
    public void Purchase(string key) => purchaseTime[key] = GetPurchaseTime(key) + 1;

    /// <summary>How often a product was bought.</summary>
    public int GetPurchaseTime(string key) => purchaseTime.GetValueOrDefault(key);

    /// <summary>
    /// Copies account level, hunter rank and play time into the summary. The campaign sets its current level itself.
    /// </summary>
    public void ApplyData()
    {
        var data = DataManager.Instance;
        (currentLevel, currentRank) = (data.userSaveData.level, data.userSaveData.rankInfo);
        totalOnlineTime = (int)data.userSaveData.timePlay;
    }
}

/// <summary>What the player has done with a message: nothing, read it, or claimed its rewards.</summary>
public enum InboxStatus { None, Read, Claimed }
