using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;

namespace Game.Village.Shop.Pass;

/// <summary>What can be bought for the passes, and what it brings.</summary>
static class PassGoods
{
    public const string Premium = "battle_pass_14.99", PremiumAndQuests = "battle_pass_24.99", FreeQuests = "battle_pass_free_quests";

    /// <summary>For owners of the premium pass: what they would have paid more.</summary>
    public const string PremiumQuests = "battle_pass_quests";

    public static int HonourOf(string product) => product switch { Premium => 100, PremiumAndQuests => 120, PremiumQuests => 20, FreeQuests => 50, _ => 0 };

    /// <summary>Grants something that was paid; answers the honour that comes with it, or null for what is none of these.</summary>
    public static RewardPackage? Give(string product)
    {
        if (HonourOf(product) == 0) return null;
        var pass = DataManager.Instance.BPSaveData[(int)(product == FreeQuests ? BattlePassType.Free : BattlePassType.Premium)];
        if (product is Premium or PremiumAndQuests) pass.UnlockBattlePass();
        if (product != Premium) pass.UnlockAllQuest();

        var honour = new RewardPackage(ItemData.Of(PackGoods.Honour), HonourOf(product));
        RewardHandleController.Instance.ApplyReward([honour], Place.BattlePass, productId: product);
        return honour;
    }
}
