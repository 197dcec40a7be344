/*
 * Asks the physics world which colliders lie in a circle, box, ray or other collider, and compares
 * the answers with shapes whose edges can be worked out by hand. Each test opens its own stage,
 * places objects on the Enemy layer and queries at once, with no step or frame between. The shared
 * mask limits the queries to that layer.
 */
using System.Numerics;
using Engine.Objects;

namespace Engine.Tests.Physics;

using Engine.Physics;
using Physics = Engine.Physics.Physics;

public class QueryTests
{
    static readonly LayerMask enemies = LayerMask.Of(Layers.Enemy);

    [Fact]
    public void Queries_see_changes_immediately_without_a_step()
    {
        using var stage = new Stage();
        var enemy = stage.Box("enemy", layer: Layers.Enemy, trigger: true);
        // The box is one unit wide around its object, so a circle of 0.1 at its centre finds it
        // and one five units away does not. Finding nothing compares as false.
        bool IsFound(float x = 0) => Physics.FirstInCircle(new Vector2(x, 0), 0.1f, enemies) == enemy;

        Assert.True(IsFound());

        enemy.Object.Layer = Layers.Default;
        Assert.False(IsFound());
        enemy.Object.Layer = Layers.Enemy;
        enemy.IsOn = false;
        Assert.False(IsFound());
        enemy.IsOn = true;
        enemy.Object.LocalPosition = new Vector2(5, 0);
        Assert.Equal((false, true), (IsFound(), IsFound(5)));
        // The offset adds to the position: 5 - 5 puts the box back at 0 while its object stays at
        // 5.
        enemy.Offset = new Vector2(-5, 0);
        Assert.Equal((true, false), (IsFound(), IsFound(5)));
        enemy.Object.Hide();
        Assert.False(IsFound());
    }

    [Fact]
    public void Rays_hit_every_shape_at_its_surface_nearest_first()
    {
        using var stage = new Stage();
        // The colliders are added from the farthest to the nearest, so the order of the hits below
        // must come from distance, not from creation.
        void Add(Collider collider, float x) =>
            new GameObject(collider.GetType().Name) { LocalPosition = new Vector2(x, 0), Layer = Layers.Enemy }.Add(collider);
        Add(new PolygonCollider { Points = [new(-1, -1), new(1, -1), new(1, 1), new(0, 0), new(-1, 1)] }, 20);
        Add(new CapsuleCollider { Size = new Vector2(4, 2) }, 15);
        Add(new CircleCollider { Radius = 1 }, 10);
        Add(new BoxCollider { Size = new Vector2(2, 2) }, 5);

        var hits = new List<string>();
        // The direction has length 3, yet hit points are in world units. At height 0.5 the box is
        // met at 5 - 1 = 4 and the circle at 10 - √0.75, about 9.1.
        foreach (var hit in Physics.RayAll(new Vector2(0, 0.5f), new Vector2(3, 0), 100, enemies))
            hits.Add($"{hit.Collider!.GetType().Name} {hit.Point.X:0.0}");
        Assert.Equal(["BoxCollider 4.0", "CircleCollider 9.1", "CapsuleCollider 13.0", "PolygonCollider 19.0"], hits);

        // This ray starts inside the box, which spans 4 to 6, so the hit point is the start
        // itself.
        Assert.Equal(new Vector2(5.5f, 0), Physics.Ray(new Vector2(5.5f, 0), new Vector2(0, -1), 1, enemies).Point);
        var miss = Physics.Ray(new Vector2(0, 5), new Vector2(1, 0), 100, enemies);
        Assert.Equal((false, Vector2.Zero), (miss.IsHit, miss.Point));
    }

    [Fact]
    public void Box_query_takes_corners_in_any_order_and_fills_a_small_buffer()
    {
        using var stage = new Stage();
        for (var i = 0; i < 4; i++) stage.Box($"enemy {i}", at: new Vector2(-i * 2, 0), layer: Layers.Enemy);

        var names = new List<string>();
        // The first corner is the upper right one. The range from -4.2 to -1 meets the boxes at -2
        // and -4, which reach 0.5 to each side, but not those at 0 and -6.
        foreach (var enemy in Physics.OverlapBox(new Vector2(-1, 1), new Vector2(-4.2f, -1), enemies)) names.Add(enemy.Object.Name);
        Assert.Equal(["enemy 1", "enemy 2"], names);

        // All four boxes lie in the circle, but the result is the number written, limited by the
        // buffer's length.
        var buffer = new Collider[3];
        Assert.Equal(3, Physics.OverlapCircle(Vector2.Zero, 10, enemies, buffer));
        Assert.Equal("enemy 2", buffer[2].Object.Name);
    }

    [Fact]
    public void Turned_and_mirrored_blade_touches_what_its_outline_covers()
    {
        using var stage = new Stage();
        // Facing -1 mirrors the child's place and its tilt: the blade's centre moves from 2 to -2,
        // and it rises to the left through (-3, 1). With only the place mirrored it would pass
        // (-1, 1) and touch the other box.
        var hunter = new GameObject("hunter") { Facing = -1 };
        var blade = stage.Box("blade", at: new Vector2(2, 0), size: new Vector2(4, 0.2f), trigger: true, parent: hunter);
        blade.Object.Rotation = 45;
        var above = stage.Box("above", at: new Vector2(-3, 1.1f), layer: Layers.Enemy);
        var beside = stage.Box("beside", at: new Vector2(-1, 1.1f), layer: Layers.Enemy);

        // Both boxes overlap the blade's upright bounds, so only its turned outline tells them
        // apart.
        Assert.Equal((true, false), (Physics.Touch(blade, above), Physics.Touch(blade, beside)));
        var struck = new List<Collider>();
        foreach (var victim in Physics.Touching(blade, enemies)) struck.Add(victim);
        Assert.Equal([above], struck);

        Assert.Equal(new Vector2(-2.5f, 1), above.Nearest(new Vector2(0, 1)));
        Assert.Equal(new Vector2(-3, 1), above.Nearest(new Vector2(-3, 1)));
        // At 45 degrees half the length and half the thickness both count, times √0.5: 2.1 × 0.707
        // is about 1.485, so the left edge is near -3.485.
        Assert.Equal(-2 - 4.2f / 2 * MathF.Sqrt(0.5f), blade.Bounds.Min.X, 0.001f);
    }
}
