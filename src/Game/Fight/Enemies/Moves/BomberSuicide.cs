using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Moves;

/// <summary>A dying bomber lights his fuse, runs at the hunters for a moment, and explodes. Nothing can interrupt him.</summary>
public sealed class BomberSuicide : EnemyMove
{
    /// <summary>The bomber stops below a target that is less than this far to his left or right, in units.</summary>
    const float RightBelow = 0.3f;

    [Cell("follows s")] public float timeFollowPlayer = 1;   // longest run, in seconds
    [Cell("blast radius")] public float rangeBomb = 2;   // in units

    /// <summary>Distance to the target at which the bomber stops running, in units.</summary>
    public float minDistance = 1.2f;
    [NamesClip] public string comboName = "";   // beginning of the names of its three clips, which end in a number

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName, "1");
        Play(Enemy, comboName, "2", loop: true);
        for (var left = timeFollowPlayer; left > 0 && Enemy.GetDistance() > minDistance && Controller.Target is { } target; left -= Clock.FrameSeconds)
        {
            var x = target.GetTransfrom().Position.X;
            var isBelow = Math.Abs(x - Enemy.Position.X) < RightBelow;
            if (!isBelow) Enemy.FaceCheck(x);
            Enemy.rb.Velocity = Enemy.rb.Velocity with { X = isBelow ? 0 : listHits[0].speed * Enemy.GetFacing() };
            yield return Wait.Frame;
        }
        Enemy.StopImediatelyWithOutAnim(0);
        yield return PlayThrough(comboName, "3");

        Enemy.soundHandler?.Play("BomberSuicide.explodeSFX");
        CameraController.Instance?.ShakeCam(4, 0.5f);
        Blast(EffectEnemyName.BomberSuicideExplode, rangeBomb, Hit(0));
        EndAttack(character);
        ((IBomber)character).OnDead();
    }

    /// <summary>Does nothing: the explosion cannot be cancelled.</summary>
    public override void CanelAttack(Character character) { }
}
