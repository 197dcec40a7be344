/*
 * Checks how bodies move, land, ride and collide, using a Stage that runs physics steps with Step
 * and whole frames with Run. Most tests build their ground from boxes or polygons, drop in a
 * capsule from Fighter and compare its position with one worked out by hand. A step lasts 0.02
 * seconds, so 50 steps are one second. Fighter capsules are 2 high, so one at rest has its centre
 * 1 above the surface.
 */
using System.Numerics;
using Engine.Objects;

namespace Engine.Tests.Physics;

using Engine.Physics;

public class BodyTests
{
    /// <summary>
    /// How far a resting body may sit above or below its exact place, in world units.
    /// </summary>
    const float Hair = 0.012f;

    static Body Fighter(Stage stage, Vector2 at, int layer = Layers.Enemy)
    {
        // Hidden while it is put together, so that physics first meets it with collider, body and
        // layer set.
        var home = new GameObject("fighter", null, shown: false) { LocalPosition = at, Layer = layer };
        home.Add(new CapsuleCollider { Size = new Vector2(1, 2) });
        var body = home.Add(new Body { FixedRotation = true });
        home.Show();
        return body;
    }

    [Fact]
    public void Impulse_changes_the_velocity_at_once()
    {
        using var stage = new Stage();
        var mace = stage.Box("mace", size: new Vector2(10, 10)).Object.Add(new Body { Mass = 2 });

        mace.AddImpulse(new Vector2(10, 0));

        // 10 / 2 = 5, with no step in between. The given mass counts, whatever the size of the
        // box.
        Assert.Equal(new Vector2(5, 0), mace.Velocity);
    }

    [Fact]
    public void Held_body_keeps_its_velocity()
    {
        using var stage = new Stage();
        var fighter = Fighter(stage, Vector2.Zero);
        fighter.Velocity = new Vector2(10, 0);
        // 0.1 seconds are five steps, which the first Step(5) uses up.
        fighter.Hold(0.1f);
        fighter.AddImpulse(new Vector2(10, 0));
        stage.Step(5);
        Assert.Equal(Vector2.Zero, fighter.Position);

        stage.Step(5);
        // The impulse counts although it came during the hold: (10 + 10) * 0.1 seconds = 2.
        Assert.Equal(2, fighter.Position.X, 0.01f);
    }

    [Fact]
    public void Launched_body_follows_the_ballistic_curve()
    {
        using var stage = new Stage();
        var light = Fighter(stage, Vector2.Zero);
        var heavy = Fighter(stage, new Vector2(5, 0));
        heavy.GravityScale = 5;
        light.Velocity = heavy.Velocity = new Vector2(10, 30);

        stage.Step(50);

        Assert.Equal(30 - 9.81f, light.Velocity.Y, 0.01f);
        Assert.Equal(30 - 5 * 9.81f, heavy.Velocity.Y, 0.01f);
        Assert.Equal(10, light.Position.X, 0.01f);
        // The exact curve gives 25.095. Moving in steps of 0.02 seconds misses that by about 0.1,
        // hence the wider tolerance.
        Assert.Equal(30 - 9.81f / 2, light.Position.Y, 0.15f);
    }

    [Theory]
    [InlineData(0, -80)]
    [InlineData(0, -190)]
    [InlineData(80, -80)]
    public void Fast_body_does_not_tunnel_through_thin_ground_or_walls(float x, float y)
    {
        using var stage = new Stage();
        stage.Box("floor", size: new Vector2(100, 0.1f), layer: Layers.Platform);
        stage.Box("wall", at: new Vector2(20, 10), size: new Vector2(0.1f, 30), layer: Layers.Wall);
        // At 190 a step covers 3.8 units and at 80 still 1.6, many times the 0.1 of floor and
        // wall.
        var fighter = Fighter(stage, new Vector2(0, 15.3f));

        for (var i = 0; i < 60; i++)
        {
            // Set anew at each step, so the fighter keeps pushing into whatever has stopped it.
            fighter.Velocity = new Vector2(x, y);
            stage.Step();
        }

        // The floor's top is at 0.05, so the centre rests at 1.05. The wall's near side is at
        // 19.95, which stops the centre at about 19.45.
        Assert.InRange(fighter.Position.Y, 1.05f - Hair, 1.05f + Hair);
        Assert.InRange(fighter.Position.X, -Hair, 19.5f);
    }

    [Theory]
    [InlineData(-50)]
    [InlineData(-200)]
    public void Falling_body_does_not_catch_on_a_ledge_corner(float speed)
    {
        using var stage = new Stage();
        stage.Box("ledge", at: new Vector2(5, -6), size: new Vector2(10, 12), layer: Layers.Platform);
        // The ledge corner is at (0, 0) and depth is how far the capsule's side reaches over it.
        // The fine steps look for any overlap at which it would hang.
        for (var depth = 0f; depth < 0.12f; depth += 0.001f)
        {
            var fighter = Fighter(stage, new Vector2(depth - 0.5f, 0.7f));
            fighter.Velocity = new Vector2(0, speed);
            stage.Step(10);
            // Below -1 the whole capsule has passed the ledge's surface, and above 0.98 it stands
            // on it. Anything between means that it is caught.
            Assert.True(fighter.Position.Y is < -1 or > 0.98f, $"{depth} deep it hangs at {fighter.Position}");
            fighter.Object.Destroy();
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1.9f)]
    [InlineData(-2.3f)]
    public void One_way_platform_lets_jumps_through_and_catches_landings(float x)
    {
        using var stage = new Stage();
        stage.Box("ground", size: new Vector2(100, 1), layer: Layers.Platform);
        stage.Box("platform", at: new Vector2(0, 4), size: new Vector2(4, 0.5f), layer: Layers.Platform).IsOneWay = true;
        // At -2.3 the centre is beyond the platform's edge at -2, yet the fighter must land at
        // full height and not slide off.
        var fighter = Fighter(stage, new Vector2(x, 1.5f));
        fighter.GravityScale = 5;
        fighter.Velocity = new Vector2(0, 30);

        var top = 0f;
        for (var i = 0; i < 150; i++)
        {
            stage.Step();
            top = Math.Max(top, fighter.Position.Y);
        }
        // Unhindered, the jump rises 30² / (2 * 5 * 9.81) = 9.2 above 1.5, so about 10.7. A
        // platform that slowed it would lower this.
        Assert.InRange(top, 10, 11);
        Assert.InRange(fighter.Position.Y, 5.25f - Hair, 5.25f + Hair);
        Assert.Equal(x, fighter.Position.X, 0.01f);

        fighter.DropsThrough = true;
        // In 0.2 seconds the fighter falls about 1, which brings its feet below the platform's top
        // at 4.25. From there the platform must let it fall on even with DropsThrough off again.
        stage.Step(10);
        fighter.DropsThrough = false;
        stage.Step(50);
        Assert.InRange(fighter.Position.Y, 1.5f - Hair, 1.5f + Hair);
    }

    [Fact]
    public void Jump_that_ends_inside_a_platform_falls_back()
    {
        using var stage = new Stage();
        stage.Box("ground", size: new Vector2(100, 1), layer: Layers.Platform);
        var platform = new GameObject("platform") { LocalPosition = new Vector2(0, 4), Layer = Layers.Platform };
        platform.Add(new BoxCollider { Size = new Vector2(10, 0.1f), IsOneWay = true });
        var fighter = Fighter(stage, new Vector2(-1, 1.5f));
        // The rise is 7.5² / (2 * 9.81) = 2.9, so the feet get to about 3.4 and never reach the
        // platform's top at 4.05. The platform ends up inside the capsule and must neither lift
        // nor hold it.
        fighter.Velocity = new Vector2(0, 7.5f);

        stage.Step(30);
        Assert.InRange(fighter.Position.Y, 3.5f, 4.8f);
        stage.Step(70);
        Assert.InRange(fighter.Position.Y, 1.5f - Hair, 1.5f + Hair);
    }

    [Fact]
    public void Fighters_run_through_each_other_over_ground_joints_and_up_slopes()
    {
        using var stage = new Stage();
        var ground = new GameObject("ground") { Layer = Layers.Platform };
        // Four boxes with level tops meet at -5, 0 and 5, seams on which a runner could catch.
        foreach (var joint in new[] { -10, -5, 0, 5 }) ground.Add(new BoxCollider { Size = new Vector2(5, 2), Offset = new Vector2(joint + 2.5f, -1) });
        ground.Add(new PolygonCollider { Points = [new(10, 0), new(12, 0), new(17, 2), new(50, 2), new(50, -2), new(10, -2)] });
        var runner = Fighter(stage, new Vector2(-5, 1), Layers.Player);
        var enemy = Fighter(stage, new Vector2(0, 1));

        for (var i = 0; i < 200; i++)
        {
            // Only X is set; Y stays with gravity and the slope.
            runner.Velocity = runner.Velocity with { X = 10 };
            stage.Step();
        }

        // 200 steps at 10 are 40 units from -5, with some room for the slope. The height of 3 is
        // the upper level at 2 plus half a capsule.
        Assert.Equal(35, runner.Position.X, 0.5f);
        Assert.Equal(0, enemy.Position.X, 0.01f);
        Assert.InRange(runner.Position.Y, 3 - Hair, 3 + Hair);
    }

    [Fact]
    public void Fighter_stands_still_on_a_slope_and_walks_at_the_given_speed()
    {
        using var stage = new Stage();
        var ground = new GameObject("ground") { Layer = Layers.Platform };
        ground.Add(new PolygonCollider { Points = [new(-20, 0), new(0, 0), new(8, 6), new(8, -2), new(-20, -2)] });
        var idler = Fighter(stage, new Vector2(4, 4.5f));
        var walker = Fighter(stage, new Vector2(-18, 1));
        // Both start at or above the surface and settle first, so that x and from are taken at
        // rest.
        stage.Step(20);
        var (x, from) = (idler.Position.X, walker.Position.X);

        for (var i = 0; i < 100; i++)
        {
            walker.Velocity = new Vector2(3, 0);
            stage.Step();
        }

        Assert.Equal(x, idler.Position.X, Hair);
        // 100 steps of 0.02 seconds at 3 make 6.
        Assert.Equal(from + 6, walker.Position.X, Hair);
    }

    [Theory]
    [InlineData(8, 0)]
    [InlineData(0, 10)]
    [InlineData(-7, -10)]
    public void Fighter_stands_walks_and_jumps_on_a_moving_platform(float x, float y)
    {
        using var stage = new Stage();
        var board = stage.Box("platform", size: new Vector2(20, 1), layer: Layers.Platform);
        board.IsOneWay = true;
        var platform = board.Object.Add(new Body { IsKinematic = true });
        var fighter = Fighter(stage, new Vector2(0, 1.5f));
        fighter.GravityScale = 5;
        stage.Step(10);

        platform.Velocity = new Vector2(x, y);
        stage.Step(50);
        // Without a velocity of its own the fighter is carried along by the platform.
        Assert.Equal(0, fighter.Position.X - platform.Position.X, Hair);

        for (var i = 0; i < 50; i++)
        {
            fighter.Velocity = fighter.Velocity with { X = 3 };
            stage.Step();
        }
        // While it stands, the fighter's velocity is relative to the platform: 3 for one second
        // moves it 3 along the board, and Y stays near 0 even as the board rises or sinks.
        Assert.Equal(3, fighter.Position.X - platform.Position.X, Hair);
        Assert.InRange(fighter.Position.Y - platform.Position.Y, 1.5f - Hair, 1.5f + Hair);
        Assert.InRange(fighter.Velocity.Y, -0.1f, 0.1f);

        fighter.Velocity = new Vector2(3, 30);
        stage.Step(2);
        // After take-off the velocity is the world's, so the platform's x is added. Its y is not:
        // 30 less two steps of gravity, 2 * 5 * 9.81 * 0.02, is 28 in all three rows.
        Assert.Equal(x + 3, fighter.Velocity.X, 0.1f);
        Assert.Equal(28, fighter.Velocity.Y, 0.1f);
    }

    [Fact]
    public void Slippery_body_slides_and_rough_body_stops()
    {
        using var stage = new Stage();
        stage.Box("ground", size: new Vector2(100, 1), layer: Layers.Platform);
        var fighter = Fighter(stage, new Vector2(0, 1.53f));
        fighter.Material = Material.Slippery;
        stage.Step(10);
        fighter.Velocity = new Vector2(5, 0);
        stage.Step(50);
        Assert.Equal(5, fighter.Velocity.X, 0.1f);

        // Changed while the body touches the ground, so the new friction must apply to a contact
        // that already exists.
        fighter.Material = null;
        stage.Step(100);
        Assert.Equal(0, fighter.Velocity.X, 0.1f);
    }

    [Fact]
    public void Growing_fighter_stays_on_top_of_the_ground()
    {
        using var stage = new Stage();
        stage.Box("ground", size: new Vector2(100, 1), layer: Layers.Platform);
        var fighter = Fighter(stage, new Vector2(0, 0.55f));
        // Puts the capsule's feet at the object's position, which should therefore stay at the
        // ground's top, 0.5, at any scale.
        fighter.Get<CapsuleCollider>()!.Offset = new Vector2(0, 1);

        for (var i = 0; i <= 50; i++)
        {
            // Starts at a height of 0, where the capsule is flat, and flips sideways at each step
            // as well.
            fighter.Object.Scale = new Vector2(1, i / 50f);
            fighter.Object.Facing = i % 2 == 0 ? 1 : -1;
            stage.Step();
        }

        Assert.InRange(fighter.Position.Y, 0.5f - Hair, 0.5f + Hair);
    }

    [Fact]
    public void Collider_follows_a_body_that_is_added_or_removed()
    {
        using var stage = new Stage();
        var box = stage.Box("box", at: new Vector2(0, 100));
        stage.Step();

        var body = box.Object.Add(new Body());
        stage.Run(6);
        Assert.Equal((true, true), (box.Body == body, box.Object.Position.Y < 100));

        body.Destroy();
        // Destroy takes effect at the end of a frame, so the height is read after one.
        stage.Run(1);
        var height = box.Object.Position.Y;
        var ball = stage.Box("ball", at: new Vector2(0, height + 2)).Object.Add(new Body());
        stage.Run(120);
        // The box must hang in the air at exactly this height and still carry the ball, as a
        // collider without a body.
        Assert.Equal((true, height), (box.Body == null, box.Object.Position.Y));
        Assert.InRange(ball.Position.Y, height + 1 - Hair, height + 1 + Hair);
    }

    [Fact]
    public void Body_under_a_scaled_and_mirrored_parent_stands_on_the_visible_floor()
    {
        using var stage = new Stage();
        var window = new GameObject("window") { LocalPosition = new Vector2(3, 2), Scale = new Vector2(0.5f, 0.5f), Facing = -1 };
        var floor = stage.Box("floor", size: new Vector2(10, 1), layer: Layers.Platform, parent: window);
        var fighter = Fighter(stage, Vector2.Zero);
        fighter.Object.SetParent(window, keepWorld: false);
        // Set after the parent, because keepWorld: false makes the position count within the
        // window.
        fighter.Object.LocalPosition = new Vector2(2, 3);

        stage.Step(100);

        Assert.Equal(2, fighter.Object.LocalPosition.X, 0.01f);
        // One local unit is half a world unit here, so the tolerance doubles. The bounds below are
        // in world units and keep the plain one.
        Assert.InRange(fighter.Object.LocalPosition.Y, 1.5f - 2 * Hair, 1.5f + 2 * Hair);
        Assert.InRange(fighter.Get<Collider>()!.Bounds.Min.Y, floor.Bounds.Max.Y - Hair, floor.Bounds.Max.Y + Hair);
    }

    [Fact]
    public void Drawn_position_moves_evenly_between_physics_steps()
    {
        using var stage = new Stage();
        var arrow = Fighter(stage, Vector2.Zero);
        (arrow.GravityScale, arrow.Velocity) = (0, new Vector2(60, 0));
        stage.Run(6);

        var drawn = new List<float>();
        for (var i = 0; i < 12; i++)
        {
            // A frame should show 60 / 60 = 1 unit of movement, but a step moves 1.2 and one frame
            // in six has no step. DrawOffset has to even that out over the two rounds of six.
            stage.Run(1);
            drawn.Add(arrow.Position.X + arrow.Object.DrawOffset.X);
        }

        for (var i = 1; i < drawn.Count; i++) Assert.Equal(1, drawn[i] - drawn[i - 1], 0.01f);
    }
}
