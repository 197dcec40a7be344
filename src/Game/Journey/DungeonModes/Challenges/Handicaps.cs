using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Bosses;
using Game.Fight.Hunters;
using Game.Journey.Dungeon.Rules;

namespace Game.Journey.DungeonModes.Challenges;

/// <summary>Lowers the hunters' critical chance.</summary>
public sealed class LowCritRateChallengeSO : DungeonChallengeDataSO
{
    public override void OnApplyBuff() => PlayerController.Instance!.statBonusHandler.bonusCritRate -= Strength;
}

/// <summary>Fountains heal less.</summary>
public sealed class LowRegenChallengeSO : DungeonChallengeDataSO
{
    public override void OnApplyBuff() => PlayerController.Instance!.statBonusHandler.healthRecoveryRate = 1 - Strength / 100f;
}

/// <summary>A rule that makes every enemy stronger when it spawns.</summary>
public abstract class MonsterChallengeSO : DungeonChallengeDataSO
{
    public sealed override void OnCharacterSpawn(Character character)
    {
        if (character is not PlayerController) Strengthen(character, character.statBonusHandler);
    }

    protected abstract void Strengthen(Character enemy, StatBonusHandler bonus);
}

/// <summary>Enemies deal more damage, in percent of what they usually deal in this dungeon.</summary>
public sealed class MonsterDamageIncreaseChallengeSO : MonsterChallengeSO
{
    /// <summary>Bonuses are a percentage of the full attack, of which only a part counts in some dungeons.</summary>
    protected override void Strengthen(Character enemy, StatBonusHandler bonus) =>
        bonus.bonusAtkDamage = (int)MathF.Round(Strength * GameController.Current!.enemyNeftAttack / 100f);
}

/// <summary>Enemies have more defence.</summary>
public sealed class MonsterDefIncreaseChallengeSO : MonsterChallengeSO
{
    protected override void Strengthen(Character enemy, StatBonusHandler bonus) => bonus.bonusDefence = Strength;
}

/// <summary>Raises the enemies' maximum health. They spawn with all of it.</summary>
public sealed class MonsterHPIncreaseChallengeSO : MonsterChallengeSO
{
    protected override void Strengthen(Character enemy, StatBonusHandler bonus)
    {
        bonus.bonusMaxHealth = Strength;
        enemy.currentHp = enemy.GetMaxHealth();
        enemy.UpdateStateUI();
    }
}

/// <summary>Enemies move faster.</summary>
public sealed class MonsterSpeedIncreaseChallengeSO : MonsterChallengeSO
{
    protected override void Strengthen(Character enemy, StatBonusHandler bonus) => bonus.bonusMoveSpeed = Strength;
}

/// <summary>Enemies regain a share of their health every few seconds. The samurai does not.</summary>
public sealed class MonsterHealthRegenChallengeSO : MonsterChallengeSO
{
    const int Seconds = 3;   // from one healing to the next

    protected override void Strengthen(Character enemy, StatBonusHandler bonus)
    {
        if (enemy is not EnemyGoblinSamurai) enemy.ActiveHealRegen(Strength, Seconds);
    }
}
