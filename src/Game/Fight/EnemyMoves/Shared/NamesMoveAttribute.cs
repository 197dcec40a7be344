using Engine.Skeletons;
using Engine.Templates;
using Game.Fight.Enemies;

namespace Game.Fight.EnemyMoves.Shared;

/// <summary>Marks a text that names an enemy's move. The enemy's figure must have the clips of that move.</summary>
public sealed class NamesMoveAttribute : NamesAttribute
{
    public override string? Mistake(string name, object holder)
    {
        var moves = Assets.Data<EnemyAttackDataHolder>(nameof(EnemyAttackDataHolder)).listEnemyAttacks;
        if (moves.Find(move => move.name == name) is not { } move) return $"there is no move \"{name}\"";
        var figure = ((EnemyController)holder).Below<SkeletonRenderer>()?.figure;
        return string.IsNullOrEmpty(figure) ? null : NamesClipAttribute.MistakeOf(move, figure) is { } mistake ? $"{name}: {mistake}" : null;
    }
}
