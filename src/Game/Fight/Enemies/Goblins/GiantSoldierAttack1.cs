using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The giant soldier runs up, growls, slashes twice and rests.</summary>
public sealed class GiantSoldierAttack1 : EnemyMove
{
    const float RunSpeed = 450;   // 50 means one unit per second
    const float MinDistance = 2.6f;   // the run ends this close to the goal, in units

    [Cell("rest s")] public float timeRest = 1;
    [NamesEffect] public string screamEffect = "jump-double", slashEffect = "slash-2-mid-demon", strikeEffect = "slash-3-mid-demon";

    Effecter screamEff = null!;   // at the mouth
    Effecter[] slashEff = [];   // the trail of each slash

    protected override void OnInit()
    {
        screamEff = MakeEffect(screamEffect);
        slashEff = [MakeEffect(slashEffect), MakeEffect(strikeEffect)];
    }

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        foreach (var wait in RunToTarget(RunSpeed, MinDistance)) yield return wait;
        foreach (var wait in SlashTwice(timeRest)) yield return wait;
    }

    /// <summary>Also turns toward the target before the second slash, and shows the scream after it.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark.Name == "scream_tracking") screamEff.Active((((EnemyGoblin)Enemy).mouthTrans ?? Enemy.Object).Position, Enemy.GetFacing());
        else if (mark.Name == "flip") TurnToTarget();
    }

    protected override void OnAttackTracking(AnimationEvent mark) => Slash(slashEff);
}
