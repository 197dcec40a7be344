using Engine.Physics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>
/// The ogre runs ahead and smashes the ground when he has hit something, has reached or passed the target, or comes to a wall.
/// </summary>
public sealed class MutantWarriorMadSmash : EnemyMove
{
    const float LongestRun = 3;   // seconds
    const float WallDistance = 3;   // the run ends this far from a wall, in units

    [Cell("run speed")] public float runSpeed = 10;   // units per second
    [Cell("rest s")] public float timeRest = 1;
    [Cell("min distance")] public float minDistance = 1;   // the run ends this close to the target, in units
    [NamesClip] public string comboName = "attack/combo_1_";
    [NamesEffect] public string trismashObj = "wave-stomp";

    Effecter trismashEffecter = null!;   // the wave of dust of a smash

    protected override void OnInit() => trismashEffecter = MakeEffect(trismashObj);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName, "1");

        Enemy.isRunning = true;
        Play(character, comboName, "2", loop: true);
        foreach (var wait in Rush(runSpeed, LongestRun, () => IsWayFree() && !Enemy.CheckAttack(Hit(0)))) yield return wait;

        yield return PlayThrough(comboName, "3");
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    /// <summary>Whether the target is still ahead and no wall is near. Platforms that can be jumped through do not count.</summary>
    bool IsWayFree() =>
        Controller.Target is { } target
        && (target.GetTransfrom().Position.X - Enemy.Object.Position.X) * Enemy.GetFacing() > minDistance
        && Physics.Ray(Enemy.GetMidPos(), new System.Numerics.Vector2(Enemy.GetFacing(), 0), WallDistance, Enemy.groundLayer)
            is not { IsHit: true, Collider.IsOneWay: false };

    /// <summary>Also shakes the picture and plays a heavy step, where the animation marks it.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark.Name == "shake") HeavyStep(mark);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        trismashEffecter.Active(Enemy.Object.Position, Enemy.GetFacing());
        Swing(Hit(0));
    }
}
