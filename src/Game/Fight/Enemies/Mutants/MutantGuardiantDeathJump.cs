using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The guardian jumps twice, each time onto where the target stood when it crouched. Then it rests.</summary>
public sealed class MutantGuardiantDeathJump : EnemyMove
{
    const float JumpHeight = 3.6f;   // in units

    [Cell("stand s")] public float timeStand = 2;   // seconds of the rest after the second jump
    const string comboName = "attack/combo_3_";
    [NamesEffect] public string groundImpactObj = "wave-stomp", jumpObj = "dust-jump";

    Effecter groundImpactEffecter = null!;   // the wave of dust where the guardian lands
    Effecter jumpEffecter = null!;   // dust where it takes off
    bool isJump;   // whether the guardian has left the ground in the current jump

    protected override void OnInit() => (groundImpactEffecter, jumpEffecter) = (MakeEffect(groundImpactObj), MakeEffect(jumpObj));

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs);
        for (var jump = 1; jump <= 2; jump++)
        {
            var goal = TargetSpot;
            TurnToTarget();
            yield return PlayThrough(comboName, "1");

            isJump = false;
            Play(character, comboName, "2");
            Enemy.animControl.AddAnim(comboName, "3", true);
            while (!isJump) yield return Wait.Frame;
            foreach (var wait in Leap(goal, JumpHeight, Hit(0))) yield return wait;

            ShowLanding();
            yield return PlayThrough(comboName, "4");
            if (jump == 2)
            {
                isRest = true;
                Play(character, comboName, "5");
                yield return Wait.Seconds(timeStand);
            }
            yield return PlayThrough(comboName, "6");
        }
        EndAttack(character);
    }

    /// <summary>Lets the guardian leave the ground, where the animation marks it.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark.Name != "jump_tracking") return;
        isJump = true;
        jumpEffecter.Active(Enemy.Position, Enemy.GetFacing());
        PlaySound(Enemy.soundData.jumpSFXs);
    }

    void ShowLanding()
    {
        groundImpactEffecter.Active(Enemy.Position, Enemy.GetFacing());
        PlaySound(Enemy.soundData.landSFXs);
        CameraController.Instance?.ShakeCam(5, 0.5f);
    }
}
