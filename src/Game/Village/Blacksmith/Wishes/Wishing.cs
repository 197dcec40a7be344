using Engine;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>A normal wish, a legend wish, or ten legend wishes at once.</summary>
public enum GachaType { Normal, Premium, MultiPremium }

/// <summary>The result of a wish.</summary>
/// <param name="Scroll">The scroll's entry in the inventory.</param>
/// <param name="IsNew">The player had none of this kind.</param>
public readonly record struct Wish(ScrollBlueprint Scroll, bool IsNew);

/// <summary>
/// Makes wishes. The caller has already charged the price. Each method draws the scrolls, adds them to the inventory and
/// saves.
/// </summary>
public static class Wishing
{
    /// <summary>Every eleventh single legend wish surely brings an Epic scroll.</summary>
    public const int numberToEpic = 11;

    public const int MultiCount = 10;   // wishes made at once

    const int WishListWeight = 3;   // how much likelier a scroll of the wish list is than another one

    /// <summary>Raised for each wish. Ten normal ones at once raise it eleven times.</summary>
    public static event Action? onGacha;

    static UserData User => DataManager.Instance.userSaveData;
    static UserProgressSaveData Progress => DataManager.Instance.userProgressSaveData;
    static GameInfo Info => SheetDataManager.Instance.gameInfo;
    static PlayerInventory Bag => DataManager.Instance.playerInventory;

    /// <summary>The Epic scrolls that are not on the wish list.</summary>
    static List<RewardInfo> Pool => DataManager.Instance.premiumGachaPools!;
    static List<RewardInfo> WishList => DataManager.Instance.miracleList;

    /// <summary>This is the lesson's wish. It brings the scroll of a helmet, which the next lesson crafts.</summary>
    public static bool IsLesson => User.Lesson == VillageLesson.Wish;

    /// <summary>
    /// How many normal wishes are still free until the next reset. During the village's lessons none can be taken.
    /// </summary>
    public static int FreeNormal => Info.totalAdClaimNormalGacha - Progress.adClaimNormalGachaCount;

    /// <summary>How many legend wishes are still free. They renew every three days.</summary>
    public static int FreePremium => Info.totalAdClaimPremiumGacha - Progress.adClaimPremiumGachaCount;

    /// <summary>The player can make a free normal wish now.</summary>
    public static bool HasFreeNormal => User.Lesson == VillageLesson.Over && FreeNormal > 0;

    /// <summary>The player can make a free legend wish now.</summary>
    public static bool HasFreePremium => User.Lesson == VillageLesson.Over && FreePremium > 0;

    /// <summary>
    /// Fills the pool of legend wishes if needed, and removes scrolls that this version of the game does not have. Filling it clears
    /// the wish list and the count toward the next sure Epic scroll.
    /// </summary>
    public static void Init()
    {
        var data = DataManager.Instance;
        if (User.isOpenGacha) data.premiumGachaPools?.RemoveAll(IsUnknown);
        if (!User.isOpenGacha || data.premiumGachaPools is not { Count: > 0 })
        {
            FillPool();
            (User.isOpenGacha, User.premiumGachaCount) = (true, 0);
        }
        WishList.RemoveAll(IsUnknown);
    }

    /// <summary>
    /// Fills the pool with all scrolls that can be put on the wish list: one per weapon in use, then every armour piece of every
    /// set, all of the highest quality that wishes bring. Clears the wish list.
    /// </summary>
    static void FillPool()
    {
        var rank = Info.gachaPremiumRate.Count - 1;
        var pool = Info.listWeaponActivedId.Select(weapon => $"02000{rank}{weapon}").ToList();
        for (var slot = EquipName.helmet; slot <= EquipName.boots; slot++)
            for (var set = SetEffect.Moonlight; set <= SetEffect.Nightmare; set++)
                pool.Add($"030{(int)set - 1}0{rank}0{(int)slot - 1}");

        DataManager.Instance.fullSavePackage.premiumGachaPools = [.. pool.Select(static id => new RewardInfo(id, 1))];
        WishList.Clear();
    }

    static bool IsUnknown(RewardInfo entry) => !SheetDataManager.Instance.itemDictionaryData.TryGet(entry.id, out _);

    // Drawing scrolls

    /// <summary>Draws a random quality.</summary>
    /// <param name="rates">The chance of each quality in percent, from Common upwards.</param>
    public static EquipRank CalculateRank(IReadOnlyList<int> rates)
    {
        var (roll, sum) = (Dice.Range(0f, 100f), 0);
        for (var rank = 0; rank < rates.Count - 1; rank++)
            if (roll < (sum += rates[rank])) return (EquipRank)rank;
        return (EquipRank)Math.Max(0, rates.Count - 1);
    }

    /// <summary>
    /// Draws a random scroll and adds it to the inventory. Epic ones come more often from the wish list, if there is one.
    /// </summary>
    /// <param name="isTrueEpic">The scroll is Epic, whatever the chances.</param>
    static Wish CalculateScrollBlueprint(IReadOnlyList<int> rates, bool isTrueEpic)
    {
        var rank = isTrueEpic ? EquipRank.Epic : CalculateRank(rates);
        if (rank != EquipRank.Epic || WishList.Count == 0)
        {
            var (slot, weapon, set) = ((EquipName)Dice.Range(0, 6), Dice.Pick(Info.listWeaponActivedName), (SetEffect)Dice.Range(1, 4));
            return CreateBlueprint(ScrollBlueprint.Create(0, weapon, set, rank, slot));
        }

        var share = 100 * WishListWeight * WishList.Count / (Pool.Count + WishListWeight * WishList.Count);
        return CreateBlueprint(ItemData.Of(Dice.Pick(Dice.Range(0f, 100f) < share || Pool.Count == 0 ? WishList : Pool).id));
    }

    /// <summary>Adds a scroll of this kind to the inventory.</summary>
    static Wish CreateBlueprint(IconInf scroll)
    {
        var owned = (ScrollBlueprint)Bag.GetOrAddStack(scroll);
        var isNew = owned.amount <= 0;
        owned.Achieve(1, Place.Gacha, Place.None, null);
        return new Wish(owned, isNew);
    }

    // The wishes

    /// <summary>Makes normal wishes. In the lesson, makes a single one that brings a helmet's scroll.</summary>
    public static List<Wish> Normal(int count)
    {
        List<Wish> wishes = IsLesson
            ? [CreateBlueprint(ScrollBlueprint.Create(0, WeaponName.none, SetEffect.Moonlight, EquipRank.Common, EquipName.helmet))]
            : [.. Enumerable.Range(0, count).Select(static _ => CalculateScrollBlueprint(Info.gachaRate, isTrueEpic: false))];
        return Finish(wishes, count > 1 ? count + 1 : 1);   // for tasks, ten at once count as eleven
    }

    /// <summary>Makes one legend wish, which counts toward the next sure Epic scroll.</summary>
    public static List<Wish> Premium()
    {
        var isSure = ++User.premiumGachaCount >= numberToEpic;
        if (isSure) User.premiumGachaCount = 0;
        return Finish([CalculateScrollBlueprint(Info.gachaPremiumRate, isSure)], 1);
    }

    /// <summary>
    /// Makes ten legend wishes, one of which surely brings an Epic scroll. They do not change the count of single ones.
    /// </summary>
    public static List<Wish> MultiPremium()
    {
        var sure = Dice.Range(0, MultiCount);
        return Finish([.. Enumerable.Range(0, MultiCount).Select(i => CalculateScrollBlueprint(Info.gachaPremiumRate, i == sure))], MultiCount);
    }

    /// <summary>Reports the wishes to the tasks, saves, and returns them.</summary>
    /// <param name="taskCount">How many wishes tasks count.</param>
    static List<Wish> Finish(List<Wish> wishes, int taskCount)
    {
        for (var i = 0; i < taskCount; i++) onGacha?.Invoke();
        User.Update();
        DataManager.Instance.fullSavePackage.SaveSoon();
        return wishes;
    }

    // The wish list. A scroll is either on it or in the pool

    /// <summary>Moves a scroll from the pool to the wish list. The caller checks that there is room.</summary>
    public static void AddToWishList(RewardInfo entry) => Move(entry, Pool, WishList);

    /// <summary>Moves a scroll back to the pool.</summary>
    public static void RemoveFromWishList(RewardInfo entry) => Move(entry, WishList, Pool);

    static void Move(RewardInfo entry, List<RewardInfo> from, List<RewardInfo> to)
    {
        if (from.Remove(entry)) to.Add(entry);
    }
}
