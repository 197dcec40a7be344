using System.Numerics;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Moves;

/// <summary>Looks along a line for the place where most enemies stand together, as far as no wall or ground is in the way.</summary>
sealed class KatanaSkill2_Remake_Check
{
    const float Stride = 0.5f;
    const float Height = 1.8f;

    readonly HashSet<Character> holders = [];

    /// <summary>The most enemies that were seen at once.</summary>
    public int max { get; private set; }

    /// <summary>Where they were first seen, else the end of the search.</summary>
    public Vector2 position { get; private set; }

    /// <param name="width">Of the area that is looked at in one go.</param>
    public void Search(Vector2 from, int dir, float width, float distance, LayerMask enemies)
    {
        max = 0;
        var half = new Vector2(width, Height) / 2;
        for (var way = 0f; way <= distance; way += Stride)
        {
            var at = from + new Vector2(way * dir, 0);
            if (way > 0 && Physics.Ray(at - new Vector2(Stride * dir, 0), new Vector2(dir, 0), Stride, LayerMask.Of(Layers.Wall, Layers.Platform)).IsHit) break;

            holders.Clear();
            foreach (var collider in Physics.OverlapBox(at - half, at + half, enemies))
                if ((collider.Get<HitBox>()?.character ?? collider.Get<Character>()) is { isDead: false } enemy) holders.Add(enemy);
            if (holders.Count > max) (max, position) = (holders.Count, at);
            else if (max == 0) position = at;
        }
    }
}
