/*
 * Plays a single clip and lets its marks time the move. The "jump_tracking" mark starts the leap
 * and the dust, and OnAttackTracking deals hit 0 and shows the trail. DoAttack itself only waits
 * for the clip, rests and ends the move. OnInit makes both effects that these callbacks use.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The assassin leaps onto the target, slashes and rests.</summary>
public sealed class GoblinAssassinAttack : EnemyMove
{
    [Cell("jump s")] public float totalTimeJump = 0.55f;   // seconds of the leap
    [Cell("rest s")] public float timeRest = 1;
    [NamesClip] public string comboName = "attack/combo_2";
    [NamesEffect] public string slashEffect = "slash-3-short-demon", smokeEffect = "dust-jump";

    Effecter currentSlash = null!;
    Effecter currentSmoke = null!;   // dust where the assassin takes off

    protected override void OnInit() => (currentSlash, currentSmoke) = (MakeEffect(slashEffect), MakeEffect(smokeEffect));

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        Enemy.animControl.Rest("");
        // The rest belongs to the move: EndAttack runs only after timeRest, so a longer rest also
        // delays the end.
        yield return Wait.Seconds(timeRest);
        EndAttack(character);
    }

    /// <summary>Also starts the leap, where the animation marks it.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        // Without a target he neither turns nor leaps, and no dust appears, but the clip plays on.
        if (mark.Name != "jump_tracking" || Controller.Target is not { } target) return;
        // Read at takeoff, not when the move begins, so the leap aims at where the target stands
        // now.
        var x = target.GetTransfrom().Position.X;
        Enemy.FaceCheck(x);
        Enemy.JumpToTarget(x, totalTimeJump);
        currentSmoke.Active(Enemy.Object.Position, Enemy.GetFacing());
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Swing(Hit(0));
        ShowTrail(currentSlash);
    }
}
