/*
 * Plays a lighting animation, chases the target for a limited time, plays the burst and then
 * explodes. The move is ended before OnDead is called, and the cast there means that only a
 * MutantBomber can play it to the end.
 */
using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Combat;
using Game.Data;
using Game.Enemies;
using Game.Shell.Sound;

namespace Game.EnemyMoves;

/// <summary>The dying boss lights his own fuse, runs at the hunters for a moment, and bursts. Nothing stops it.</summary>
public sealed class MutantBomberSuicide : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeFollowPlayer = 1;
    [Cell(1, 9)] public float rangeBomb = 2;

    /// <summary>Near enough to burst.</summary>
    public float minDistance = 1.2f;
    public string comboName = "mutant/attack/combo_2_";
    static readonly string? explodeSFX = SoundCatalogue.Clip("MutantBomberSuicide.explodeSFX");

    protected override IEnumerator<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName + "1");
        Play(Enemy, comboName + "2", loop: true);
        // Stops at whichever comes first: the time is used up, the target is within minDistance,
        // or there is no target.
        for (var left = timeFollowPlayer; left > 0 && Enemy.GetDistance() > minDistance && Controller.Target is { } target; left -= Clock.FrameSeconds)
        {
            Enemy.FaceCheck(target.GetTransfrom().Position.X);
            // Only X is replaced, so a fall goes on unhindered. The pace comes from the first hit,
            // so the list must not be empty.
            Enemy.rb.Velocity = Enemy.rb.Velocity with { X = listHits[0].speed * Enemy.GetFacing() };
            yield return Wait.Frame;
        }
        Enemy.StopImediatelyWithOutAnim(0);
        yield return PlayThrough(comboName + "3");
        Explode();
        EndAttack(character);
        ((MutantBomber)character).OnDead();
    }

    void Explode()
    {
        var here = Enemy.Object.Position;
        Say(explodeSFX);
        CameraController.Instance?.ShakeCam(4, 0.5f);
        EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.BomberSuicideExplode).Active(here + Vector2.UnitY);
        // Whatever the circle finds on the hit layer only triggers the blow; the player instance
        // receives it.
        if (Physics.FirstInCircle(here, rangeBomb, Enemy.hitLayer) != null && PlayerController.Instance is { } player)
            Enemy.GetAttackHandler().Attack(player, isFinalAttack: false, isUpdate: true, Hit(0));
    }

    /// <summary>
    /// Does nothing, so a cancel that arrives here leaves the run going.
    /// </summary>
    public override void CanelAttack(Character character) { }
}
