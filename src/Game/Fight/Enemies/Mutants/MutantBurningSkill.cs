using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant sets itself on fire. Reach and hit of this move are those of the fire.</summary>
public sealed class MutantBurningSkill : EnemyMove, ISelfIgnition
{
    [Cell("burns after s")] public float timeToBurn = 30;   // seconds from its entrance until it sets itself on fire
    public float timeDelayBurnAround = 0.5f;   // seconds between two hits of the fire
    [NamesClip] public string comboName = "attack/mutant/combo_3";
    [NamesEffect] public string castEffectGO = "fire-pit-start";

    Effecter castEffectPS = null!;   // flames in front of it, shortly before it begins to burn

    float ISelfIgnition.timeToBurn => timeToBurn;

    protected override void OnInit() => castEffectPS = MakeEffect(castEffectGO);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        ((MutantEnemiesSoldierHolder)att).Ignite(character, this, timeDelayBurnAround);
        EndAttack(character);
    }

    /// <summary>
    /// Shows the flames and hits the fighters in the hitbox twice, each time with the mutant's full attack. It burns only from
    /// the end of the animation.
    /// </summary>
    protected override void OnAttackTracking(AnimationEvent mark)
    {
        castEffectPS.Active(Enemy.Object.Position with { X = Enemy.hitBox.Bounds.Centre.X });
        Swing(hit: null);
        Enemy.CheckAttack(hit: null);
    }
}
