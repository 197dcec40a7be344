using Engine;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>Which machine was asked, and for how many scrolls.</summary>
public enum GachaType { Normal, Premium, MultiPremium }

/// <summary>A scroll that came down: the stack that it lies on now, and whether it is the first of its kind.</summary>
public readonly record struct Wish(ScrollBlueprint Scroll, bool IsNew);

/// <summary>
/// What wishes bring. The price is paid before; each call puts its scrolls into the bag, counts and asks for the save in
/// one go. The screens only show it.
/// </summary>
public static class Wishing
{
    /// <summary>So many single legend wishes bring one Epic scroll for sure.</summary>
    public const int numberToEpic = 11;

    public const int Many = 10;

    const int WishedWeighs = 3;

    /// <summary>A scroll came down.</summary>
    public static event Action? onGacha;

    static UserData User => DataManager.Instance.userSaveData;
    static UserProgressSaveData Progress => DataManager.Instance.userProgressSaveData;
    static GameInfo Info => SheetDataManager.Instance.gameInfo;
    static PlayerInventory Bag => DataManager.Instance.playerInventory;
    static List<RewardInfo> Pool => DataManager.Instance.premiumGachaPools!;
    static List<RewardInfo> Wished => DataManager.Instance.miracleList;

    /// <summary>The first wish of a newcomer brings the helmet that the next lesson forges.</summary>
    public static bool IsLesson => User.Lesson == VillageLesson.Wish;

    /// <summary>How many wishes are still free until the next reset. During the village's lessons none can be taken.</summary>
    public static int FreeNormal => Info.totalAdClaimNormalGacha - Progress.adClaimNormalGachaCount;
    public static int FreePremium => Info.totalAdClaimPremiumGacha - Progress.adClaimPremiumGachaCount;

    public static bool HasFreeNormal => User.Lesson == VillageLesson.Over && FreeNormal > 0;
    public static bool HasFreePremium => User.Lesson == VillageLesson.Over && FreePremium > 0;

    /// <summary>Fills the pool at the first visit. Scrolls that this version no longer knows are forgotten.</summary>
    public static void Init()
    {
        var data = DataManager.Instance;
        if (User.isOpenGacha) data.premiumGachaPools?.RemoveAll(IsUnknown);
        if (!User.isOpenGacha || data.premiumGachaPools is not { Count: > 0 })
        {
            FillPool();
            (User.isOpenGacha, User.premiumGachaCount) = (true, 0);
        }
        Wished.RemoveAll(IsUnknown);
    }

    /// <summary>
    /// The scrolls that premium wishes can bring: one per weapon in play, then every armour piece of every set, all of
    /// the highest rank that wishes give. The player's own wishes start anew.
    /// </summary>
    static void FillPool()
    {
        var rank = Info.gachaPremiumRate.Count - 1;
        var pool = Info.listWeaponActivedId.Select(weapon => $"02000{rank}{weapon}").ToList();
        for (var slot = EquipName.helmet; slot <= EquipName.boots; slot++)
            for (var set = SetEffect.Moonlight; set <= SetEffect.Nightmare; set++)
                pool.Add($"030{(int)set - 1}0{rank}0{(int)slot - 1}");

        DataManager.Instance.fullSavePackage.premiumGachaPools = [.. pool.Select(static id => new RewardInfo(id, 1))];
        Wished.Clear();
    }

    static bool IsUnknown(RewardInfo entry) => !SheetDataManager.Instance.itemDictionaryData.TryGet(entry.id, out _);

    // The draw

    public static EquipRank CalculateRank(IReadOnlyList<int> rates)
    {
        var (roll, sum) = (Dice.Range(0f, 100f), 0);
        for (var rank = 0; rank < rates.Count - 1; rank++)
            if (roll < (sum += rates[rank])) return (EquipRank)rank;
        return (EquipRank)Math.Max(0, rates.Count - 1);
    }

    /// <param name="isTrueEpic">Epic for sure.</param>
    static Wish CalculateScrollBlueprint(IReadOnlyList<int> rates, bool isTrueEpic)
    {
        var rank = isTrueEpic ? EquipRank.Epic : CalculateRank(rates);
        if (rank != EquipRank.Epic || Wished.Count == 0)
        {
            var (slot, weapon, set) = ((EquipName)Dice.Range(0, 6), Dice.Pick(Info.listWeaponActivedName), (SetEffect)Dice.Range(1, 4));
            return CreateBlueprint(ScrollBlueprint.Create(0, weapon, set, rank, slot));
        }

        var share = 100 * WishedWeighs * Wished.Count / (Pool.Count + WishedWeighs * Wished.Count);
        return CreateBlueprint(ItemData.Of(Dice.Pick(Dice.Range(0f, 100f) < share || Pool.Count == 0 ? Wished : Pool).id));
    }

    /// <summary>Lays one more of that kind into the bag.</summary>
    static Wish CreateBlueprint(IconInf scroll)
    {
        var owned = (ScrollBlueprint)Bag.GetOrAddStack(scroll);
        var isNew = owned.amount <= 0;
        owned.Achieve(1, Place.Gacha, Place.None, null);
        return new Wish(owned, isNew);
    }

    // The wishes

    public static List<Wish> Normal(int count)
    {
        List<Wish> wishes = IsLesson
            ? [CreateBlueprint(ScrollBlueprint.Create(0, WeaponName.none, SetEffect.Moonlight, EquipRank.Common, EquipName.helmet))]
            : [.. Enumerable.Range(0, count).Select(static _ => CalculateScrollBlueprint(Info.gachaRate, isTrueEpic: false))];
        return Finish(wishes, count > 1 ? count + 1 : 1);   // ten at once count as eleven: a small thank you
    }

    public static List<Wish> Premium()
    {
        var isSure = ++User.premiumGachaCount >= numberToEpic;
        if (isSure) User.premiumGachaCount = 0;
        return Finish([CalculateScrollBlueprint(Info.gachaPremiumRate, isSure)], 1);
    }

    /// <summary>Ten legend wishes, one of them Epic for sure.</summary>
    public static List<Wish> MultiPremium()
    {
        var sure = Dice.Range(0, Many);
        return Finish([.. Enumerable.Range(0, Many).Select(i => CalculateScrollBlueprint(Info.gachaPremiumRate, i == sure))], Many);
    }

    static List<Wish> Finish(List<Wish> wishes, int counts)
    {
        for (var i = 0; i < counts; i++) onGacha?.Invoke();
        User.Update();
        DataManager.Instance.fullSavePackage.SaveSoon();
        return wishes;
    }

    // The wish list: a scroll is either in the pool or wished for

    public static void Choose(RewardInfo entry) => Move(entry, Pool, Wished);
    public static void Drop(RewardInfo entry) => Move(entry, Wished, Pool);

    static void Move(RewardInfo entry, List<RewardInfo> from, List<RewardInfo> to)
    {
        if (from.Remove(entry)) to.Add(entry);
    }
}
