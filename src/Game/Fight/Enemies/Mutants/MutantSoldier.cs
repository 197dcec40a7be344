using Engine.Objects;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant soldier. It slashes, breathes fire, and sets itself on fire after a while.</summary>
public sealed class MutantSoldier : MutantEnemy
{
    /// <summary>Where its fire breath comes out.</summary>
    public GameObject skillFromTrans = null!;

    protected override NormalEnemiesAttackHolder NewMoves() => new MutantEnemiesSoldierHolder();
}
