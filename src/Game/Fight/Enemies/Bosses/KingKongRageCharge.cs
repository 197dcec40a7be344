using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The ape drums on his chest, runs to where the target stood, and smashes the ground with his fists.</summary>
public sealed class KingKongRageCharge : EnemyMove
{
    [Cell("rest s")] public float restTime = 0.5f;
    [Cell("min distance")] public float minDistance = 0.3f;   // the run ends this close to the goal, in units
    [NamesClip] public string comboName = "attack/combo_2_";
    [NamesEffect] public string trail = "RushTrail", impact = "plunge-hit";

    Effecter runTrail = null!, smashImpact = null!;

    protected override void OnInit() => (runTrail, smashImpact) = (MakeEffect(trail), MakeEffect(impact));

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        if (Controller.Target is not null)
        {
            var goal = TargetSpot;
            TurnToTarget();
            yield return PlayThrough(comboName, "1");
            runTrail.Active(Enemy.Object.Position, Enemy.GetFacing()).SetParent(Enemy.Object);
            foreach (var wait in RunTo(goal, listHits[0].speed, minDistance)) yield return wait;
            runTrail.Stop();
        }
        yield return PlayThrough(comboName, "2");
        yield return RestFor(restTime);
        EndAttack(character);
    }

    /// <summary>Also growls while he drums on his chest.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "pre_attack_tracking", Text: "start" }) PlaySound(Enemy.soundData.growlSFXs);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("KingKongRageCharge.impactSFX");
        Enemy.CheckAttack(Hit(0));
        isRest = true;
        smashImpact.Active(Enemy.Object.Position with { X = Enemy.hitBox.Bounds.Centre.X }, Enemy.GetFacing());
    }

    /// <summary>Also ends the trail of his run, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        runTrail.Stop();
        base.EndAttack(character);
    }
}
