namespace Game.Fight.Combat.Damage;

/// <summary>A fighter's bonuses in percent, set by cards and challenge rules. Mostly the damage calculation reads them.</summary>
public sealed class StatBonusHandler
{
    public int bonusCritRate;   // added to the chance of a critical hit
    public int bonusCritDamage;   // added to the damage of critical hits, in percent of a normal hit
    public int bonusAtkDamage;
    public int bonusMeleeAtkDamage;   // counts for melee fighters, and for the hunters while Zeduz is active
    public int bonusRangeAtkDamage;   // counts for ranged fighters, and for the hunters while Rovo is active
    public int bonusMeleeCritRate;   // counts for melee fighters, and for the hunters while Zeduz is active
    public int bonusRangeCritRate;   // counts for ranged fighters, and for the hunters while Rovo is active
    public int healthCheckPointBonus;   // added to the percentage of health that a fountain restores
    public int bonusMaxHealth;
    public int bonusDefence;
    public int bonusMoveSpeed;   // only for enemies: hunters run at the same speed
    public int coolDownTimeDecreaseBonus;   // how much shorter the cooldowns of both hunters' skills are
    public int coolDownTimeDecreaseBonusZeduz;   // added to that for Zeduz's skills
    public int coolDownTimeDecreaseBonusRovo;   // added to that for Rovo's skills
    public float bombRange = 100;   // blast radius of the hunters' bombs; 100 is normal
    public float healthRecoveryRate = 1;   // not a percentage: factor on the health that a fountain restores

    public void Clear()
    {
        bonusCritRate = bonusCritDamage = bonusAtkDamage = bonusMeleeAtkDamage = bonusRangeAtkDamage = 0;
        bonusMeleeCritRate = bonusRangeCritRate = healthCheckPointBonus = bonusMaxHealth = bonusDefence = bonusMoveSpeed = 0;
        coolDownTimeDecreaseBonus = coolDownTimeDecreaseBonusZeduz = coolDownTimeDecreaseBonusRovo = 0;
        bombRange = 100;
        healthRecoveryRate = 1;
    }
}
