using Engine;

namespace Game.Fight.Combat.Damage;

/// <summary>Rolls the critical hit.</summary>
public static class DamageCalculator
{
    public static int NormalAttack(int att, int critRate, int critDmg, out bool isCrit)
    {
        isCrit = Dice.Range(0, 100) < critRate;
        return isCrit ? (int)((long)att * critDmg / 100) : att;
    }
}
