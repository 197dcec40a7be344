/*
 * Answers how many reasons a red dot has to show, for whatever set of notice flags the caller asks
 * about. Count first drops the flags of locked features, then runs the matching conditions in the
 * table, and last adds the numbers reported by FeatureBook.Notices. Nothing is cached, so each
 * call reflects the save as it is at that moment.
 */
using Engine.Storage;
using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell;
using Game.Shell.Features;
using Game.Village.Shop;
using static Game.Village.Progression.NoticeIcon;

namespace Game.Village.Progression;

/// <summary>What each red dot stands for, read from the live save.</summary>
public static class NoticeChecks
{
    const NoticeType OfClan = NoticeType.DiduzaDailyQuest | NoticeType.DiduzaChallengeQuest | NoticeType.DiduzaTrialQuest | NoticeType.Salary;
    const NoticeType OfShop = NoticeType.Shop | NoticeType.FreeReroll;

    /// <summary>
    /// Pairs a flag with its condition. A condition runs only when Count is asked for its flag, and
    /// adds at most one however many things wait behind it. A rank trial that is null or has no
    /// task falls back to whether the player can rank up.
    /// </summary>
    static readonly (NoticeType Type, Func<bool> Holds)[] checks =
    [
        (NoticeType.DiduzaDailyQuest, static () => CanClaim(Clan.dailyQuests)),
        (NoticeType.DiduzaChallengeQuest, static () => CanClaim(Clan.challengeQuests)),
        (NoticeType.DiduzaTrialQuest, static () => Clan.trialQuest is { id: not DiduzaQuest.None } trial ? trial.CanClaim : User.CanRankUp()),
        (NoticeType.Shop, static () => Progress.adClaimGemShopCount < Info.totalAdClaimGemShop),
        (NoticeType.Salary, static () => Clan.IsSalaryAvailable()),
        (NoticeType.PointSkill, static () => Save.cis.listCharacter.Exists(static hunter => hunter?.remainPoint > 0)),
        (NoticeType.ConQuest, static () => Preferences.GetInt("FirstConquest") == 0 || CanClaim(Save.achievementSaveData.conquests)),
        (NoticeType.PointSkillRovo, static () => Save.cis.listCharacter[1].remainPoint > 0),
        (NoticeType.NormalWishing, static () => Progress.adClaimNormalGachaCount < Info.totalAdClaimNormalGacha),
        (NoticeType.PremiumWishing, static () => Progress.adClaimPremiumGachaCount < Info.totalAdClaimPremiumGacha),
        (NoticeType.FreeReroll, static () => Progress.claimFreeRerollStone == 0),
    ];

    /// <summary>
    /// These are properties, not fields, so that a check never keeps hold of an earlier DataManager
    /// or save part.
    /// </summary>
    static DataManager Save => DataManager.Instance;
    static UserData User => Save.userSaveData;
    static UserProgressSaveData Progress => Save.userProgressSaveData;
    static DiduzaClanSaveData Clan => Save.diduzaClanSaveData;
    static GameInfo Info => SheetDataManager.Instance.gameInfo;

    /// <summary>How many of those things wait behind a door that is open.</summary>
    public static int Count(NoticeType types)
    {
        // Clearing bits keeps the other flags: with the clan locked, DiduzaDailyQuest | Shop
        // becomes Shop alone. It must precede both loops, since both test the reduced set.
        if (!User.isFunctionUnlocked[(int)FunctionType.DiduzaClan]) types &= ~OfClan;
        if (!User.isFunctionUnlocked[(int)FunctionType.Shop]) types &= ~OfShop;
        var count = 0;
        foreach (var (type, holds) in checks)
            if ((types & type) != 0 && holds()) count++;
        // Unlike the table, an entry here adds its whole number: two true checks and a waits() of
        // 3 give 5.
        foreach (var (type, waits) in FeatureBook.Notices)
            if ((types & type) != 0) count += waits();
        return count;
    }

    /// <summary>
    /// A null list gives null &gt; 0, which is false, so missing quests raise no notice.
    /// </summary>
    static bool CanClaim(DiduzaQuestSaveData? quests) => quests?.CountPay() > 0;
}
