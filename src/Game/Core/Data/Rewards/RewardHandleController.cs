using Engine;
using Game.Core.Data.Items;
using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Data.Rewards;

/// <summary>The one place where players are given something: coins, experience, items. Everything is tagged with who gives it.</summary>
public sealed class RewardHandleController
{
    public delegate void OnRewardClaimed(RewardPackage rewardPackage, Place place, Place adLocation);

    const int Currency = 9, ShortId = 10;   // the short ids "105" to "107" begin with 10
    const int RandomScrollRank = (int)EquipRank.Epic;

    public static RewardHandleController Instance { get; } = new();

    /// <summary>Raised after each line that was granted.</summary>
    public static event OnRewardClaimed? onRewardClaimed;

    /// <summary>Grants all lines in order, then writes the save.</summary>
    public void ApplyReward(List<RewardPackage> rewardPackages, Place place, Place adLocation = Place.None, string? productId = null)
    {
        foreach (var reward in rewardPackages) ApplyReward(reward, place, adLocation, productId);
        DataManager.Instance.fullSavePackage.Save(static _ => { });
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

        var wallet = CurrencyManager.Instance;
        var profile = DataManager.Instance.userSaveData;
        switch (item.id)
        {
            case "100": wallet.ChangeCoinValue(amount, place, adLocation, productId); break;
            case "101": wallet.ChangeGemValue(amount, place, adLocation, productId); break;
            case "102": wallet.ChangeEnergyValue(amount, place, adLocation, productId); break;
            case "103": profile.AddHonorPoint(amount, place, productId); break;
            case "104": profile.AddExp(amount, place); break;
            case "108": wallet.ChangeTicketValue(amount, place, adLocation, productId); break;
            case Balances.NormalWish: wallet.ChangeNormalGacha(amount, place, adLocation, productId); break;
            case Balances.LegendWish: wallet.ChangePremiumGacha(amount, place, adLocation, productId); break;
            default: ClaimItem(item, amount, place, adLocation, productId); break;
        }
    }

    static void ClaimItem(ItemData item, int amount, Place place, Place adLocation, string? productId)
    {
        var inventory = DataManager.Instance.playerInventory;
        var (set, rank, kind) = (item.GetSetID(), item.GetRankID(), item.GetItemTypeID());
        switch (item.GetItemType())
        {
            case ShortId:
                Raise(inventory.currencyItems, CurrencyItem.Create, Currency, set, rank, kind);
                break;
            case 0:
                inventory.weaps.AddEquipment(new Equipment(EquipName.weapon, (WeaponName)(kind + 1), (SetEffect)(set + 1), (EquipRank)rank));
                break;
            case 1:
                inventory.equips.AddEquipment(new Equipment((EquipName)(kind + 1), WeaponName.none, (SetEffect)(set + 1), (EquipRank)rank));
                break;
            case 2 or 3: Raise(inventory.scrolls, ScrollBlueprint.Create, item.GetItemType(), set, rank, kind); break;
            case 4: Raise(inventory.craftMaterials, CraftMaterial.Create, 4, set, rank, kind); break;
            case 5: Raise(inventory.supportItems, EnhanceItem.Create, 5, set, rank, kind); break;
            case 6: Raise(inventory.listOutfitSkin, OutfitSkin.Create, 6, set, rank, kind); break;
            case 7: Raise(inventory.listWeaponSkin, WeaponSkin.Create, 7, set, rank, kind); break;
            case 8:
                var type = Dice.Range(2, 4);
                Raise(inventory.scrolls, ScrollBlueprint.Create, type, type == 2 ? 0 : Dice.Range(0, 3), RandomScrollRank, kind);
                break;
        }

        // Stackable items have one entry each, made with the first gain.
        void Raise<T>(List<T> list, Func<int, int, int, int, int, T> create, int typeId, int setId, int rankId, int itemId) where T : IconInf
        {
            var entry = inventory.FindItem(typeId, setId, rankId, itemId);
            if (entry == null)
            {
                var made = create(0, typeId, setId, rankId, itemId);
                inventory.AddItem(list, made);
                entry = made;
            }
            entry.Achieve(amount, place, adLocation, productId);
        }
    }
}
