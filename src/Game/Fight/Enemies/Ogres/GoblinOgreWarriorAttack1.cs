using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Ogres;

/// <summary>The ogre leaps to where the target stood and slams down with his belly.</summary>
public sealed class GoblinOgreWarriorAttack1 : EnemyMove
{
    const float JumpHeight = 4;   // in units

    [NamesClip] public string comboName = "attack/combo_3_";
    [NamesEffect] public string groundImpactObj = "wave-stomp";

    Effecter groundImpactEffecter = null!;   // the wave of dust where he lands

    protected override void OnInit() => groundImpactEffecter = MakeEffect(groundImpactObj);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        var goal = TargetSpot;
        yield return PlayThrough(comboName, "1");
        PlaySound(Enemy.soundData.growlSFXs);
        PlaySound(Enemy.soundData.jumpSFXs);
        Play(character, comboName, "2", loop: true);

        foreach (var wait in Leap(goal, JumpHeight, Hit(0), onFalling: () => Play(character, comboName, "3", loop: true))) yield return wait;

        CameraController.Instance?.ShakeCam(5, 0.5f);
        Enemy.soundHandler?.Play("GoblinOgreWarriorAttack1.impactSFX");
        yield return PlayThrough(comboName, "4");
        EndAttack(character);
    }

    /// <summary>Hits again when he slams down. The fall itself already hits.</summary>
    protected override void OnAttackTracking(AnimationEvent mark)
    {
        groundImpactEffecter.Active(Enemy.Object.Position, Enemy.GetFacing());
        Enemy.CheckAttack(Hit(1));
        isRest = true;
    }
}
