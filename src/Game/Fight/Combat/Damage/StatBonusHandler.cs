namespace Game.Fight.Combat.Damage;

/// <summary>A fighter's bonuses in percent. Cards and challenge rules set them, and mostly the damage calculation reads them.</summary>
public sealed class StatBonusHandler
{
    public int bonusCritRate;   // added to the chance of a critical hit
    public int bonusCritDamage;   // added to the damage of critical hits, in percent of the attack
    public int bonusAtkDamage;
    public int bonusMeleeAtkDamage;   // only counts while the fighter attacks from nearby
    public int bonusRangeAtkDamage;   // only counts while the fighter attacks from a distance
    public int bonusMeleeCritRate;   // only counts while the fighter attacks from nearby
    public int bonusRangeCritRate;   // only counts while the fighter attacks from a distance
    public int healthCheckPointBonus;   // added to the percentage of health that a fountain restores
    public int bonusMaxHealth;
    public int bonusDefence;
    public int bonusMoveSpeed;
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
