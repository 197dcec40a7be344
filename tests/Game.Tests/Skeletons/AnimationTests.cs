/*
 * Checks how animations are started, queued, replaced and blended, and in which order their events
 * come. The constructor lets four handlers on the figure's Animation write into the diary; a test
 * sets clips of the PaperArm, advances them with Run and compares what Read returns. Expected
 * times and angles follow from the clips written in PaperArm, so a change there changes the
 * results here.
 */
using System.Numerics;
using Engine;
using Engine.Skeletons;

namespace Game.Tests.Skeletons;

public sealed class AnimationTests : IDisposable
{
    readonly PaperArm paper = new();
    readonly Skeleton figure;
    readonly List<string> diary = [];

    public AnimationTests()
    {
        figure = paper.Open();
        figure.Animation.Started += entry => diary.Add($"{entry.Name} starts");
        figure.Animation.Event += (entry, mark) => diary.Add($"{entry.Name} {mark.Text}");
        figure.Animation.Completed += entry => diary.Add($"{entry.Name} complete");
        figure.Animation.Ended += entry => diary.Add($"{entry.Name} ends");
    }

    [Fact]
    public void Marks_are_reported_once_and_in_order_and_the_last_one_before_completion()
    {
        figure.Animation.Set("strike");
        Run(frames: 60);

        // No "strike ends" follows, because a finished clip ends only when another takes its
        // place. The mark at 0.5 lies exactly on the clip's end and must still come before
        // completion.
        Assert.Equal("strike starts, strike begin, strike hit, strike last, strike complete", Read());
    }

    [Fact]
    public void Loop_reports_its_marks_in_every_round()
    {
        var heard = 0;
        figure.Animation.Set("swing", loop: true).Event += (_, _) => heard++;
        Run(frames: 60);

        // One second holds five rounds of 0.2 seconds, each with its one mark at 0.1.
        Assert.Equal(5, heard);
        Assert.Equal(5, diary.Count(line => line == "swing complete"));
    }

    [Fact]
    public void Animation_replaced_by_its_own_handler_reports_nothing_more()
    {
        var first = figure.Animation.Set("strike");
        first.Event += (_, mark) => { if (mark.Text == "hit") figure.Animation.Set("swing"); };
        first.Completed += _ => diary.Add("heard too late");
        // Eight frames are 0.13 seconds, just past the hit at 0.1.
        Run(frames: 8);

        // The entry's own handler runs before the one on Animation. It replaces the clip at once,
        // so "strike ends" and "swing starts" are written before "strike hit". The mark at 0.5 and
        // the completion of "strike" must not follow.
        Assert.Equal("strike starts, strike begin, strike ends, swing starts, strike hit", Read());
        Run(frames: 60);
        Assert.Equal("swing tick, swing complete", Read());
    }

    [Fact]
    public void Handler_of_a_finished_animation_is_not_called_for_later_ones()
    {
        var over = figure.Animation.Set("strike");
        figure.Animation.Set("swing");
        // This entry was replaced before its first frame and can never complete. Its handler would
        // be heard only if it were carried over to one of the later entries, which all run to
        // their end here.
        over.Completed += _ => diary.Add("too late");
        for (var i = 0; i < 4; i++)
        {
            Run(frames: 60);
            figure.Animation.Set(i % 2 == 0 ? "strike" : "swing");
        }

        Assert.DoesNotContain("too late", Read());
    }

    [Fact]
    public void Queued_animation_follows_without_a_gap_unless_another_one_is_set()
    {
        figure.Animation.Set("strike");
        figure.Animation.Queue("swing").Started += _ => diary.Add("now");
        // 33 frames are 0.55 seconds: "strike" is over after 0.5, and "swing" has not yet reached
        // its mark.
        Run(frames: 33);
        Assert.EndsWith("strike complete, strike ends, now, swing starts", Read());

        figure.Animation.Queue("strike");
        // Set empties the queue. The second that follows would be long enough for the queued
        // "strike" to begin after "swing".
        figure.Animation.Set("swing");
        Run(frames: 60);
        Assert.DoesNotContain("strike starts", Read());
    }

    [Fact]
    public void Missing_animation_is_logged_and_leaves_the_current_one_running()
    {
        var logged = 0;
        void Count(LogLevel level, string text, string? trace) => logged += level == LogLevel.Error ? 1 : 0;
        Log.Written += Count;
        figure.Animation.Set("swing", loop: true);
        // The paper arm has no such clip. The answer is still an entry, with duration and time 0,
        // so that callers can attach handlers without a check for null.
        var entry = figure.Animation.Set("dance");
        entry.Completed += _ => diary.Add("never");
        Log.Written -= Count;

        Assert.Equal((1, 0f, 0f), (logged, entry.Duration, entry.Time));
        Assert.True(figure.Animation.IsPlaying("swing"));
    }

    [Fact]
    public void Joints_blend_into_the_next_animation_the_shorter_way_round()
    {
        figure.Animation.Set("raised");
        Run(frames: 5);
        figure.Animation.Set("away");
        for (var i = 0; i < 4; i++)
        {
            Run(frames: 1);
            // From 170 to -170 it is 20 degrees across 180, but 340 by way of 0. Each frame of the
            // blend must therefore stay close to 180; the absolute value is needed since the sign
            // flips on the way.
            Assert.InRange(MathF.Abs(Angle()), 169.9f, 180);
        }
        Assert.Equal(-170, Angle(), 0.1f);
    }

    [Fact]
    public void Marker_is_in_place_when_a_mark_is_reported()
    {
        var up = Vector2.Zero;
        figure.Animation.Set("strike").Event += (_, mark) =>
        {
            // The second row of the matrix is the marker's up direction. "strike" turns 900
            // degrees a second, which makes 90 at 0.1 seconds; a pose one frame later would be 15
            // degrees off and miss the tolerance.
            if (mark.Text == "hit") up = new Vector2(figure.PlaceOf(0).M21, figure.PlaceOf(0).M22);
        };
        Run(frames: 10);

        // A quarter turn clockwise at the time of the hit: up has become forward.
        Assert.True(Vector2.Distance(up, Vector2.UnitX) < 0.01f, up.ToString());
    }

    public void Dispose() => paper.Dispose();

    void Run(int frames)
    {
        for (var i = 0; i < frames; i++) figure.Update(1 / 60f);
    }

    string Read()
    {
        var text = string.Join(", ", diary);
        // Emptied after reading, so each check sees only what happened since the last one.
        diary.Clear();
        return text;
    }

    /// <summary>Rotation of the hand in degrees, clockwise.</summary>
    float Angle() => float.RadiansToDegrees(MathF.Atan2(figure.PlaceOf(0).M21, figure.PlaceOf(0).M22));
}
