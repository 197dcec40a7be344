using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Ogres;

/// <summary>The ogre jumps twice, each time onto where the target stood when he crouched. Then he rests.</summary>
public sealed class GoblinOgreGuardAttack2 : EnemyMove
{
    const float JumpHeight = 4.5f;   // in units
    const float SecondsToTakeOff = 0.12f;   // from the start of the jump's animation until he leaves the ground

    [Cell("stand s")] public float timeStand = 2;   // seconds of the rest after the second jump
    [NamesClip] public string comboName = "attack/combo_3_";
    [NamesEffect] public string groundImpactObj = "wave-stomp", jumpObj = "dust-jump";

    Effecter groundImpactEffecter = null!;   // the wave of dust where the ogre lands
    Effecter jumpEffecter = null!;   // dust where he takes off

    protected override void OnInit() => (groundImpactEffecter, jumpEffecter) = (MakeEffect(groundImpactObj), MakeEffect(jumpObj));

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs);
        foreach (var wait in Jump()) yield return wait;
        yield return PlayThrough(comboName, "4");
        yield return PlayThrough(comboName, "6");

        foreach (var wait in Jump()) yield return wait;
        isRest = true;
        yield return PlayThrough(comboName, "4");
        Play(character, comboName, "5");
        yield return Wait.Seconds(timeStand);
        yield return PlayThrough(comboName, "6");
        EndAttack(character);
    }

    /// <summary>Crouches, leaps to where the target stood at the start, and lands with a wave of dust.</summary>
    IEnumerable<Wait> Jump()
    {
        var goal = TargetSpot;
        TurnToTarget();
        yield return PlayThrough(comboName, "1");
        Play(Enemy, comboName, "2");
        Enemy.animControl.AddAnim(comboName, "3", isLoop: true);
        yield return Wait.Seconds(SecondsToTakeOff);

        jumpEffecter.Active(Enemy.Object.Position, Enemy.GetFacing());
        PlaySound(Enemy.soundData.jumpSFXs);
        foreach (var wait in Leap(goal, JumpHeight, Hit(0))) yield return wait;

        groundImpactEffecter.Active(Enemy.Object.Position, Enemy.GetFacing());
        CameraController.Instance?.ShakeCam(5, 0.5f);
        PlaySound(Enemy.soundData.landSFXs);
    }
}
