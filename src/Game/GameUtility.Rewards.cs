using Game.Data;
using Game.Data.Saves;
using Game.Registry;

namespace Game;

// What raises rewards.
partial class GameUtility
{
    const float WeeklyCoins = 1.1f;

    /// <summary>The weekly subscription runs and raises battles' coins. The shop keeps it right.</summary>
    public static bool isWeekEffect;

    /// <summary>How much more coins battles give, as a factor.</summary>
    public static float CoinBonus => isWeekEffect ? WeeklyCoins : 1;

    /// <summary>How much more experience the player's hunter rank gives, in percent.</summary>
    public static int ExperienceBonus => SheetDataManager.Instance.gameInfo.bonusEXPRates[DataManager.Instance.userSaveData.GetRank()];

    public static List<RewardInfo> ApplyBonusOnReward(List<RewardInfo> rewards) =>
        [.. rewards.Select(static reward => new RewardInfo(reward.id, ApplyBonusOnReward(reward)))];

    /// <summary>Coins are rounded down, experience up.</summary>
    public static int ApplyBonusOnReward(RewardInfo reward) => reward.id switch
    {
        "100" => (int)(reward.amount * CoinBonus),
        "104" => (int)(reward.amount * (ExperienceBonus + 100) / 100f + 0.99f),
        _ => reward.amount,
    };
}
