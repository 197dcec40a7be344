using System.Numerics;
using Engine.Time;

namespace Game.Fight.Enemies;

/// <summary>
/// Counts an enemy's shots that end far before the target, since ground may block them even where the line of fire looks clear.
/// After two such shots in a row the place counts as blocked, until the enemy stands elsewhere or 5 s have passed.
/// </summary>
sealed class BlockedShots
{
    const int MissesUntilBlocked = 2;   // missed shots in a row after which a place counts as blocked
    const float LargestMiss = 1;   // how far short of its goal a shot may end without counting as missed, in units
    const float BlockedRadius = 2;   // distance around a blocked place in which further shots count as blocked, in units
    const double BlockedSeconds = 5;   // for which a place counts as blocked

    int missesInRow;
    Vector2 blockedPlace;   // where the enemy stood when its shots missed
    double blockedUntil;   // game time

    public void Clear() => (missesInRow, blockedUntil) = (0, 0);

    /// <summary>Whether shots from that place, or from close to it, count as blocked now.</summary>
    public bool IsBlocked(Vector2 place) => Clock.Now < blockedUntil && Vector2.Distance(place, blockedPlace) < BlockedRadius;

    /// <summary>Records where a shot at a goal has ended. A shot that gets near the goal resets the count.</summary>
    /// <param name="from">Where the enemy stood.</param>
    public void Add(Vector2 from, Vector2 goal, Vector2 end)
    {
        var way = Vector2.Abs(goal - from);
        var missedBy = (goal.X - end.X) * Math.Sign(goal.X - from.X);
        // above or below, a shot past the target counts too
        missesInRow = missedBy > LargestMiss || way.Y > way.X && missedBy < -LargestMiss ? missesInRow + 1 : 0;
        if (missesInRow >= MissesUntilBlocked) (missesInRow, blockedPlace, blockedUntil) = (0, from, Clock.Now + BlockedSeconds);
    }
}
