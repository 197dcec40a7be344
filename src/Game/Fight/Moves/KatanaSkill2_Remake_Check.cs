using System.Numerics;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Fight.Moves;

/// <summary>Looks along a line for the place where most enemies stand together, as far as no wall or ground is in the way.</summary>
sealed class KatanaSkill2_Remake_Check
{
    const float Stride = 0.5f;

    // From the line: down to where the blow reaches, and up to whoever stands higher
    const float Below = 2.6f, Above = 0.9f;

    /// <summary>So far behind his back the blow still reaches.</summary>
    const float Behind = 0.5f;

    /// <summary>The line's height above the soles.</summary>
    const float Height = 2;

    /// <summary>Firm ground goes on so far to both sides.</summary>
    const float Footing = 0.5f;

    readonly HashSet<Character> holders = [];

    /// <summary>The most enemies that were seen at once.</summary>
    public int max { get; private set; }

    /// <summary>The first firm place from which they are seen, else the last one of the search.</summary>
    public Vector2 position { get; private set; }

    /// <param name="width">Of the area that is looked at in one go; what lies behind his blow does not count.</param>
    public void Search(PlayerController hunter, int dir, float width, float distance)
    {
        var from = hunter.Position + new Vector2(0, Height);
        (max, position) = (0, from);
        var (low, high) = (new Vector2(-Behind * dir, -Below), new Vector2(width / 2 * dir, Above));
        for (var way = 0f; way <= distance; way += Stride)
        {
            var at = from + new Vector2(way * dir, 0);
            if (way > 0 && Physics.Ray(at - new Vector2(Stride * dir, 0), new Vector2(dir, 0), Stride, LayerMask.Of(Layers.Wall, Layers.Platform)).IsHit) break;
            if (way > 0 && !(IsFirm(hunter, way * dir - Footing) && IsFirm(hunter, way * dir + Footing))) continue;

            holders.Clear();
            foreach (var collider in Physics.OverlapBox(at + low, at + high, hunter.hitLayer))
                if (HitBox.FighterOf(collider) is { isDead: false } enemy) holders.Add(enemy);
            if (holders.Count > max) (max, position) = (holders.Count, at);
            else if (max == 0) position = at;
        }
    }

    /// <summary>Nobody comes down into a pit, nor on a board that moves on.</summary>
    static bool IsFirm(PlayerController hunter, float aside) => hunter.GroundAt(aside) is { IsHit: true, Collider.Tag: not "MovingPlatform" };
}
