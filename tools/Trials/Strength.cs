using Game.Combat.Hunters;
using Game.Data;
using Game.Data.Items;
using Game.Registry;

namespace Trials;

/// <summary>What a player who comes for 40 minutes a day owns on some day: level, the middle one of all pieces, skills.</summary>
readonly record struct Strength(float Level, float Gear, float Skills)
{
    const int LevelsPerRank = 15;
    const int PointsPerStat = 1;

    /// <summary>Gear counts ranks of 15 levels: 2.6 is Rare +9. Between two days everything grows evenly with their logarithm.</summary>
    static readonly (float Day, Strength Has)[] curve =
    [
        (1, new(10, 0.05f, 2)), (3, new(19, 0.6f, 3.5f)), (7, new(28, 1.33f, 5)), (14, new(36, 2.7f, 6)), (30, new(45, 4.66f, 7)), (60, new(53, 5.3f, 8)),
        (90, new(59, 5.8f, 9)), (180, new(66, 6.5f, 10)), (365, new(70, 7.5f, 10)),
    ];

    public static Strength OnDay(float day)
    {
        var next = Array.FindIndex(curve, one => one.Day >= day);
        if (next == 0) return curve[0].Has;
        if (next < 0) return curve[^1].Has;
        var (from, to) = (curve[next - 1], curve[next]);
        var part = MathF.Log(day / from.Day) / MathF.Log(to.Day / from.Day);
        return new(float.Lerp(from.Has.Level, to.Has.Level, part), float.Lerp(from.Has.Gear, to.Has.Gear, part), float.Lerp(from.Has.Skills, to.Has.Skills, part));
    }

    /// <summary>Gives all this to the player, and answers the hunters' combat power.</summary>
    public int Give()
    {
        var save = DataManager.Instance.fullSavePackage;
        save.userSaveData.level = (int)MathF.Round(Level);
        foreach (var hunter in save.cis.listCharacter)
        {
            var points = (save.userSaveData.level - 1) * PointsPerStat;
            (hunter.attPoint, hunter.hpPoint, hunter.defPoint) = (points, points, points);
            hunter.pointInSkills = [.. Enumerable.Repeat((int)MathF.Round(Skills), 3)];
            foreach (var slot in Enum.GetValues<EquipName>()) Wear(hunter, slot);
            hunter.FinalStat();
        }
        return save.cis.listCharacter.Max(static hunter => hunter.combatPower);
    }

    /// <summary>Every second piece is a little behind.</summary>
    void Wear(CharacterInfo hunter, EquipName slot)
    {
        var inventory = DataManager.Instance.playerInventory;
        var weapon = slot != EquipName.weapon ? WeaponName.none : hunter.id == PlayerController.Zeduz ? WeaponName.katana : WeaponName.bow;
        var (rank, level) = ((EquipRank)Math.Min(7, (int)Gear), 1 + (int)(Gear % 1 * LevelsPerRank));
        var piece = new Equipment(slot, weapon, (SetEffect)(1 + (int)slot % 3), rank) { level = Math.Min(level, Equipment.HighestLevel) };
        piece.UpdateStat();
        piece.RecheckStat();
        (slot == EquipName.weapon ? inventory.weaps : inventory.equips).AddEquipment(piece);
        hunter.Equip(piece.uniqueId!, (int)slot);
    }
}
