using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Bosses;
using Game.Fight.EnemyMoves.Mutants;

namespace Game.Fight.EnemyMoves.Bosses;

/// <summary>The ape's moves. He opens with a salvo of goblins and fires the next one as soon as he may and there is room for more.</summary>
public sealed class KingKongHolder : MutantEnemiesAttackHolder
{
    /// <summary>Game time at which the next salvo is due.</summary>
    double timerCD;

    KingKongGoblinLaunch goblinLaunch => Occasion<KingKongGoblinLaunch>()!;

    public override void SetUp()
    {
        base.SetUp();
        LaunchNext();
    }

    /// <summary>The next move is a salvo.</summary>
    public void LaunchNext() => timerCD = 0;

    public override bool AttackWithRange(Character character, float distance)
    {
        if (!CanAttack(character)) return false;
        if (Clock.Now < timerCD || ((KingKong)character).ChildrenAlive >= goblinLaunch.maxSum) return base.AttackWithRange(character, distance);

        timerCD = Clock.Now + goblinLaunch.timeCD;
        Begin(character, goblinLaunch);
        return true;
    }

    public override void CancelAttack(Character character)
    {
        base.CancelAttack(character);
        goblinLaunch.CanelAttack(character);
    }
}
