using Engine;
using Game.Core.Data.Items;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Data.Rewards;

/// <summary>Grants rewards: coins, experience, items. Each grant names the <see cref="Place"/> that it comes from.</summary>
public sealed class RewardHandleController
{
    /// <param name="adLocation">Where the player has watched an advertisement for the reward; None without one.</param>
    public delegate void OnRewardClaimed(RewardPackage rewardPackage, Place place, Place adLocation);

    const int RandomScrollRank = (int)EquipRank.Epic;   // of the scrolls that surprises become

    public static RewardHandleController Instance { get; } = new();

    /// <summary>
    /// Raised after each reward that <see cref="ApplyReward(RewardPackage, Place, Place, string)"/> has granted.
    /// </summary>
    public static event OnRewardClaimed? onRewardClaimed;

    /// <summary>Grants all rewards in order, then saves.</summary>
    public void ApplyReward(List<RewardPackage> rewardPackages, Place place, Place adLocation = Place.None, string? productId = null)
    {
        foreach (var reward in rewardPackages) ApplyReward(reward, place, adLocation, productId);
        DataManager.Instance.fullSavePackage.SaveSoon();
    }

    /// <summary>Grants one reward. Does not write the file: the next write includes the reward.</summary>
    public void ApplyReward(RewardPackage rewardPackage, Place place, Place adLocation = Place.None, string? productId = null)
    {
        ClaimReward(rewardPackage, place, adLocation, productId);
        onRewardClaimed?.Invoke(rewardPackage, place, adLocation);
        DataManager.Instance.fullSavePackage.Save();
    }

    /// <summary>
    /// Grants a reward without raising <see cref="onRewardClaimed"/> or saving. Equipment is granted once, whatever the
    /// amount. Currencies need their short ids "100" to "108": their ids from 09000000 on are for screens and prices, and
    /// grant nothing.
    /// </summary>
    public void ClaimReward(RewardPackage rewardPackage, Place place, Place adLocation, string? productId)
    {
        var (item, amount) = (rewardPackage.item, rewardPackage.amount);
        Log.Info($"APPLY REWARD {rewardPackage} id:{item.id} amount:{amount} {productId}");

        if (CurrencyKind.ByRewardId(item.id) is { } currency) currency.Add(amount, place, adLocation, productId);
        else ClaimItem(item, amount, place, adLocation, productId);
    }

    /// <summary>Adds an item to the inventory. A surprise becomes an epic scroll for a weapon or for armour.</summary>
    static void ClaimItem(ItemData item, int amount, Place place, Place adLocation, string? productId)
    {
        var inventory = DataManager.Instance.playerInventory;
        var (set, rank, kind) = (item.GetSetID(), item.GetRankID(), item.GetItemTypeID());
        switch ((ItemType)item.GetItemType())
        {
            case ItemType.Weapon:
                inventory.weaps.AddEquipment(new Equipment(EquipName.weapon, (WeaponName)(kind + 1), (SetEffect)(set + 1), (EquipRank)rank));
                break;
            case ItemType.Armour:
                inventory.equips.AddEquipment(new Equipment((EquipName)(kind + 1), WeaponName.none, (SetEffect)(set + 1), (EquipRank)rank));
                break;
            case ItemType.Surprise:
                var isWeapon = Dice.Range(2, 4) == (int)ItemType.WeaponScroll;
                AddToStack(isWeapon ? ItemType.WeaponScroll : ItemType.ArmourScroll, isWeapon ? 0 : Dice.Range(0, 3), RandomScrollRank);
                break;
            case ItemType.Currency: break;   // this id is only for screens and prices
            case var type: AddToStack(type, set, rank); break;
        }

        void AddToStack(ItemType type, int ofSet, int ofRank) =>
            inventory.GetOrAddStack((int)type, ofSet, ofRank, kind).Achieve(amount, place, adLocation, productId);
    }
}
