using Engine;

namespace Game.Fight.Combat.Damage;

/// <summary>The arithmetic of a hit: the critical roll, and what armour leaves of it.</summary>
public static class DamageCalculator
{
    public static int NormalAttack(int att, float critRate, float critDmg, out bool isCrit)
    {
        isCrit = Dice.Range(0f, 100f) < critRate;
        return isCrit ? (int)((double)att * critDmg / 100) : att;
    }

    /// <summary>Damage is divided by it: 1200 points of defence halve a blow.</summary>
    public static float Armour(float defence) => 1 + defence / 1200;
}
