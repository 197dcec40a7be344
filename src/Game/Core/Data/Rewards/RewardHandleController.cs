using Engine;
using Game.Core.Data.Items;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Data.Rewards;

/// <summary>The one place where players are given something: coins, experience, items. Everything is tagged with who gives it.</summary>
public sealed class RewardHandleController
{
    public delegate void OnRewardClaimed(RewardPackage rewardPackage, Place place, Place adLocation);

    const int RandomScrollRank = (int)EquipRank.Epic;

    public static RewardHandleController Instance { get; } = new();

    /// <summary>Raised after each line that was granted.</summary>
    public static event OnRewardClaimed? onRewardClaimed;

    /// <summary>Grants all lines in order, then writes the save.</summary>
    public void ApplyReward(List<RewardPackage> rewardPackages, Place place, Place adLocation = Place.None, string? productId = null)
    {
        foreach (var reward in rewardPackages) ApplyReward(reward, place, adLocation, productId);
        DataManager.Instance.fullSavePackage.SaveSoon();
    }

    /// <summary>Grants one line; it reaches the disk with the next write.</summary>
    public void ApplyReward(RewardPackage rewardPackage, Place place, Place adLocation = Place.None, string? productId = null)
    {
        ClaimReward(rewardPackage, place, adLocation, productId);
        onRewardClaimed?.Invoke(rewardPackage, place, adLocation);
        DataManager.Instance.fullSavePackage.Save();
    }

    /// <summary>
    /// The grant alone. Currencies are named by the short ids "100" to "108"; their 8-digit ids are for screens and
    /// prices, and grant nothing.
    /// </summary>
    public void ClaimReward(RewardPackage rewardPackage, Place place, Place adLocation, string? productId)
    {
        var (item, amount) = (rewardPackage.item, rewardPackage.amount);
        Log.Info($"APPLY REWARD {rewardPackage} id:{item.id} amount:{amount} {productId}");

        if (CurrencyKind.ByReward(item.id) is { } currency) currency.Add(amount, place, adLocation, productId);
        else ClaimItem(item, amount, place, adLocation, productId);
    }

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
                Raise(isWeapon ? ItemType.WeaponScroll : ItemType.ArmourScroll, isWeapon ? 0 : Dice.Range(0, 3), RandomScrollRank);
                break;
            case ItemType.Currency: break;   // by this id it is only shown
            case var type: Raise(type, set, rank); break;
        }

        void Raise(ItemType type, int ofSet, int ofRank) => inventory.Stack((int)type, ofSet, ofRank, kind).Achieve(amount, place, adLocation, productId);
    }
}
