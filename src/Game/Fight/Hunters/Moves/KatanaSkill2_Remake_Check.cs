using System.Numerics;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>
/// Searches in one direction for the position from which an attack hits most enemies. Stops at walls and solid
/// ground.
/// </summary>
sealed class KatanaSkill2_Remake_Check
{
    const float Stride = 0.5f;   // units between two searched positions

    const float Below = 2.6f;   // the attack's reach below the searched line, in units
    const float Above = 0.9f;   // the attack's reach above the searched line, in units
    const float Behind = 0.5f;   // the attack's reach behind the hunter, in units
    const float Height = 2;   // of the searched line above the feet, in units
    const float GroundMargin = 0.5f;   // distance on both sides in which there must be ground, in units

    readonly HashSet<Character> holders = [];   // enemies in reach of the current position

    /// <summary>Number of enemies at the best position.</summary>
    public int max { get; private set; }

    /// <summary>The first position with ground that reaches most enemies, or the last one searched if there are none.</summary>
    public Vector2 position { get; private set; }

    /// <summary>Sets <see cref="max"/> and <see cref="position"/>.</summary>
    /// <param name="width">The attack reaches half of it ahead, in units. Behind the hunter it reaches less.</param>
    /// <param name="dir">1 to the right, -1 to the left.</param>
    /// <param name="distance">How far from the hunter to search, in units.</param>
    public void Search(PlayerController hunter, int dir, float width, float distance)
    {
        var from = hunter.Position + new Vector2(0, Height);
        (max, position) = (0, from);
        var (low, high) = (new Vector2(-Behind * dir, -Below), new Vector2(width / 2 * dir, Above));
        for (var ahead = 0f; ahead <= distance; ahead += Stride)
        {
            var at = from + new Vector2(ahead * dir, 0);
            if (ahead > 0 && Aim.IsBlocked(at - new Vector2(Stride * dir, 0), at, LayerMask.Of(Layers.Wall, Layers.Platform))) break;
            if (ahead > 0 && !(HasGround(hunter, ahead * dir - GroundMargin) && HasGround(hunter, ahead * dir + GroundMargin))) continue;

            holders.Clear();
            foreach (var collider in Physics.OverlapBox(at + low, at + high, hunter.hitLayer))
                if (HitBox.FighterOf(collider) is { isDead: false } enemy) holders.Add(enemy);
            if (holders.Count > max) (max, position) = (holders.Count, at);
            else if (max == 0) position = at;
        }
    }

    /// <summary>Whether there is ground that far from the hunter, neither a pit nor a moving platform.</summary>
    static bool HasGround(PlayerController hunter, float offset) => hunter.GroundAt(offset) is { IsHit: true, Collider.Tag: not "MovingPlatform" };
}
