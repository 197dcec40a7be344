/*
 * Leaves the course of the attack to SlashInStages and hangs the rest on animation marks: a scream
 * shows a wave, a flip turns the giant to its target, and each tracked attack slashes with the
 * prepared effects. Those effects are made in OnInit, once per clone.
 */
using Engine.Skeletons;
using Engine.Time;
using Game.Combat.Effects;
using Game.Combat.Fighters;
using Game.Data;
using Game.Enemies;
using Game.Enemies.Goblins;
using Game.EnemyMoves.Shared;

namespace Game.EnemyMoves.Goblins;

/// <summary>The giant's growl, two strikes and a breath.</summary>
public sealed class GiantSoldierAttack1 : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeRest = 1;
    public string screamEffect = "wave-stomp", slashEffect = "slash-2-mid", strikeEffect = "slash-3-mid";

    Effecter screamEff = null!;
    Effecter[] slashEff = [];

    protected override void OnInit()
    {
        screamEff = Effect(screamEffect);
        slashEff = [Effect(slashEffect), Effect(strikeEffect)];
    }

    protected override IEnumerable<Wait> DoAttack(Character character) => SlashInStages(timeRest);

    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        // The cast means that only an EnemyGoblin can play this move. Without a mouth point the
        // wave starts at the enemy's own position.
        if (mark.Name == "scream_tracking") screamEff.Active((((EnemyGoblin)Enemy).mouthTrans ?? Enemy.Object).Position, Enemy.GetFacing());
        else if (mark.Name == "flip") TurnToTarget();
    }

    protected override void OnAttackTracking(AnimationEvent mark) => Slash(slashEff);
}
