using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.EnemyMoves.Mutants;

namespace Game.Fight.EnemyMoves.Bosses;

/// <summary>A boss's moves. Its great move is made whenever its cooldown is over, whatever the distance.</summary>
public sealed class BossHolder : MutantEnemiesAttackHolder
{
    /// <summary>Game time at which the cooldown of the great move ends.</summary>
    double due;

    GreatMove? Great => Occasion<GreatMove>();

    public override void SetUp()
    {
        base.SetUp();
        GreatMoveNext();
    }

    /// <summary>Ends the cooldown, so that the great move comes next.</summary>
    public void GreatMoveNext() => due = 0;

    public override bool AttackWithRange(Character character, float distance)
    {
        if (!CanAttack(character)) return false;
        if (Clock.Now < due || Great is not { MayBegin: true } move) return base.AttackWithRange(character, distance);

        due = Clock.Now + move.timeCD;
        Begin(character, move);
        return true;
    }

    public override void CancelAttack(Character character)
    {
        base.CancelAttack(character);
        Great?.CanelAttack(character);
    }
}
