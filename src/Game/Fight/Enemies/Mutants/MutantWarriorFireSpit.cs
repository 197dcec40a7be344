using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The ogre spits a fireball in a high arc. It comes down where the target stood.</summary>
public sealed class MutantWarriorFireSpit : EnemyMove
{
    [Cell("gravity scale")] public float gravityScale = 3;   // factor on the fireball's gravity
    public bool isLowAngle;   // whether the fireball flies in a flat arc instead
    [NamesClip] public string comboName = "attack/combo_3";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs, 0.3f);
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        if (Controller.Target is not { } target || Hit(0) is not { } hit) return;
        PoolingManager.Instance?.GetMageOrbSkill()
            .SetUpLaunch(Enemy, hit, target.GetTransfrom().Position, hit.speed, isLowAngle, ((MutantWarrior)Enemy).mouthTrans, gravityScale);
    }
}
