using Game.Core.Data;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>A boss's special move. It opens the second act and has a cooldown instead of a reach.</summary>
public abstract class SignatureMove : EnemyMove
{
    /// <summary>Seconds from the start of the move until it may start again.</summary>
    [Cell("cooldown s")] public float timeCD;

    /// <summary>Whether the move is possible now. If not, the boss makes another one and tries again.</summary>
    public virtual bool MayBegin => true;
}
