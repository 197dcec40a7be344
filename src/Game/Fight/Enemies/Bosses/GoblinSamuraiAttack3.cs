using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The goblin samurai leaps three times, each time to where the target stands then, and slashes when he lands.</summary>
public sealed class GoblinSamuraiAttack3 : SamuraiMove
{
    [Cell("rest s")] public float breathTime = 0.5f;
    [Cell("jump s")] public float totalTimeJump = 0.55f;   // seconds of each leap
    [NamesClip] public string comboName = "attack/combo_3";
    [NamesEffect] public string jumpObj = "dust-jump", groundingObj = "dust-land";

    Effecter jumpEffecter = null!;   // dust where he takes off
    Effecter groundingEffecter = null!;   // dust where he lands

    protected override void OnInit() => (jumpEffecter, groundingEffecter) = (MakeLargeEffect(jumpObj), MakeLargeEffect(groundingObj));

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        Samurai.FaceCheck();
        yield return PlayThrough(comboName);
        Samurai.FaceCheck();
        yield return PlayThrough(comboName, "b");
        yield return RestFor(breathTime);
        yield return PlayThrough("idle/change");
        EndAttack(character);
    }

    /// <summary>Also starts each leap, where the animation marks it.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is not { Name: "jump_tracking", Text: "start" } || Controller.Target is not { } target) return;
        Enemy.JumpToTarget(target.GetTransfrom().Position.X - BladeLength * Enemy.GetFacing(), totalTimeJump);
        jumpEffecter.Active(Enemy.Object.Position, Enemy.GetFacing());
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        PlaySound(Enemy.soundData.attackSFXs[2]);
        Enemy.CheckAttack(Hit(0));
        groundingEffecter.Active(Enemy.Object.Position, Enemy.GetFacing());
    }
}
