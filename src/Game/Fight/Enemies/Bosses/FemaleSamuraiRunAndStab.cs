using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The samurai crouches, runs to where the target stood, and stabs.</summary>
public sealed class FemaleSamuraiRunAndStab : EnemyMove
{
    const float WarningSeconds = 0.45f;   // for which she crouches before the run

    [Cell("rest s")] public float breathTime = 0.5f;
    [Cell("min distance")] public float minDistance = 0.3f;   // the run ends this close to the goal, in units
    [NamesClip] public string stance = "appear/tussock";   // the crouch before the run
    [NamesClip] public string comboName = "attack/combo_3";   // the stab
    [NamesEffect] public string effect = "slash-5-long-demon";

    Effecter selected = null!;   // the trail of the stab

    protected override void OnInit() => selected = MakeEffect(effect);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Enemy.FaceCheck(Controller.Target?.GetTransfrom().Position.X ?? 0);
        Play(Enemy, stance, loop: true);
        yield return Wait.Seconds(WarningSeconds);
        foreach (var wait in RunToTarget(listHits[0].speed, minDistance)) yield return wait;
        yield return PlayThrough(comboName);
        yield return RestFor(breathTime);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("FemaleSamuraiRunAndStab.impactSFX");
        CameraController.Instance?.ShakeCam(0.5f, 0.5f);
        ShowTrail(selected);
        Enemy.CheckAttack(Hit(0));
        isRest = true;
    }
}
