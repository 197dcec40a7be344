using System.Numerics;
using Engine.Time;

namespace Game.Fight.Enemies;

/// <summary>
/// Counts an enemy's attacks on a hunter who stands still. If two in a row hit nothing, something must be in the way, even where
/// the line of fire looks clear: the enemy then comes closer.
/// </summary>
sealed class AttacksInVain
{
    const int MostInVain = 2;   // attacks in a row without a hit until the enemy comes closer
    const float SamePlace = 1;   // how far a hunter may move and still count as standing, in units

    const double LongestApproach = 10;   // seconds from the start of the last attack until the enemy tries another one

    int count;   // of the attacks since the last hit
    Vector2 place;   // where the hunter stood at the last attack
    double begunAt;   // game time of the last attack

    /// <summary>Forgets all attacks: after a hit, or after an attack that was interrupted.</summary>
    public void Clear() => count = 0;

    /// <summary>Counts an attack that begins.</summary>
    /// <param name="target">The hunter's position.</param>
    public void Add(Vector2 target) => (count, place, begunAt) = (IsSamePlace(target) ? count + 1 : 1, target, Clock.Now);

    /// <summary>Whether attacks on a hunter at that position would hit nothing again.</summary>
    public bool AreBlocked(Vector2 target) => count >= MostInVain && IsSamePlace(target) && Clock.Now < begunAt + LongestApproach;

    bool IsSamePlace(Vector2 target) => Vector2.Distance(place, target) < SamePlace;
}
