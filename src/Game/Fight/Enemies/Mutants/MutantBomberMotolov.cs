using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The bomb king throws a bottle that sets the ground on fire, and in his second act one with each hand.</summary>
public sealed class MutantBomberMotolov : EnemyMove
{
    [Cell("bomb angle")] public float bombAngle = 20;   // of the throw, in degrees above the line to the target

    /// <summary>Distance below which the bomb king runs from the hunters, in units.</summary>
    [Cell("min distance")] public float minDistance = 2;
    [Cell("fire pit s")] public float timeAliveFirePit = 4;   // seconds for which the ground burns
    [Cell("rest s")] public float timeRest = 1;
    [NamesClip] public string comboName = "attack/mutant/combo_1_1";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs, 0.3f);
        yield return PlayThrough(comboName);
        if (((MutantBomber)Enemy).isInSecondAct) yield return PlayThrough(comboName);
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        var king = (MutantBomber)Enemy;
        PlaySound(king.soundData.attackSFXs);
        king.SetCurrentBombTrans(isLeft: count++ % 2 == 1);
        king.InitMotolov(Hit(0), Hit(1), bombAngle, timeAliveFirePit);
    }
}
