using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>A mutant or boss. While it is on fire, it damages itself too.</summary>
public abstract class MutantEnemy : EnemyController
{
    const float LungeDistance = 1.8f;   // distance to the target at which a lunge stops, in units

    double timerBurning;   // game time of the next damage by its own fire
    bool isLunging;   // whether an attack is moving the mutant forward

    protected MutantEnemiesAttackHolder? mutantHolder => (MutantEnemiesAttackHolder?)attackHolder;
    public MutantEnemiesAttackHolder? GetMutantHolder() => mutantHolder;

    protected override NormalEnemiesAttackHolder NewMoves() => new MutantEnemiesAttackHolder();

    /// <summary>Whether damage from its own fire can stagger the mutant.</summary>
    protected virtual bool StaggersFromOwnFire => false;

    /// <summary>Also damages a burning mutant by its own fire.</summary>
    public override void BatchUpdate()
    {
        if (CanAct) BurnSelf();
        base.BatchUpdate();
    }

    /// <summary>Damages a burning mutant by its own fire, at intervals.</summary>
    void BurnSelf()
    {
        if (mutantHolder is not { isBurning: true } || Clock.Now <= timerBurning) return;
        var info = SheetDataManager.Instance.gameInfo;
        timerBurning = Clock.Now + info.selfBurnTime;
        var (attacker, skill, byBow) = (lastDmgSource, lastDmgSkillSource, wasHitByBow);
        Hurt(info.selfBurnDmg * cInfo.hp / 100, this, battleEffectType: BattleEffectType.Burn, cantGetHit: !StaggersFromOwnFire, isFirstHit: true);
        (lastDmgSource, lastDmgSkillSource, wasHitByBow) = (attacker, skill, byBow);   // if the mutant dies of its fire, its last attacker gets the kill
    }

    /// <summary>Steps forward, but stops right in front of the target, so that both figures can be seen.</summary>
    public override void MoveWhileAttacking(float speed)
    {
        isLunging = speed > 0 && !isCC;
        base.MoveWhileAttacking(isLunging && IsTargetClose ? 0 : speed);
    }

    /// <summary>Also ends a lunge right in front of the target.</summary>
    public override void Step(float seconds)
    {
        base.Step(seconds);
        if (isLunging && IsTargetClose) MoveWhileAttacking(0);
    }

    /// <summary>Whether the target is right in front of the mutant, or anywhere behind it.</summary>
    bool IsTargetClose => Controller.Target is { } target && (target.GetTransfrom().Position.X - Object.Position.X) * GetFacing() < LungeDistance;

    /// <summary>Also puts out its fire.</summary>
    public override void Dead()
    {
        base.Dead();
        mutantHolder?.StopBurning();
    }
}
