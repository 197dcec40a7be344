using Game.Core.Registry;

namespace Game.Core.Data.Items;

/// <summary>
/// The main stats of all equipment by slot, pack, rank and level. A slot's packs are its variants, each with its own
/// kind of stat; for weapons, pack p belongs to weapon kind p + 1.
/// </summary>
public sealed class EquipmentDataSO : TableData
{
    public const int Ranks = 8;   // number of EquipRank
    public const int Levels = 15;   // of each piece

    public List<EquipmentGroup> groups = [];   // by slot

    /// <summary>Each slot has a tab with its name. A pack takes 15 rows, one per level.</summary>
    protected internal override void Read(Spreadsheets sheets) =>
        groups = [.. Enum.GetValues<EquipName>().Select(slot => new EquipmentGroup([.. sheets.Rows($"dataGameInfo/{slot}").Chunk(Levels).Select(ReadPack)]))];

    /// <summary>Reads a pack from the rows of its levels. The second word of its name is its kind of stat.</summary>
    static EquipmentPack ReadPack(RowData[] levels)
    {
        var kind = ConvertStatType(levels[0]["pack"].Split(' ').ElementAtOrDefault(1));
        return new([.. Enum.GetNames<EquipRank>().Select(rank =>
            new EquipmentQualityPack([.. levels.Select(row => new Stat(kind, row.Dec(rank), isActive: false))]))]);
    }

    /// <summary>The stat for a word in the tables. Missing and unknown words stand for attack.</summary>
    public static StatName ConvertStatType(string? word) => word switch
    {
        "HP" => StatName.hp,
        "Armor" => StatName.def,
        "%ATK" => StatName.attPercent,
        "%HP" => StatName.hpPercent,
        "%Armor" => StatName.defPercent,
        "%CritRate" => StatName.critratePercent,
        "%CritDamage" => StatName.critdmgPercent,
        _ => StatName.attack,
    };

    /// <summary>A piece's main stat. Levels begin at 1. The object belongs to the table: clone it before keeping it.</summary>
    public Stat GetMainStat(EquipName slot, int pack, EquipRank rank, int level) =>
        groups[(int)slot].packs[pack].rankPacks[(int)rank].equipmentStats[level - 1];

    /// <summary>The main stats that a piece made from a scroll can have at level 1, one per kind.</summary>
    public List<Stat> MainStatsOf(ScrollBlueprint scroll) => MainStatsOf(scroll.equipName, (int)scroll.weaponName - 1, scroll.rank);

    /// <summary>The main stats that a new piece can have, one per kind.</summary>
    /// <param name="weapon">The pack of a weapon; ignored for armour, which gets a random one.</param>
    public List<Stat> MainStatsOf(EquipName slot, int weapon, EquipRank rank) => slot == EquipName.weapon
        ? [GetMainStat(slot, weapon, rank, 1)]
        : [.. Enumerable.Range(0, groups[(int)slot].packs.Count).Select(pack => GetMainStat(slot, pack, rank, 1)).DistinctBy(static stat => stat.name)];

    /// <summary>Whether the tables have a main stat for this piece.</summary>
    public bool Has(EquipName slot, int pack, EquipRank rank, int level) =>
        groups.ElementAtOrDefault((int)slot)?.packs.ElementAtOrDefault(pack)
            ?.rankPacks.ElementAtOrDefault((int)rank)?.equipmentStats.ElementAtOrDefault(level - 1) != null;

    public float GetMainStatValueOfItem(int pack, EquipName slot, EquipRank rank, int level) => GetMainStat(slot, pack, rank, level).value;

    /// <summary>The slot's first pack with that kind of stat; 0 if none has it.</summary>
    public int GetPackIndex(StatName kind, EquipName slot, EquipRank rank, int level) => Math.Max(0, FindPack(kind, slot, rank, level));

    /// <summary>The slot's first pack with that kind of stat; -1 if none has it.</summary>
    int FindPack(StatName kind, EquipName slot, EquipRank rank, int level) =>
        groups[(int)slot].packs.FindIndex(pack => pack.rankPacks[(int)rank].equipmentStats[level - 1].name == kind);
}

/// <summary>The packs of a slot.</summary>
public sealed record EquipmentGroup(List<EquipmentPack> packs);

/// <summary>The main stats of a pack, by rank.</summary>
public sealed record EquipmentPack(List<EquipmentQualityPack> rankPacks);

/// <summary>The main stats of a pack at one rank, by level.</summary>
public sealed record EquipmentQualityPack(List<Stat> equipmentStats);
