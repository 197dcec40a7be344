using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Village.Shop.Offers;

/// <summary>The two growth funds, each with a free, a paid and a VIP pack. A pack's index is fund * 3 + track.</summary>
public sealed class GrowPackGroupData : ISavePart
{
    public const int Tracks = 3;   // packs in a fund: free, paid, VIP

    const int Tiers = 11;   // rewards in a pack
    const int FirstFree = 0, SecondFree = Tracks;   // indices of the free packs of the first and the second fund

    /// <summary>Six packs, or more in a save of a later version of the game.</summary>
    public GrowPackData[]? packs;

    /// <summary>The second fund is open, since all rewards of the first fund's free pack are claimed.</summary>
    public bool IsSecondOpen => packs![SecondFree].isUnlocked;

    void ISavePart.Begin()
    {
        if (packs is not { Length: >= 2 * Tracks }) Init();
        foreach (var pack in packs!)
            if (pack.tierClaimState.Length < Tiers) Array.Resize(ref pack.tierClaimState, Tiers);
    }

    /// <summary>Creates six packs without claimed rewards, of which only the first is unlocked.</summary>
    public void Init() => packs =
    [
        new("growth_fund_1_free", true, Tiers), new("growth_fund_1", false, Tiers), new("growth_fund_1_vip", false, Tiers),
        new("growth_fund_2_free", false, Tiers), new("growth_fund_2", false, Tiers), new("growth_fund_2_vip", false, Tiers),
    ];

    /// <summary>Whether a reward of a fund can be claimed now.</summary>
    /// <param name="fund">0 or 1.</param>
    public bool HasClaimable(int fund) =>
        packs!.Skip(fund * Tracks).Take(Tracks).Any(static pack => Enumerable.Range(0, pack.Offer.data.Length).Any(pack.IsReady));

    /// <summary>
    /// Grants and returns the reward of a tier; null if it cannot be claimed. The last reward of the first free pack opens the
    /// second fund.
    /// </summary>
    public RewardPackage? Claim(GrowPackData pack, int tier)
    {
        if (!pack.IsReady(tier)) return null;
        pack.tierClaimState[tier] = true;
        if (pack == packs![FirstFree] && !pack.tierClaimState.Take(pack.Offer.data.Length).Contains(false)) packs[SecondFree].isUnlocked = true;

        var reward = pack.RewardOf(tier);
        RewardHandleController.Instance.ApplyReward([reward], Place.GrowPack);
        return reward;
    }

    /// <summary>Unlocks a pack that was bought. Grants and returns the honour that comes with it.</summary>
    public static RewardPackage Unlock(GrowPackData pack)
    {
        pack.isUnlocked = true;
        var honour = new RewardPackage(ItemData.Of(PackContents.Honour), pack.Offer.honorPoint);
        RewardHandleController.Instance.ApplyReward([honour], Place.GrowPack, productId: pack.id);
        return honour;
    }
}

/// <summary>A pack of a growth fund in the save: whether the player owns it, and which rewards are claimed.</summary>
public sealed class GrowPackData
{
    public string id = "";   // the product id
    public bool isUnlocked;   // the player has bought the pack, or it is free and its fund is open
    public bool[] tierClaimState = [];   // for each reward, whether it is claimed

    public GrowPackData() { }
    public GrowPackData(string id, bool isUnlocked, int tiers) => (this.id, this.isUnlocked, tierClaimState) = (id, isUnlocked, new bool[tiers]);

    /// <summary>The pack's entry in the tables.</summary>
    internal ShopItemScriptableObject.GrowPackData Offer => SheetDataManager.Instance.shopItemData.growPackDatas[id];

    /// <summary>The reward of a tier can be claimed now.</summary>
    public bool IsReady(int tier) =>
        isUnlocked && !tierClaimState[tier] && DataManager.Instance.userSaveData.level >= Offer.data[tier].requiredLevel;

    public RewardPackage RewardOf(int tier) => new(Offer.data[tier].reward);
}
