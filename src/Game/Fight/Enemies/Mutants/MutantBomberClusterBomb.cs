using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The bomb king throws a big bomb that scatters small ones.</summary>
public sealed class MutantBomberClusterBomb : EnemyMove
{
    [Cell("bomb angle")] public int bombAngle = 20;   // of the throw, in degrees above the line to the target
    [Cell("rest s")] public float timeRest = 1;
    [NamesClip] public string comboName = "attack/combo_3";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs);
        ((MutantBomber)Enemy).SetCurrentBombTrans(isLeft: true);
        yield return PlayThrough(comboName);
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        PlaySound(Enemy.soundData.attackSFXs);
        ((MutantBomber)Enemy).InitBigBomb(Hit(0), Hit(1), bombAngle);
    }
}
