/*
 * Tries out the packed figures of the game, alone and on objects in a World. The constructor opens
 * the libraries for art and skeletons, which have to be there before a figure is created, and
 * collects logged errors until Dispose. The first two tests drive a Skeleton directly with Update;
 * the others let the world's frames move a SkeletonRenderer or SkeletonGraphic. Speeds, marks and
 * sizes expected here belong to the figures' own clips and change with them.
 */
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Storage;
using Engine.Time;

namespace Game.Tests.Skeletons;

/// <summary>The game's own figures, as packed by this build.</summary>
public sealed class CastTests : IDisposable
{
    readonly List<string> errors = [];

    public CastTests()
    {
        SpriteLibrary.Open(Path.Combine(ContentFolder.Path, "art"));
        SkeletonLibrary.Open(Path.Combine(ContentFolder.Path, "skeletons"));
        // Log.Written is static, so Dispose must take the handler off again, or this object would
        // go on collecting the errors of other tests.
        Log.Written += Listen;
    }

    [Fact]
    public void Every_figure_plays_and_shows_every_clip_in_every_skin()
    {
        var list = new DrawList();
        foreach (var data in SkeletonLibrary.Names.Select(SkeletonLibrary.Get))
            foreach (var skin in data.SkinNames)
            {
                var figure = new Skeleton(data, skin);
                foreach (var clip in data.ClipNames)
                {
                    figure.Animation.Set(clip);
                    // Four steps of a quarter each lead to the clip's end, so that marks and
                    // changes of attachment all along it are met.
                    for (var i = 0; i < 4; i++) figure.Update(figure.Animation.Duration(clip) / 4);
                    list.Begin(1280, 720);
                    figure.Paint(list, Matrix3x2.Identity, Color.White);

                    // Assassins vanish at the end of their hiding clip and dragons fly away; all other figures stay near their place.
                    if (list.Commands.Length == 0 || data.Name.StartsWith("dragon", StringComparison.Ordinal)) continue;
                    var (min, max) = figure.Bounds;
                    // Higher than half a unit and within 15 units of the origin: a collapsed
                    // figure fails the first check, a joint flung away the others.
                    Assert.True(max.Y - min.Y > 0.5f && min.Length() < 15 && max.Length() < 15, $"{data.Name} {clip}: {min} {max}");
                }
            }
        // Checked after all figures, since drawing and updating report their trouble to the log
        // instead of throwing.
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData("zeduz", "katana/run", 10)]
    [InlineData("rovo", "bow/run", 10)]
    [InlineData("goblin-soldier", "run", 4.6)]
    public void Running_clip_moves_its_feet_at_the_figures_speed(string name, string clip, float speed)
    {
        var figure = new Skeleton(SkeletonLibrary.Get(name));
        var entry = figure.Animation.Set(clip, loop: true);
        Assert.Equal(speed, entry.GroundSpeed, 0.1f);

        // Walking half as fast again as the clip's own ground speed must speed up the clip by the
        // same factor, so that the feet do not slide: 0.1 seconds of time move it by 0.15.
        figure.Animation.WalkingSpeed = entry.GroundSpeed * 1.5f;
        figure.Update(0.1f);
        Assert.Equal(0.15f, entry.Time, 0.001f);
    }

    [Fact]
    public void Objects_named_after_markers_follow_them_in_both_directions()
    {
        using var world = new World();
        var fighter = new GameObject("Player") { Position = new Vector2(5, 1) };
        // The name ties this object to the figure's marker; SkeletonPoints then moves it.
        var hand = new GameObject("bowTrans", fighter);
        var figure = fighter.Add(new SkeletonRenderer { figure = "rovo", animation = "bow/idle/fight" });
        fighter.Add(new SkeletonPoints());
        var shot = Vector2.Zero;
        world.Frame();
        // Reads the direction inside the handler, so the object must already be in its place when
        // the mark is reported, not one frame later.
        figure.Animation.Set("bow/combo_1").Event += (_, mark) => { if (mark.Text == "start") shot = -hand.Up; };
        for (var i = 0; i < 10; i++) world.Frame();

        Assert.True(Vector2.Distance(shot, Vector2.UnitX) < 0.1f, $"the bow's down axis lies along the shot, not {shot}");
        Assert.InRange(hand.Position.X, 5.3f, 7);
        fighter.Facing = -1;
        // The range is the earlier one mirrored at the fighter's x of 5: 5.3 becomes 4.7 and 7
        // becomes 3. No frame lies between, so turning round must take effect at once.
        Assert.InRange(hand.Position.X, 3, 4.7f);
    }

    [Fact]
    public void Figure_packed_again_while_it_is_shown_keeps_its_weapon()
    {
        using var world = new World();
        var figure = new GameObject("Zeduz").Add(new SkeletonRenderer { figure = "zeduz", animation = "katana/idle/normal" });
        // Looks for the slot by what it can hold, so the test does not depend on the slot's name.
        var blade = figure.Skeleton.Slots.First(static slot => slot.Has("07020301"));
        blade.Attachment = "07020301";
        SkeletonLibrary.Reload();
        world.Frame();

        // Searches by name in the current skeleton, because the slot found before the reload may
        // belong to the old one.
        Assert.Equal("07020301", figure.Skeleton.FindSlot(blade.Name)!.Attachment);
    }

    [Fact]
    public void Figure_hidden_by_a_mark_reports_no_further_marks()
    {
        using var world = new World();
        var fighter = new GameObject("Zeduz");
        var figure = fighter.Add(new SkeletonRenderer { figure = "zeduz" });
        var marks = 0;
        figure.Animation.Event += (_, _) => { marks++; fighter.Hide(); };
        // At 60 times the speed one frame covers a whole second of the clip, so further marks
        // would come at once if hiding did not stop them.
        figure.Animation.Set("katana/normal_attack/combo_5").TimeScale = 60;
        for (var i = 0; i < 3; i++) world.Frame();

        Assert.Equal(1, marks);
    }

    [Fact]
    public void Hunter_on_a_screen_is_320_units_high_and_moves_while_the_game_is_paused()
    {
        using var world = new World();
        var screen = new GameObject("Screen");
        screen.Add(new Canvas());
        var portrait = new GameObject("Portrait", screen).Add(new SkeletonGraphic { figure = "zeduz", animation = "katana/idle/normal" });
        Clock.Scale = 0;
        // Thirty frames are half a second of real time. The clip is expected at 0.5 although the
        // clock's scale is 0, unlike figures that follow game time.
        for (var i = 0; i < 30; i++) world.Frame();
        var picture = new DrawList();
        world.Draw(picture, 1920, 1080);

        var ys = picture.Vertices.ToArray().Select(corner => corner.Position.Y).ToList();
        // The portrait is the only thing put on the canvas, so the span of all corners is its
        // height. The range leaves room for the pose.
        Assert.InRange(ys.Max() - ys.Min(), 300, 350);
        Assert.Equal(0.5f, portrait.Animation.Current!.Time, 0.02f);
    }

    public void Dispose() => Log.Written -= Listen;

    void Listen(LogLevel level, string text, string? trace)
    {
        // Warnings and notes are let through; only errors count against a figure.
        if (level == LogLevel.Error) errors.Add(text);
    }
}
