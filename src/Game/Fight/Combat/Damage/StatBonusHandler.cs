namespace Game.Fight.Combat.Damage;

/// <summary>A fighter's bonuses in percent. Cards and challenge rules set them, and mostly the damage calculation reads them.</summary>
public sealed class StatBonusHandler
{
    public int bonusCritRate;
    public int bonusCritDamage;
    public int bonusAtkDamage;
    public int bonusMeleeAtkDamage;
    public int bonusRangeAtkDamage;
    public int bonusMeleeCritRate;
    public int bonusRangeCritRate;
    public int healthCheckPointBonus;   // added to the health that a fountain restores
    public int bonusMaxHealth;
    public int bonusDefence;
    public int bonusMoveSpeed;
    public int coolDownTimeDecreaseBonus;
    public int coolDownTimeDecreaseBonusZeduz;
    public int coolDownTimeDecreaseBonusRovo;
    public float bombRange = 100;   // blast radius of the hunters' bombs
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
