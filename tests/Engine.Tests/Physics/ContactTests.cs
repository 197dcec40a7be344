/*
 * Checks which contacts colliders and bodies are told of, and when. The stage's diary gets one
 * entry per report: the name of the one told, then + for a beginning, = for a lasting or - for an
 * ended contact, then the other's name. Read returns the entries and empties the diary, while
 * Count leaves them there. Boxes given no place start at the origin and so overlap.
 */
using System.Numerics;

namespace Engine.Tests.Physics;

using Engine.Physics;
using Engine.Time;

public class ContactTests
{
    [Fact]
    public void Trigger_reports_resting_colliders_from_the_next_step_on()
    {
        using var stage = new Stage();
        var pit = stage.Box("pit", trigger: true, shown: false);
        stage.Box("cage");
        stage.Step();
        Assert.Equal("", stage.Read());

        pit.Object.Show();
        Assert.Equal("", stage.Read());
        stage.Step(3);
        // The first step reports the beginning and the two after it the lasting contact, each to
        // both sides.
        Assert.Equal("pit+cage cage+pit pit=cage cage=pit pit=cage cage=pit", stage.Read());

        pit.Object.LocalPosition = new Vector2(5, 0);
        stage.Step(2);
        // Two steps but one report: an ended contact is not repeated.
        Assert.Equal("pit-cage cage-pit", stage.Read());
    }

    [Theory]
    [InlineData("hide")]
    [InlineData("switch off")]
    [InlineData("destroy")]
    [InlineData("layer")]
    public void Collider_that_vanishes_inside_a_trigger_leaves_it_at_the_next_step(string how)
    {
        using var stage = new Stage();
        var sword = stage.Box("sword", trigger: true);
        var enemy = stage.Box("enemy");
        // Runs inside the report itself, so the enemy vanishes while contacts are still being
        // handed out.
        stage.On = line =>
        {
            if (line != "sword+enemy") return;
            if (how == "hide") enemy.Object.Hide();
            if (how == "switch off") enemy.IsOn = false;
            if (how == "destroy") enemy.Object.Destroy();
            if (how == "layer") enemy.Object.Layer = Layers.BoundingBox;
            stage.Diary.Add("handled");
        };

        stage.Step();
        // Nothing may come between the two entries, so the end of the contact is not reported from
        // within its beginning.
        Assert.StartsWith("sword+enemy handled", stage.Read());
        // Steps come in five of six frames, so two frames contain at least one.
        stage.Run(2);
        Assert.StartsWith("sword-enemy", stage.Read());
        stage.Run(2);
        Assert.Equal("", stage.Read());
    }

    [Fact]
    public void Trigger_reports_each_collider_of_a_fighter_and_again_after_it_was_hidden()
    {
        using var stage = new Stage();
        var shot = stage.Box("shot", trigger: true);
        var fighter = stage.Box("fighter");
        // A second collider on the same object, which makes two contacts under one name.
        fighter.Object.Add(new CircleCollider());

        stage.Step();
        Assert.Equal(2, stage.Count("shot+fighter"));
        stage.Read();

        // No step sees the shot hidden, yet the contacts must end and begin anew.
        shot.Object.Hide();
        shot.Object.Show();
        stage.Step();
        Assert.Equal((2, 2), (stage.Count("shot-fighter"), stage.Count("shot+fighter")));
    }

    [Fact]
    public void Body_hears_of_contacts_of_its_parts_but_not_between_them()
    {
        using var stage = new Stage();
        var body = stage.Box("hunter");
        body.Object.Add(new Body { IsKinematic = true });
        var blade = stage.Box("blade", trigger: true, parent: body.Object);
        stage.Step();
        Assert.Equal("", stage.Read());

        stage.Box("goblin").Object.LocalPosition = new Vector2(5, 0);
        // The hunter's own box stays at the origin, so its entry comes from the blade it carries.
        // The goblin is told of the blade but not of the hunter.
        blade.Object.LocalPosition = new Vector2(5, 0);
        stage.Step();
        Assert.Equal("blade+goblin hunter+goblin goblin+blade", stage.Read());
    }

    [Fact]
    public void Fast_arrow_touches_a_fighter_it_passes_between_steps_once()
    {
        using var stage = new Stage();
        var arrow = stage.Box("arrow", trigger: true, at: new Vector2(-10, 0)).Object.Add(new Body { GravityScale = 0 });
        stage.Box("enemy", at: new Vector2(3, 0)).Object.Add(new Body { GravityScale = 0 });
        // That is 3.36 a step: the arrow stops at 0.08, 3.44 and 6.8 around the enemy at 3. The
        // contact must begin and end once and not slow the arrow.
        arrow.Velocity = new Vector2(168, 0);

        stage.Step(10);

        Assert.Equal((1, 1), (stage.Count("arrow+enemy"), stage.Count("arrow-enemy")));
        Assert.Equal(-10 + 168 * 0.2f, arrow.Position.X, 0.01f);
    }

    [Fact]
    public void Solid_colliders_report_contacts_whether_moved_by_the_solver_or_the_game()
    {
        using var stage = new Stage();
        stage.Box("floor", size: new Vector2(20, 1));
        var ball = stage.Box("ball", at: new Vector2(0, 3)).Object.Add(new Body());
        var sword = stage.Box("sword", at: new Vector2(5, 3)).Object.Add(new Body { IsKinematic = true });

        stage.Step(50);
        Assert.Equal((1, 1), (stage.Count("floor+ball"), stage.Count("ball+floor")));
        // The fall of 2 units takes about 32 of the 50 steps, which leaves some 18 at rest.
        Assert.True(stage.Count("floor=ball") > 10);
        stage.Read();

        ball.Velocity = new Vector2(0, 20);
        stage.Step(5);
        Assert.Equal(1, stage.Count("floor-ball"));

        // Moves the sword 2.5 in a single step, from 3 to the floor's top at 0.5. The floor has no
        // body and the sword is kinematic, so no solver pushes them apart, and the contact must be
        // reported all the same.
        sword.Velocity = new Vector2(0, -2.5f / Clock.StepSeconds);
        stage.Step();
        Assert.Equal(1, stage.Count("sword+floor"));
    }
}
