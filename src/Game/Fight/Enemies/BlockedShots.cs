using System.Numerics;
using Engine.Time;

namespace Game.Fight.Enemies;

/// <summary>
/// Counts an enemy's shots that end far before the target, since ground may block them even where the line of fire looks clear.
/// After two such shots in a row the place counts as blocked, until the enemy stands elsewhere or 5 s have passed.
/// </summary>
sealed class BlockedShots
{
    const int Most = 2;
    const float FarBefore = 1, NextPlace = 2;
    const double LongestSearch = 5;

    int inRow;
    Vector2 badPlace;
    double searchesUntil;

    public void Clear() => (inRow, searchesUntil) = (0, 0);

    public bool AreSureAt(Vector2 place) => Clock.Now < searchesUntil && Vector2.Distance(place, badPlace) < NextPlace;

    public void See(Vector2 from, Vector2 goal, Vector2 end)
    {
        var way = Vector2.Abs(goal - from);
        var missing = (goal.X - end.X) * Math.Sign(goal.X - from.X);
        inRow = missing > FarBefore || way.Y > way.X && missing < -FarBefore ? inRow + 1 : 0;   // above or below, a shot past the target counts too
        if (inRow >= Most) (inRow, badPlace, searchesUntil) = (0, from, Clock.Now + LongestSearch);
    }
}
