using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The archer runs up, stabs, and leaps away from the target.</summary>
public sealed class GoblinArcherAttack1 : EnemyMove
{
    const float LeapSpeed = 15;   // units per second, both sideways and up

    [Cell("min distance")] public float minDistance = 2;   // the run ends this close to the goal, in units
    [Cell("run speed")] public int speed = 200;   // 50 means one unit per second
    [NamesClip] public string comboName = "attack/combo_2";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        foreach (var wait in RunToTarget(speed, minDistance)) yield return wait;
        yield return PlayThrough(comboName);

        Enemy.animControl.SetAnim("jumpback/start");
        Enemy.animControl.AddAnim("jumpback/mid", true);
        Enemy.rb.Velocity = new Vector2(((EnemyGoblinAcher)Enemy).GetDirectToJump(), 1) * LeapSpeed;
        for (Enemy.isAirborne = true; Enemy.isAirborne; Enemy.CheckAirBorne()) yield return Wait.Frame;
        Enemy.StopImediatelyWithOutAnim(0);
        yield return PlayThrough("jumpback/end");
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("GoblinArcherAttack1.stabSFX");
        Enemy.CheckAttack(Hit(0));
    }
}
