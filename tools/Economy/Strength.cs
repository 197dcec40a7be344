using Game;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;

namespace Economy;

/// <summary>How strong a hunter is in a fight.</summary>
/// <param name="HitDamage">Average damage of a hit, including critical hits and skills.</param>
/// <param name="DefenceFactor">The hunter's defence divides damage by this number.</param>
readonly record struct Strength(double HitDamage, double Health, double DefenceFactor, int Power)
{
    /// <summary>Zeduz with this equipment, calculated by the game's own code. Changes the current save.</summary>
    /// <param name="gear">Rank and level of the six pieces; rank 0 is an empty slot.</param>
    /// <param name="skill">The average level of the skills.</param>
    public static Strength Of(int level, (int Rank, int Level)[] gear, double skill)
    {
        var save = DataManager.Instance;
        save.userSaveData.level = level;
        var hunter = save.cis.listCharacter[0];
        (hunter.attPoint, hunter.hpPoint, hunter.defPoint) = (level - 1, level - 1, level - 1);
        for (var slot = 0; slot < gear.Length; slot++) Wear(hunter, (EquipName)slot, gear[slot]);
        hunter.CheckCurrentSet();
        hunter.FinalStat();
        var critical = 1 + Math.Min(100, hunter.critRate) / 100.0 * (hunter.critDmg / 100.0 - 1);
        var hitDamage = hunter.attack * critical * (0.8 + DamagePerSkillLevel * skill);
        return new Strength(hitDamage, hunter.hp, DamageCalculator.DefenceDivisor(hunter.def), hunter.combatPower);
    }

    /// <summary>The share of damage that one more level of all skills adds. Measured with tools/Trials.</summary>
    const double DamagePerSkillLevel = 0.06;

    /// <summary>A piece for each slot, which is changed and worn again for each calculation.</summary>
    static readonly Equipment?[] wardrobe = new Equipment?[Enum.GetValues<EquipName>().Length];

    /// <summary>Puts a piece of this rank and level on, or takes it off if the rank is 0.</summary>
    static void Wear(CharacterInfo hunter, EquipName slot, (int Rank, int Level) wanted)
    {
        if (wanted.Rank == 0)
        {
            hunter.Unequip((int)slot);
            return;
        }
        if (wardrobe[(int)slot] is not { } piece)
        {
            var weapon = slot == EquipName.weapon ? WeaponName.katana : WeaponName.none;
            piece = wardrobe[(int)slot] = new Equipment(slot, weapon, (SetEffect)(1 + (int)slot % 3), EquipRank.Common);
            var bag = DataManager.Instance.playerInventory;
            (slot == EquipName.weapon ? bag.weaps : bag.equips).AddEquipment(piece);
        }
        (piece.rank, piece.level) = ((EquipRank)(wanted.Rank - 1), wanted.Level);
        piece.UpdateStat();
        piece.RecheckStat();
        piece.SetUpSubStat(piece.subStats);
        hunter.Equip(piece.uniqueId!, (int)slot);
    }
}
