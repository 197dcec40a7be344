using Game.Core.Data;
using Game.Fight.EnemyMoves.Shared;

namespace Game.Fight.EnemyMoves.Bosses;

/// <summary>What a boss is remembered for. It opens his second act and comes again every so many seconds.</summary>
public abstract class GreatMove : EnemyMove
{
    /// <summary>Seconds from one start to the next.</summary>
    [Cell("cooldown s")] public float timeCD;

    public virtual bool MayBegin => true;
}
