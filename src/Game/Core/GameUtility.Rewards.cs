using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core;

// Bonuses on battle rewards. Screens that show a reward and code that grants it both use these, so that the amounts agree.
partial class GameUtility
{
    /// <summary>Extra experience in percent that the player's hunter rank gives.</summary>
    public static int ExperienceBonus => SheetDataManager.Instance.gameInfo.bonusEXPRates.ElementAtOrDefault(DataManager.Instance.userSaveData.GetRank());

    /// <summary>The rewards with the player's bonuses on coins and experience. Leaves out those whose amount is then 0.</summary>
    public static List<RewardInfo> ApplyBonusOnReward(List<RewardInfo> rewards) =>
        [.. rewards.Select(static reward => new RewardInfo(reward.id, ApplyBonusOnReward(reward))).Where(static reward => reward.amount > 0)];

    /// <summary>The reward's amount with the player's bonus, if it is coins or experience.</summary>
    public static int ApplyBonusOnReward(RewardInfo reward) => WithBonus(reward.id, reward.amount);

    /// <summary>A new reward with the player's bonus, if it is coins or experience. Its amount can be 0.</summary>
    public static RewardPackage ApplyBonusOnReward(RewardPackage line) => new(line.item, WithBonus(line.item.id, line.amount), line.onClick);

    /// <summary>Coins are rounded down, experience up. At the highest account level, experience becomes 0.</summary>
    static int WithBonus(string id, int amount)
    {
        var kind = CurrencyKind.ByRewardId(id) ?? CurrencyKind.ById(id);
        if (kind == CurrencyKind.Coin && Subscriptions.IsActive(Subscriptions.Weekly))
            return (int)(amount * (100L + SheetDataManager.Instance.Table<CardEffects>().WeeklyCoins) / 100);
        return kind != CurrencyKind.Experience ? amount
            : DataManager.Instance.userSaveData.level >= UserData.HighestLevel ? 0
            : (int)(amount * (ExperienceBonus + 100) / 100f + 0.99f);
    }
}
