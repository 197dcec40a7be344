using System.Numerics;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Fight.Moves;

/// <summary>Searches in one direction for the position from which an attack hits most enemies. Stops at walls and ground.</summary>
sealed class KatanaSkill2_Remake_Check
{
    const float Stride = 0.5f;   // units between two searched positions

    // The attack's reach below and above the searched line
    const float Below = 2.6f, Above = 0.9f;

    /// <summary>The attack's reach behind the hunter.</summary>
    const float Behind = 0.5f;

    /// <summary>Height of the searched line above the feet.</summary>
    const float Height = 2;

    /// <summary>Distance on both sides in which there must be ground.</summary>
    const float GroundMargin = 0.5f;

    readonly HashSet<Character> holders = [];   // enemies in reach of the current position

    /// <summary>Number of enemies at the best position.</summary>
    public int max { get; private set; }

    /// <summary>The first position with ground that reaches most enemies, or the last one searched if there are none.</summary>
    public Vector2 position { get; private set; }

    /// <param name="width">The attack reaches half of it ahead. Enemies farther behind than <see cref="Behind"/> don't count.</param>
    /// <param name="dir">1 to the right, -1 to the left.</param>
    /// <param name="distance">How far from the hunter to search, in units.</param>
    public void Search(PlayerController hunter, int dir, float width, float distance)
    {
        var from = hunter.Position + new Vector2(0, Height);
        (max, position) = (0, from);
        var (low, high) = (new Vector2(-Behind * dir, -Below), new Vector2(width / 2 * dir, Above));
        for (var way = 0f; way <= distance; way += Stride)
        {
            var at = from + new Vector2(way * dir, 0);
            if (way > 0 && Physics.Ray(at - new Vector2(Stride * dir, 0), new Vector2(dir, 0), Stride, LayerMask.Of(Layers.Wall, Layers.Platform)).IsHit) break;
            if (way > 0 && !(HasGround(hunter, way * dir - GroundMargin) && HasGround(hunter, way * dir + GroundMargin))) continue;

            holders.Clear();
            foreach (var collider in Physics.OverlapBox(at + low, at + high, hunter.hitLayer))
                if (HitBox.FighterOf(collider) is { isDead: false } enemy) holders.Add(enemy);
            if (holders.Count > max) (max, position) = (holders.Count, at);
            else if (max == 0) position = at;
        }
    }

    /// <summary>There is ground that doesn't move, neither a pit nor a moving platform.</summary>
    static bool HasGround(PlayerController hunter, float offset) => hunter.GroundAt(offset) is { IsHit: true, Collider.Tag: not "MovingPlatform" };
}
