using Engine.Skeletons;
using Engine.Templates;

namespace Game.Fight.Enemies.Moves;

/// <summary>Marks a field that names moves of an enemy. The enemy's figure must have the clips of these moves.</summary>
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
