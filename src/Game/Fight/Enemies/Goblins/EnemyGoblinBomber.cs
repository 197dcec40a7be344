using Engine.Objects;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin bomber, small or giant. A dying small one runs at the hunters and explodes.</summary>
public sealed class EnemyGoblinBomber : EnemyController, IBomber
{
    const float LongestDeath = 5;   // seconds until his death counts even without an explosion

    public GameObject leftHandBombTrans = null!, rightHandBombTrans = null!;

    bool isDeadSuicide;   // his death has ended

    protected override NormalEnemiesAttackHolder NewMoves() => new BomberAttackHolder();

    public override void SetUp(BaseStatData statData)
    {
        base.SetUp(statData);
        isDeadSuicide = false;
    }

    /// <summary>Throws a bomb with the left or the right hand.</summary>
    /// <param name="bombAngle">In degrees, above the way to the target.</param>
    public void InitNormalBomb(ComboHit? hit, float bombAngle, bool isLeft) =>
        PoolingManager.Instance?.GetBomberNormalBomb().SetUp(this, isLeft ? leftHandBombTrans : rightHandBombTrans, hit, bombAngle);

    /// <summary>Throws a bomb that scatters small ones with a hit of their own.</summary>
    /// <param name="bombAngle">In degrees, above the way to the target.</param>
    public void InitBigBomb(ComboHit? hit, ComboHit? smallHit, float bombAngle) =>
        PoolingManager.Instance?.GetBomberBigBomb().SetUp(this, rightHandBombTrans, hit, smallHit, bombAngle);

    /// <summary>A small bomber runs at the hunters and explodes. A giant one dies as other enemies do.</summary>
    public override void Dead()
    {
        if (isDead) return;
        if (isGiant)
        {
            base.Dead();
            return;
        }
        Predead();
        isMoving = false;
        CallLater(OnDead, LongestDeath);
        ((BomberAttackHolder)attackHolder!).Suicide(this);
    }

    /// <summary>Hides him after the explosion, which leaves no body, and reports his death. Later calls do nothing.</summary>
    public void OnDead()
    {
        if (isDeadSuicide) return;
        isDeadSuicide = true;
        CancelCall(OnDead);
        RaiseDie(lastDmgSource, lastDmgSkillSource);
        Hide();
    }
}
