/*
 * Loads a template from a temporary folder and checks that its attributes reach the body,
 * colliders, layer mask and physics world. The stage must be open before the copy is made, because
 * the copy's colliders are then queried there.
 */
using System.Numerics;
using Engine.Objects;
using Engine.Templates;

namespace Engine.Tests.Physics;

using Engine.Physics;
using Physics = Engine.Physics.Physics;

public sealed class Trap : Component
{
    /// <summary>
    /// Filled from the attribute of the same name, a list of layer names that becomes one mask.
    /// </summary>
    public LayerMask hits;
}

public class TemplateTests
{
    [Fact]
    public void Template_sets_up_bodies_colliders_and_layers()
    {
        var folder = Directory.CreateTempSubdirectory("physics").FullName;
        File.WriteAllText(Path.Combine(folder, "Boulder.xml"), """
            <Object at="3,1" layer="Projectile">
              <Body gravityScale="5" mass="2" fixedRotation="true" />
              <CircleCollider radius="0.4" offset="0,1" bounce="0.5" />
              <Trap hits="Player, HitBox" />
              <Object name="Blast" layer="Enemy"><PolygonCollider isTrigger="true" points="0,0; 2,0; 0,2" /></Object>
            </Object>
            """);
        using var stage = new Stage();
        Assets.Open(folder);

        var boulder = Assets.Copy("Boulder");

        // Position (3, 1) plus offset (0, 1) gives the centre (3, 2), and the radius 0.4 gives the
        // corners.
        Assert.Equal(new Bounds(new Vector2(2.6f, 1.6f), new Vector2(3.4f, 2.4f)), boulder.Get<CircleCollider>()!.Bounds);
        Assert.Equal((5, 2, true), (boulder.Get<Body>()!.GravityScale, boulder.Get<Body>()!.Mass, boulder.Get<Body>()!.FixedRotation));
        Assert.Equal(LayerMask.Of(Layers.Player, Layers.HitBox), boulder.Get<Trap>()!.hits);
        var blast = boulder.Below<PolygonCollider>()!;
        // The point lies in the triangle (3, 1), (5, 1), (3, 3) but about 0.7 from the circle's
        // centre, out of its reach. The child has no body and reports its parent's.
        Assert.Equal((blast, boulder.Get<Body>()), (Physics.FirstInCircle(new Vector2(3.5f, 1.5f), 0.1f, LayerMask.All), blast.Body));
        Directory.Delete(folder, true);
    }
}
