using System.Numerics;
using Engine.Time;

namespace Game.Fight.Enemies;

/// <summary>
/// Counts an enemy's shots that end far before the target, since ground may block them even where the line of fire looks clear.
/// After two such shots in a row the enemy comes closer for 5 s instead of shooting.
/// </summary>
sealed class BlockedShots
{
    const int MissesUntilBlocked = 2;   // missed shots in a row after which further ones count as blocked
    const float LargestMiss = 1;   // how far short of its goal a shot may end without counting as missed, in units
    const double BlockedSeconds = 5;   // for which shots count as blocked

    int missesInRow;
    double blockedUntil;   // game time

    public void Clear() => (missesInRow, blockedUntil) = (0, 0);

    /// <summary>Whether shots count as blocked now.</summary>
    public bool AreBlocked => Clock.Now < blockedUntil;

    /// <summary>Records where a shot at a goal has ended. A shot that gets near the goal resets the count.</summary>
    /// <param name="from">Where the enemy stood.</param>
    public void Add(Vector2 from, Vector2 goal, Vector2 end)
    {
        var offset = Vector2.Abs(goal - from);
        var missedBy = (goal.X - end.X) * Math.Sign(goal.X - from.X);
        // above or below, a shot past the target counts too
        missesInRow = missedBy > LargestMiss || offset.Y > offset.X && missedBy < -LargestMiss ? missesInRow + 1 : 0;
        if (missesInRow >= MissesUntilBlocked) (missesInRow, blockedUntil) = (0, Clock.Now + BlockedSeconds);
    }
}
