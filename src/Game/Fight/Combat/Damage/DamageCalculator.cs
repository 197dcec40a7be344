using Engine;

namespace Game.Fight.Combat.Damage;

/// <summary>Rolls the critical hit.</summary>
public static class DamageCalculator
{
    public static int NormalAttack(int att, float critRate, float critDmg, out bool isCrit)
    {
        isCrit = Dice.Range(0f, 100f) < critRate;
        return isCrit ? (int)((double)att * critDmg / 100) : att;
    }
}
