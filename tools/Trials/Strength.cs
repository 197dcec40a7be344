using Game;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;

namespace Trials;

/// <summary>The strength of a player who plays 40 minutes a day: account level, combat power and skill levels.</summary>
readonly record struct Strength(float Level, float Power, float Skills)
{
    const int LevelsPerRank = 15;   // steps of Improve before a piece gets the next rank

    /// <summary>Known values by day. Between them, growth is linear on the first day, later in the logarithm of the days.</summary>
    static readonly (float Day, Strength Has)[] curve =
    [
        (0.1f, new(1, 4300, 1)), (1, new(10, 8000, 2)), (7, new(28, 25000, 5)), (30, new(45, 72000, 7)), (90, new(59, 125000, 9)), (365, new(70, 180000, 10)),
    ];

    public static Strength OnDay(float day)
    {
        var next = Array.FindIndex(curve, one => one.Day >= day);
        if (next == 0) return curve[0].Has;
        if (next < 0) return curve[^1].Has;
        var (from, to) = (curve[next - 1], curve[next]);
        var part = to.Day <= 1 ? (day - from.Day) / (to.Day - from.Day) : MathF.Log(day / from.Day) / MathF.Log(to.Day / from.Day);
        return new(
            float.Lerp(from.Has.Level, to.Has.Level, part),
            from.Has.Power * MathF.Pow(to.Has.Power / from.Has.Power, part),
            float.Lerp(from.Has.Skills, to.Has.Skills, part));
    }

    /// <summary>The combat power of the stronger hunter in the current save.</summary>
    public static int PowerNow => DataManager.Instance.fullSavePackage.cis.listCharacter.Max(static hunter => hunter.combatPower);

    /// <summary>Gives the player this level and these skills, and equipment until the combat power is reached.</summary>
    public void ApplyToSave()
    {
        var save = DataManager.Instance.fullSavePackage;
        save.userSaveData.level = (int)MathF.Round(Level);
        foreach (var hunter in save.cis.listCharacter)
        {
            var points = save.userSaveData.level - 1;
            (hunter.attPoint, hunter.hpPoint, hunter.defPoint) = (points, points, points);
            hunter.pointInSkills = [.. Enumerable.Repeat((int)MathF.Round(Skills), 3)];
            var slots = Enum.GetValues<EquipName>();
            foreach (var slot in slots) hunter.Unequip((int)slot);
            hunter.FinalStat();
            var pieces = new List<Equipment>();
            foreach (var slot in slots)   // a new player has a weapon and hardly anything else
                if (slot == EquipName.weapon || hunter.combatPower < Power) pieces.Add(Wear(hunter, slot));
            for (var step = 0; hunter.combatPower < Power && step < ((int)EquipRank.UltimateSS + 1) * LevelsPerRank; step++)
            {
                foreach (var piece in pieces) Improve(piece, step);
                hunter.FinalStat();
            }
        }
    }

    static Equipment Wear(CharacterInfo hunter, EquipName slot)
    {
        var inventory = DataManager.Instance.playerInventory;
        var weapon = slot != EquipName.weapon ? WeaponName.none : hunter.id == PlayerController.Zeduz ? WeaponName.katana : WeaponName.bow;
        var piece = new Equipment(slot, weapon, (SetEffect)(1 + (int)slot % 3), EquipRank.Common);
        (slot == EquipName.weapon ? inventory.weaps : inventory.equips).AddEquipment(piece);
        hunter.Equip(piece.uniqueId!, (int)slot);
        hunter.FinalStat();
        return piece;
    }

    /// <summary>Improves a piece in the usual order: players enhance it to about +10 before they raise its rank.</summary>
    /// <param name="step">How often the piece was improved in total.</param>
    static void Improve(Equipment piece, int step)
    {
        (piece.rank, piece.level) = ((EquipRank)(step / LevelsPerRank), 1 + Math.Min(step % LevelsPerRank, 10) + step / LevelsPerRank / 2);
        piece.UpdateStat();
        piece.RecheckStat();
    }
}
