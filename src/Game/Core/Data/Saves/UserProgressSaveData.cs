using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Data.Saves;

/// <summary>Counters: of the day, of what was earned and spent, of kills, messages and purchases, and a summary.</summary>
public sealed class UserProgressSaveData : ISavePart
{
    public const int DaysBetweenPremiumWishes = 3;

    // Uses that advertisements or the day limit; the features named count them
    public int dailyGiftReclaimAd, autoCountOfDay, firstPurchaseAdCount, adClaimGemShopCount, claimFreeRerollStone;
    public int adClaimNormalGachaCount, adClaimPremiumGachaCount;

    public int currentChapter, currentEpisode, currentStage;
    public float revenue;
    public int totalCoinSpend, totalCoinAchieve, totalGemSpend, totalGemAchieve, totalEnergySpend, totalEnergyAchieve;
    public int currentLevel, currentRank;
    public int totalIapCount, totalAdCount;
    public int totalOnlineTime;
    public int totalGachaNormalSpend, totalGachaLegendarySpend, totalGachaNormalEarn, totalGachaLegendaryEarn;
    public string? playerId;

    /// <summary>By the name of their kind, "_" and whether it was a giant.</summary>
    public Dictionary<string, int> monsterSlayCount = [];

    public Dictionary<string, int> purchaseTime = [];

    /// <summary>By message id; the values are of <see cref="InboxStatus"/>.</summary>
    public Dictionary<string, int> inboxStatus = [];

    /// <summary>How often each gift of the day was taken today.</summary>
    public Dictionary<string, int> giftsTaken = [];

    void ISavePart.Begin()
    {
        Init();
        ApplyData();
        CheckPremiumWishes(TimeManager.GetCurrentTime());
    }

    void ISavePart.End() => Clear();

    void ISavePart.BeginDay(DateTime now)
    {
        dailyGiftReclaimAd = autoCountOfDay = adClaimGemShopCount = adClaimNormalGachaCount = 0;
        giftsTaken.Clear();
        if (DataManager.Instance.userSaveData.BeginsWeek(now)) claimFreeRerollStone = 0;
        DataManager.Instance.userSaveData.SetTimeClaimNormalGacha();
        CheckPremiumWishes(now);
    }

    /// <summary>Free legend wishes come back every third game day.</summary>
    void CheckPremiumWishes(DateTime now)
    {
        var user = DataManager.Instance.userSaveData;
        if (user.timeGetPremiumGachaByTicks >= GameDay.Present(now).AddDays(1 - DaysBetweenPremiumWishes).Ticks) return;
        adClaimPremiumGachaCount = 0;
        user.SetTimeClaimPremiumGacha();
    }

    /// <summary>Starts listening to the wallet.</summary>
    public void Init()
    {
        Clear();
        CurrencyManager.onUpdated += Count;
    }

    /// <summary>Stops listening: for a record that is no longer the live one.</summary>
    public void Clear() => CurrencyManager.onUpdated -= Count;

    void Count(CurrencyKind currency, int value, int max, int change)
    {
        if ((change > 0 ? currency.Earned : currency.Spent) is not { } sum) return;
        ref var total = ref sum(this);
        total = (int)Math.Min(int.MaxValue, total + Math.Abs((long)change));
    }

    public void SetInboxStatus(string id, InboxStatus status) => inboxStatus[id] = (int)status;
    public InboxStatus GetInboxStatus(string id) => (InboxStatus)inboxStatus.GetValueOrDefault(id);

    public void Purchase(string key) => purchaseTime[key] = GetPurchaseTime(key) + 1;
    public int GetPurchaseTime(string key) => purchaseTime.GetValueOrDefault(key);

    /// <summary>Refreshes the summary; the campaign adds where the player stands in it.</summary>
    public void ApplyData()
    {
        var data = DataManager.Instance;
        (currentLevel, currentRank) = (data.userSaveData.level, data.userSaveData.rankInfo);
        totalOnlineTime = (int)data.userSaveData.timePlay;
    }
}

public enum InboxStatus { None, Read, Claimed }
