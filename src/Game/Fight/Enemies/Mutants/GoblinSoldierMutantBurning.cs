using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The soldier sets itself on fire. From then on it burns hunters who are close to it.</summary>
public sealed class GoblinSoldierMutantBurning : EnemyMove, ISelfIgnition
{
    public float timeToBurn = 30;   // seconds from its entrance until it sets itself on fire
    public float timeDelayBurnAround = 0.5f;   // seconds between two hits of the fire
    [NamesClip] public string comboName = "attack/mutant/combo_3";

    float ISelfIgnition.timeToBurn => timeToBurn;

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        ((MutantEnemiesSoldierHolder)att).Ignite(character, this, timeDelayBurnAround);
        EndAttack(character);
    }
}
