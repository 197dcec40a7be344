using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;

namespace Game.Village.Shop.Pass;

/// <summary>The ids of the products of both passes, what they unlock, and how much honour they bring.</summary>
static class PassProducts
{
    public const string Premium = "battle_pass_14.99";   // the premium pass alone
    public const string PremiumAndQuests = "battle_pass_24.99";   // the premium pass with all its quests unlocked
    public const string FreePassQuests = "battle_pass_free_quests";   // unlocks all quests of the free pass

    /// <summary>
    /// Unlocks all quests of the premium pass, for its owners. Costs the difference between the pass alone and
    /// <see cref="PremiumAndQuests"/>.
    /// </summary>
    public const string PremiumPassQuests = "battle_pass_quests";

    /// <summary>The honour that comes with a product; 0 for an unknown one.</summary>
    public static int HonourOf(string product) =>
        product switch { Premium => 100, PremiumAndQuests => 120, PremiumPassQuests => 20, FreePassQuests => 50, _ => 0 };

    /// <summary>
    /// Grants a product that was bought. Returns the honour that comes with it, or null for an unknown product.
    /// </summary>
    public static RewardPackage? Grant(string product)
    {
        if (HonourOf(product) == 0) return null;
        var pass = DataManager.Instance.BPSaveData[(int)(product == FreePassQuests ? BattlePassType.Free : BattlePassType.Premium)];
        if (product is Premium or PremiumAndQuests) pass.UnlockBattlePass();
        if (product != Premium) pass.UnlockAllQuest();

        var honour = new RewardPackage(ItemData.Of(PackContents.Honour), HonourOf(product));
        RewardHandleController.Instance.ApplyReward([honour], Place.BattlePass, productId: product);
        return honour;
    }
}
