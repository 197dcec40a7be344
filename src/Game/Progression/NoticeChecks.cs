/*
 * Decides whether a red dot should show, by testing the live save against the tables. NoticeIcon
 * hands its flags to Any, which drops those behind a locked clan or shop and then runs the
 * matching conditions, first from the table here and then from FeatureBook.Notices. The first
 * condition that holds ends the search. Nothing is cached, so the save and the tables must be
 * loaded before a call; NoticeIcon.Check tests isInit for that reason.
 */
using Engine.Storage;
using Game.Data;
using Game.Data.Saves;
using Game.Registry;
using Game.Shell;
using Game.Shell.Features;
using Game.Shop;
using static Game.Progression.NoticeIcon;

namespace Game.Progression;

/// <summary>What each red dot stands for, read from the live save.</summary>
public static class NoticeChecks
{
    const NoticeType OfClan = NoticeType.DiduzaDailyQuest | NoticeType.DiduzaChallengeQuest | NoticeType.DiduzaTrialQuest | NoticeType.Salary;
    const NoticeType OfShop = NoticeType.Shop | NoticeType.FreeReroll;
    const int PassFree = 0, PassPremium = 1, Tracks = 3, WheelTicketType = 9;

    /// <summary>
    /// Each condition is a delegate, so it reads the save when asked and not when this table is
    /// built. The one for PointSkillRovo indexes the second hunter, which relies on the list of two
    /// that MakeMissingParts ensures.
    /// </summary>
    static readonly (NoticeType Type, Func<bool> Holds)[] checks =
    [
        (NoticeType.DiduzaDailyQuest, static () => CanClaim(Clan.dailyQuests)),
        (NoticeType.DiduzaChallengeQuest, static () => CanClaim(Clan.challengeQuests)),
        (NoticeType.DiduzaTrialQuest, static () => Clan.trialQuest is { id: not DiduzaQuest.None } trial ? trial.CanClaim : User.CanRankUp()),
        (NoticeType.BattlePassFree, static () => CanClaim(PassFree)),
        (NoticeType.BattlePassPremium, static () => CanClaim(PassPremium)),
        (NoticeType.Shop, static () => Progress.adClaimGemShopCount < Info.totalAdClaimGemShop),
        (NoticeType.Salary, static () => Clan.IsSalaryAvailable()),
        (NoticeType.PointSkill, static () => Save.cis.listCharacter.Exists(static hunter => hunter?.remainPoint > 0)),
        (NoticeType.DailyGift, IsDailyGiftWaiting),
        (NoticeType.ConQuest, static () => Preferences.GetInt("FirstConquest") == 0 || CanClaim(Save.achievementSaveData.conquests)),
        (NoticeType.PointSkillRovo, static () => Save.cis.listCharacter[1].remainPoint > 0),
        (NoticeType.ForestWatch, static () => Save.offlineRewardControl.CanSelect() || Save.offlineRewardControl.timeClaim <= TimeManager.GetCurrentTime()),
        (NoticeType.NormalWishing, static () => Progress.adClaimNormalGachaCount < Info.totalAdClaimNormalGacha),
        (NoticeType.PremiumWishing, static () => Progress.adClaimPremiumGachaCount < Info.totalAdClaimPremiumGacha),
        (NoticeType.LuckyWheel, CanSpin),
        (NoticeType.FreeReroll, static () => Progress.claimFreeRerollStone == 0),
        (NoticeType.GemPack1, static () => CanClaimFund(0, "growth_fund_1_free")),
        (NoticeType.GemPack2, static () => CanClaimFund(1, "growth_fund_2_free")),
    ];

    static DataManager Save => DataManager.Instance;
    static UserData User => Save.userSaveData;
    static UserProgressSaveData Progress => Save.userProgressSaveData;
    static DiduzaClanSaveData Clan => Save.diduzaClanSaveData;
    static GameInfo Info => SheetDataManager.Instance.gameInfo;

    /// <summary>At least one of those things waits, behind a door that is open.</summary>
    public static bool Any(NoticeType types)
    {
        // Clears only the locked feature's bits, so a dot that watches several things keeps the
        // rest: Shop | Salary is 192, and with the shop locked 128 remains, which is Salary.
        if (!User.isFunctionUnlocked[(int)FunctionType.DiduzaClan]) types &= ~OfClan;
        if (!User.isFunctionUnlocked[(int)FunctionType.Shop]) types &= ~OfShop;
        return Holds(types, checks) || Holds(types, FeatureBook.Notices);
    }

    static bool Holds(NoticeType types, IEnumerable<(NoticeType Type, Func<bool> Holds)> checks)
    {
        foreach (var (type, holds) in checks)
            if ((types & type) != 0 && holds()) return true;
        return false;
    }

    public static bool IsDailyGiftWaiting() =>
        Save.dailyGiftSaveData is var gifts && gifts.dailyStates[gifts.GetCurrentDay()].state == DailyGiftState.Available;

    /// <summary>
    /// A missing list gives null, and null &gt; 0 is false, so no dot shows.
    /// </summary>
    static bool CanClaim(DiduzaQuestSaveData? quests) => quests?.CountPay() > 0;

    /// <summary>
    /// The index follows the order of BPSaveData, free pass first. The comparison with true turns a
    /// pass without quests into false.
    /// </summary>
    static bool CanClaim(int pass) =>
        Save.BPSaveData[pass].quests?.questSaveData.Exists(static quest => quest is { isFinished: true, isClaimed: false }) == true;

    /// <summary>A ticket, or the free spin of every few game days.</summary>
    static bool CanSpin()
    {
        if (Save.playerInventory.FindItem(WheelTicketType, 0, 0, (int)CurrencyItemType.Ticket) is { amount: > 0 }) return true;
        var last = GameDay.FromTicks(User.timeGetSpinByTick);
        // A last spin dated in year 1 counts as none, so the free spin is ready at once.
        if (last.Year <= 1) return true;
        // Counts from the start of the game day of the last spin, not from its hour: with dayClaim
        // 2, a spin late on day 1 is free again when day 3 starts. The dot may show up to five
        // seconds early.
        var next = GameDay.StartOf(last).AddDays(SheetDataManager.Instance.luckyWheelDataSO.dayClaim);
        return next <= TimeManager.GetCurrentTime().AddSeconds(5);
    }

    static bool CanClaimFund(int fund, string product)
    {
        if (Save.growPackSaveData.packs is not { } packs || !SheetDataManager.Instance.shopItemData.growPackDatas.TryGetValue(product, out var offer)) return false;
        // Packs lie in one flat array, three to a fund: fund 0 has places 0 to 2, fund 1 has 3 to
        // 5. An array that is too short yields fewer packs, or none and thus false.
        return packs.Skip(fund * Tracks).Take(Tracks).Any(pack => pack.isUnlocked && IsTierOpen(pack, offer));
    }

    static bool IsTierOpen(Shop.GrowPackData pack, ShopItemScriptableObject.GrowPackData offer)
    {
        // The shorter length bounds the loop, because the saved claims and the table's tiers can
        // differ in number.
        for (var i = 0; i < Math.Min(pack.tierClaimState.Length, offer.data.Length); i++)
            if (!pack.tierClaimState[i] && User.level >= offer.data[i].requiredLevel) return true;
        return false;
    }
}
