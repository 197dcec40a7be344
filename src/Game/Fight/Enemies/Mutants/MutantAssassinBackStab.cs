using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant vanishes, comes back right beside its target and slashes twice.</summary>
public sealed class MutantAssassinBackStab : EnemyMove
{
    [Cell("hidden s")] public float timeHide;
    [Cell("distance after hiding")] public float distanceAfterAppear = 1;   // from the target to where it comes back, in units
    [Cell("rest s")] public float timeRest = 1;
    const string comboName = "attack/combo_3_";
    [NamesEffect] public string hideEffectObj = "smoke-change", strikeEffectObj = "slash-3-mid-demon", prickEffectObj = "slash-5-mid-demon";

    Effecter hideEffect = null!;   // smoke where the mutant vanishes
    Effecter appearEffect = null!;   // smoke where it comes back
    Effecter[] attackEffect = [];   // the trail of each slash

    public override bool IsLow => true;

    protected override void OnInit()
    {
        (hideEffect, appearEffect) = (MakeEffect(hideEffectObj), MakeEffect(hideEffectObj));
        attackEffect = [MakeEffect(strikeEffectObj), MakeEffect(prickEffectObj)];
    }

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName, "1");
        hideEffect.Active(Enemy.Object.Position);
        Enemy.Vanish();
        yield return Wait.Seconds(timeHide);

        if (Controller.Target is { } target) Enemy.MoveWhileHidden(target.GetTransfrom().Position.X - distanceAfterAppear * Enemy.GetFacing());
        Enemy.Reappear();
        appearEffect.Active(Enemy.Object.Position);
        yield return PlayThrough(comboName, "2");
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark) => Slash(attackEffect);

    /// <summary>Also makes the assassin visible again, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        Enemy.Reappear();
        base.EndAttack(character);
    }
}
