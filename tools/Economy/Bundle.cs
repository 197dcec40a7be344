using Game.Core.Data;

namespace Economy;

/// <summary>Amounts by item id. They are averages and so can have fractions.</summary>
sealed class Bundle : Dictionary<string, double>
{
    // Ids of items. Gold is a material of the smith, stones are for enhancing, wishes draw scrolls.
    public const string Coins = "100", Gems = "101", Energy = "102", Honour = "103", Experience = "104";
    public const string Wood = "04000000", Steel = "04000001", Gold = "04000002", Diamonds = "04000003";
    public const string Stones = "05000000", ReforgingStones = "05000001", Wishes = "05000003", LegendWishes = "05000004";

    public Bundle() { }

    public Bundle(IEnumerable<RewardInfo> rewards)
    {
        foreach (var reward in rewards) this[reward.id] += reward.amount;
    }

    /// <summary>0 for items that are not in the bundle.</summary>
    public new double this[string id]
    {
        get => TryGetValue(id, out var amount) ? amount : 0;
        set => base[id] = value;
    }
}
