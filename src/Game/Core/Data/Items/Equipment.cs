using Engine;
using Game.Core.Registry;

namespace Game.Core.Data.Items;

/// <summary>
/// A weapon or an armour piece: one main stat from the tables, which grows with level and rank, and four random
/// sub-stats that become active one by one at levels 3, 6, 9 and 12.
/// </summary>
public sealed class Equipment : IconInf
{
    public const int HighestLevel = EquipmentDataSO.Levels;

    const int SubStats = 4;   // of each piece
    const int LevelsPerSubStat = 3;   // from one active sub-stat to the next
    const int StatKinds = 8;   // number of StatName
    const int VariantPacks = 3;   // main-stat variants of pendants, rings and boots
    const int UnknownPack = -1;   // the piece is from an older save that holds no pack

    public EquipName name;   // the slot
    public WeaponName weapName;   // none for armour
    public SetEffect setName;
    public EquipRank rank;
    public int level;
    public Stat? mainStat;   // null until the piece is set up
    public Stat[] subStats = [];

    /// <summary>Rerolled sub-stats, while the player has not yet chosen between them and the current ones.</summary>
    public Stat[]? rolledStats;

    /// <summary>Values by <see cref="StatName"/>: the main stat's at its own index, 0 elsewhere.</summary>
    public float[] valueStats = [];

    /// <summary>The sums of all sub-stats by <see cref="StatName"/>, including inactive ones.</summary>
    public float[] valueSubStats = [];

    /// <summary>The pack that holds the main stat, see <see cref="EquipmentDataSO"/>.</summary>
    public int packIndex = UnknownPack;

    /// <summary>An empty piece, to be filled from a save.</summary>
    public Equipment() { }

    /// <summary>A new piece at level 1 with randomly rolled stats.</summary>
    public Equipment(EquipName slot, WeaponName weapon, SetEffect set, EquipRank rank)
    {
        (name, weapName, setName, this.rank, level) = (slot, weapon, set, rank, 1);
        valueStats = new float[StatKinds];
        SetUpStat();
        SetUpSubStat(CreateSubStat());
        InitID();
        Init();
    }

    /// <summary>Slot, kind, set, rank, level and main stat of another piece, without its sub-stats.</summary>
    public Equipment(Equipment other)
    {
        (name, weapName, setName, rank, level) = (other.name, other.weapName, other.setName, other.rank, other.level);
        if (other.mainStat != null) SetMainStat(other.mainStat);
    }

    bool IsWeapon => name == EquipName.weapon;
    int WeaponPack => (int)weapName - 1;   // the pack in the table; -1 for armour

    static EquipmentDataSO Table => SheetDataManager.Instance.equipmentData;

    public override int GetTypeID() => (int)(IsWeapon ? ItemType.Weapon : ItemType.Armour);

    /// <summary>0 for the first set, and also for none.</summary>
    public override int GetSetID() => setName == SetEffect.none ? 0 : (int)setName - 1;
    public override int GetRankID() => (int)rank;

    /// <summary>The kind of weapon, or the slot of an armour piece, both from 0.</summary>
    public override int GetItemTypeID() => IsWeapon ? WeaponPack : (int)name - 1;

    // The main stat

    /// <summary>Rolls the kind of the main stat, if the slot has several, and sets its value.</summary>
    public void SetUpStat()
    {
        var variant = Dice.Range(0, VariantPacks);
        packIndex = name switch
        {
            EquipName.weapon => WeaponPack,
            EquipName.helmet or EquipName.armor => 0,
            _ => variant,
        };
        SetMainStatFromTable(packIndex);
    }

    /// <summary>
    /// Updates the main stat after a change of level or rank. The slot and the kind of stat determine the pack in the table.
    /// </summary>
    public void UpdateStat() => SetMainStatFromTable((name, mainStat?.name) switch
    {
        (EquipName.weapon, _) => WeaponPack,
        (EquipName.helmet or EquipName.armor, _) => 0,
        (_, StatName.attPercent) => 0,
        (EquipName.pendant, StatName.critratePercent) => 1,
        (EquipName.ring, StatName.hpPercent) => 1,
        (EquipName.boots, _) => 1,
        _ => 2,
    });

    /// <summary>Sets the main stat to the table's value for the piece's slot, rank and level.</summary>
    /// <param name="pack">The variant of the slot, which decides the kind of main stat. For weapons: their kind.</param>
    void SetMainStatFromTable(int pack)
    {
        mainStat = Table.GetMainStat(name, pack, rank, level).Clone();
        valueStats[(int)mainStat.name] = mainStat.value;
    }

    /// <summary>Sets a copy of a main stat. <see cref="valueStats"/> stays as it is.</summary>
    public void SetMainStat(Stat stat) => mainStat = new Stat(stat.name, stat.value, isActive: true);

    /// <summary>Updates the main stat of a loaded piece to the current tables. Also limits its level to 1 to 15.</summary>
    public void RecheckMainStat()
    {
        level = Math.Clamp(level, 1, HighestLevel);
        if (valueStats.Length != StatKinds) valueStats = new float[StatKinds];

        var isOld = packIndex == UnknownPack;   // from before packs were recorded
        if (!Table.Has(name, isOld ? Math.Max(0, WeaponPack) : packIndex, rank, level))
        {
            Log.Error($"the tables have no main stat for item {GetId()}: it keeps its old one");
            mainStat ??= new Stat();
            return;
        }
        if (mainStat == null || isOld && IsWeapon)
        {
            SetUpStat();
            return;
        }

        if (isOld) packIndex = Table.GetPackIndex(mainStat.name, name, rank, level);
        mainStat.value = Table.GetMainStatValueOfItem(packIndex, name, rank, level);
        valueStats[(int)mainStat.name] = mainStat.value;
    }

    /// <summary>Clears <see cref="valueStats"/> except for the main stat.</summary>
    public void RecheckStat()
    {
        for (var kind = 0; kind < valueStats.Length; kind++)
            if (kind != (int)mainStat!.name) valueStats[kind] = 0;
    }

    // The sub-stats

    /// <summary>Four new random sub-stats, all inactive.</summary>
    public static Stat[] CreateSubStat()
    {
        var rolled = new Stat[SubStats];
        for (var i = 0; i < SubStats; i++) SetUpValueSubStat(rolled, RollStatKind(), i);
        return rolled;
    }

    /// <summary>Sets the entry at an index to a new sub-stat of this kind with a random value.</summary>
    public static void SetUpValueSubStat(Stat[] stats, StatName kind, int index)
    {
        var (min, max) = SheetDataManager.Instance.substatBonusData.Of(kind);
        stats[index] = new Stat(kind, Dice.Range(min, max + 1), isActive: false);
    }

    static StatName RollStatKind() => (StatName)Dice.Range(0, StatKinds);

    /// <summary>Sets the sub-stats and activates as many as the level allows.</summary>
    public void SetUpSubStat(Stat[] stats)
    {
        subStats = stats;
        valueSubStats = new float[StatKinds];
        for (var i = 0; i < stats.Length; i++)
        {
            stats[i].isActive = i < level / LevelsPerSubStat;
            valueSubStats[(int)stats[i].name] += stats[i].value;
        }
    }

    /// <summary>Adds the active sub-stats to sums by <see cref="StatName"/>.</summary>
    public void AddSubStat(float[] sums)
    {
        foreach (var stat in subStats)
        {
            if (!stat.isActive) return;
            sums[(int)stat.name] += stat.value;
        }
    }

    /// <summary>
    /// A copy with a unique id of its own. <see cref="valueStats"/> stays empty until <see cref="UpdateStat"/> is called.
    /// </summary>
    public override IconInf Clone()
    {
        var copy = new Equipment(this) { amount = amount, valueStats = new float[StatKinds] };
        copy.SetUpSubStat([.. subStats.Select(static stat => stat.Clone())]);
        copy.InitID();
        return copy;
    }
}

/// <summary>The worn pieces of one set by their unique ids.</summary>
public sealed class SetHolder
{
    public SetEffect name;
    public List<string> list = [];

    public SetHolder() { }
    public SetHolder(SetEffect name, IEnumerable<string> ids) => (this.name, list) = (name, [.. ids]);
}
