/*
 * Checks that positions and directions pass correctly through mirrored, turned and scaled parents,
 * and that changing the parent leaves an object where it is in the world.
 */
using System.Numerics;
using Engine.Objects;

namespace Engine.Tests.Objects;

public class PlacementTests
{
    [Fact]
    public void Mirrored_parent_mirrors_position_and_direction_of_its_children()
    {
        using var world = new TestWorld();
        var fighter = new GameObject("fighter") { LocalPosition = new Vector2(5, 0), Facing = -1 };
        var bow = new GameObject("bow", fighter) { LocalPosition = new Vector2(1, 2), Rotation = -90 };

        // Mirroring turns the local x of 1 into -1, so 5 - 1 = 4. Up, turned by -90, points to (1,
        // 0) and is mirrored to (-1, 0).
        Near(new Vector2(4, 2), bow.Position);
        Near(new Vector2(-1, 0), bow.Up);
    }

    [Theory]
    [InlineData(false, 30, 2, 3)]
    [InlineData(true, -75, 1, 1)]
    [InlineData(true, 200, -1, 2)]
    public void Object_keeps_its_world_position_under_a_new_parent(bool mirrored, float rotation, float scaleX, float scaleY)
    {
        using var world = new TestWorld();
        var from = new GameObject("from") { LocalPosition = new Vector2(3, 1), Rotation = 40, Scale = new Vector2(2, 2) };
        var to = new GameObject("to") { LocalPosition = new Vector2(-7, 2), Rotation = -20, Mirrored = true };
        var thing = new GameObject("thing", from)
        {
            LocalPosition = new Vector2(1, 1), Rotation = rotation, Mirrored = mirrored, Scale = new Vector2(scaleX, scaleY),
        };
        // A point off the origin depends on rotation, scale and mirroring as well as on position,
        // so one comparison covers them together.
        var corner = thing.ToWorld(new Vector2(1, 1));

        thing.SetParent(to);

        Near(corner, thing.ToWorld(new Vector2(1, 1)));
        thing.WorldRotation = 25;
        Assert.Equal(25, thing.WorldRotation, 0.01f);
    }

    static void Near(Vector2 expected, Vector2 actual) =>
        Assert.True((expected - actual).Length() < 1e-3f, $"expected {expected}, got {actual}");
}
