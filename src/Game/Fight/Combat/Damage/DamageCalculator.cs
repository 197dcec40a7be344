using Engine;

namespace Game.Fight.Combat.Damage;

/// <summary>The critical roll, and the damage reduction by defence.</summary>
public static class DamageCalculator
{
    /// <summary>Returns a hit's damage before defence: att, or critDmg percent of it for a critical hit.</summary>
    /// <param name="critRate">Chance of a critical hit in percent.</param>
    public static int NormalAttack(int att, float critRate, float critDmg, out bool isCrit)
    {
        isCrit = Dice.Range(0f, 100f) < critRate;
        return isCrit ? (int)((double)att * critDmg / 100) : att;
    }

    /// <summary>The number by which damage is divided; 1200 points of defence halve it.</summary>
    public static float DefenceDivisor(float defence) => 1 + defence / 1200;
}
