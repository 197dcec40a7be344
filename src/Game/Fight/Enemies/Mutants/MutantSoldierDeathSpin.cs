using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant slashes, turns toward its target, slashes again and rests.</summary>
public sealed class MutantSoldierDeathSpin : EnemyMove
{
    [Cell("rest s")] public float timeRest = 1;
    [NamesEffect] public string screamEffect = "dust-land", slashEffect = "slash-4-long-demon", strikeEffect = "slash-2-long-demon";

    Effecter screamEff = null!;   // dust at its feet while it roars
    Effecter[] slashEff = [];   // the trail of each slash

    protected override void OnInit()
    {
        screamEff = MakeEffect(screamEffect);
        slashEff = [MakeEffect(slashEffect), MakeEffect(strikeEffect)];
    }

    protected override IEnumerable<Wait> DoAttack(Character character) => SlashTwice(timeRest);

    /// <summary>Also turns toward the target before the second slash, and roars after it.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark.Name == "scream_tracking")
        {
            PlaySound(Enemy.soundData.growlSFXs);
            screamEff.Active(Enemy.Position, Enemy.GetFacing());
            CameraController.Instance?.ShakeCam(2, 0.4f);
        }
        else if (mark.Name == "flip") TurnToTarget();
    }

    protected override void OnAttackTracking(AnimationEvent mark) => Slash(slashEff);
}
