/*
 * Pins down when waiting work goes on, pauses or ends. The tests start routines, delayed calls and
 * async tasks, advance a world by frames or seconds, and compare what the callbacks have recorded.
 * The order is start, run, assert, because the waits are carried on by running the world. Pause
 * and real time are set on the static Clock, not on the world.
 */
using Engine.Time;

namespace Engine.Tests.Time;

public class WaitTests
{
    /// <summary>Routines, delayed calls and tasks react differently when their object is hidden or destroyed, or the game is paused.</summary>
    [Theory]
    [InlineData("nothing", "routine call task")]
    [InlineData("hide", "call task")]
    [InlineData("destroy", "task")]
    [InlineData("stand still", "")]
    [InlineData("component off", "routine call task")]
    public void Waits_end_or_stop_with_their_object_and_the_game(string event_, string expected)
    {
        using var world = new TestWorld();
        var probe = world.Probe("a");
        var done = new List<string>();
        probe.StartRoutine(Later(() => done.Add("routine")));
        probe.CallLater(() => done.Add("call"), 0.5f);
        LaterTask(() => done.Add("task")).Forget();

        // Three frames are far less than the half second of the waits, so the event below meets
        // all three while they are still pending.
        world.Run(frames: 3);
        if (event_ == "hide") probe.Object.Hide();
        if (event_ == "destroy") probe.Object.Destroy();
        if (event_ == "stand still") Clock.Scale = 0;
        if (event_ == "component off") probe.IsOn = false;
        world.Run(seconds: 1);

        // Sorts by the first letter, so the result does not depend on which of the three finishes
        // first when they fall due together.
        Assert.Equal(expected, string.Join(" ", done.OrderBy(word => "rct".IndexOf(word[0]))));
    }

    static IEnumerator<Wait> Later(Action done)
    {
        yield return Wait.Seconds(0.5f);
        done();
    }

    static async Task LaterTask(Action done)
    {
        await Tasks.Delay(500);
        done();
    }

    [Fact]
    public void Frames_conditions_and_real_time_continue_in_a_paused_game()
    {
        using var world = new TestWorld();
        var real = 0.0;
        // Real time comes from this variable, so it stands still until the test moves it, however
        // many frames run.
        Clock.RealTime = () => real;
        var probe = world.Probe("a");
        var done = new List<string>();
        Clock.Scale = 0;

        IEnumerator<Wait> Routine()
        {
            yield return Wait.Frame;
            done.Add("frame");
            yield return Wait.Until(() => done.Count > 2);
            done.Add("condition");
            yield return Wait.RealSeconds(1);
            done.Add("real");
        }
        async Task Task()
        {
            await Tasks.Frames(2);
            done.Add("frames");
            await Tasks.Until(() => done.Count >= 2);
            done.Add("until");
        }
        probe.StartRoutine(Routine());
        Task().Forget();

        world.Run(frames: 6);
        // The routine adds "frame" and then waits for three entries. The task adds "frames" as the
        // second, which fulfils its own condition, and "until" as the third, which releases the
        // routine. It then stays in RealSeconds, since real is still 0.
        Assert.Equal("frame frames until condition", string.Join(" ", done));
        real += 1;
        world.Run(frames: 1);
        Assert.Equal("real", done[^1]);
    }

    [Fact]
    public void Routine_runs_its_first_section_at_once_but_not_on_a_hidden_object()
    {
        using var world = new TestWorld();
        var probe = world.Probe("a");
        var sections = 0;

        IEnumerator<Wait> Count()
        {
            while (true)
            {
                sections++;
                yield return Wait.Seconds(0);
            }
        }

        var routine = probe.StartRoutine(Count(), "count");
        Assert.Equal(1, sections);
        world.Run(frames: 2);
        // One section ran inside StartRoutine and one in each of the two frames: a wait of zero
        // seconds still lasts until the next frame.
        Assert.Equal(3, sections);

        probe.StopRoutines("count");
        // The routine was already stopped by its name; stopping it again through the handle must
        // do no harm.
        routine.Stop();
        world.Run(frames: 2);
        Assert.Equal(3, sections);

        probe.Object.Hide();
        Assert.False(probe.StartRoutine(Count()).IsRunning);
        Assert.Equal(3, sections);
    }

    [Fact]
    public void Stored_routine_restarts_without_allocating_and_ignores_old_handles()
    {
        using var world = new TestWorld();
        var probe = world.Probe("a");
        var (begun, ended) = (0, 0);

        // Returns IEnumerable, not IEnumerator, so that one stored object can be started again
        // from its beginning.
        IEnumerable<Wait> Blow()
        {
            begun++;
            yield return Wait.Seconds(0.1f);
            ended++;
        }

        var blow = Blow();
        var first = probe.StartRoutine(blow);
        world.Run(seconds: 0.2);
        probe.StartRoutine(blow).Stop();
        world.Run(frames: 1);

        // The two earlier starts lie before this reading, so whatever they allocate is not
        // counted.
        var before = GC.GetAllocatedBytesForCurrentThread();
        var third = probe.StartRoutine(blow);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // This handle belongs to the first run, which has ended. It must not stop the third run,
        // although both came from the same stored routine.
        first.Stop();
        Assert.True(third.IsRunning);
        world.Run(seconds: 0.2);
        // Three starts, but the second was stopped before its wait was over, so it counts as begun
        // and not as ended.
        Assert.Equal((3, 2), (begun, ended));
    }

    [Fact]
    public void Cancelling_a_delayed_call_keeps_the_others()
    {
        using var world = new TestWorld();
        var probe = world.Probe("a");
        var (energy, tickets) = (0, 0);
        void Energy() => energy++;
        // Cancels itself from within its own third call, while the other repeating call is due at
        // the same moments.
        void Tickets() { if (++tickets == 3) probe.CancelCall(Tickets); }

        probe.CallLater(Energy, 0.1f, every: 0.1f);
        probe.CallLater(Tickets, 0.1f, every: 0.1f);
        // Calls fall due at 0.1, 0.2 and so on up to 1.0, which makes ten; the extra 0.05 keeps
        // the end away from the moment of a call.
        world.Run(seconds: 1.05);

        Assert.Equal((10, 3), (energy, tickets));
    }

    [Fact]
    public void Work_on_another_thread_continues_on_the_games_thread()
    {
        using var world = new TestWorld();
        var game = Environment.CurrentManagedThreadId;
        var after = 0;

        async Task Load()
        {
            await Task.Run(() => Thread.Sleep(5));
            after = Environment.CurrentManagedThreadId;
        }
        Load().Forget();
        // Thread ids are above 0, so 0 means that the continuation has not run yet. The bound of
        // 500 turns lets the test fail instead of hanging.
        for (var i = 0; i < 500 && after == 0; i++) { Thread.Sleep(1); world.Run(frames: 1); }

        Assert.Equal(game, after);
    }

    [Fact]
    public void Slow_machine_catches_up_at_most_five_frames()
    {
        using var world = new World();
        Assert.Equal(1, world.FramesDue(0.01));
        // 0.01 seconds are 0.6 of a frame of 1/60 second. The frame begun is already due, and the
        // blend tells how much of it has passed.
        Assert.Equal(0.6, world.FrameBlend, 0.001);
        Assert.Equal(1, world.FramesDue(0.01));
        // Three seconds would be 180 frames, but five are the limit, and the rest is dropped: the
        // blend stands at 1.
        Assert.Equal(5, world.FramesDue(3));
        Assert.Equal(1, world.FrameBlend);
    }
}
