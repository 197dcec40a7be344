/*
 * Pins down when components hear of their object's life and of each frame, and what happens if a
 * hook hides, destroys or throws. Probes and Rhythm write each hook into the world's diary;
 * world.Run moves frames on, and world.Read returns the entries and empties the diary, so each
 * check sees what came since the last one. The order of entries is the contract that other
 * components rely on.
 */
using Engine.Objects;
using Engine.Time;

namespace Engine.Tests.Objects;

public class HookTests
{
    [Fact]
    public void Created_hooks_run_before_enabled_hooks_and_start_hooks_in_the_next_frame()
    {
        using var world = new TestWorld();
        var parent = world.Probe("a", shown: false);
        world.Probe("b", parent.Object);
        // Hidden itself, so showing its parent must bring it no hooks at all.
        world.Probe("hidden", parent.Object, shown: false);

        parent.Object.Show();
        Assert.Equal("a.created b.created a.enabled b.enabled", world.Read());

        world.Run(frames: 1);
        Assert.Equal("a.start b.start", world.Read());

        parent.Object.Hide();
        parent.Object.Show();
        world.Run(frames: 1);
        // Created and start do not come back when an object is shown a second time.
        Assert.Equal("a.disabled b.disabled a.enabled b.enabled", world.Read());
    }

    [Fact]
    public void Frame_runs_its_hooks_in_order_with_five_steps_in_six_frames()
    {
        using var world = new TestWorld();
        new GameObject("one").Add(new Rhythm { Diary = world.Diary });

        world.Run(frames: 2);
        Assert.Equal("start frame animate late step frame animate late", world.Read());

        world.Run(frames: 60);
        // Sixty frames are one second and a step is 0.02 seconds, which makes 50 steps. The first
        // frame had none, as the entries above show.
        Assert.Equal(50, world.Diary.Count(entry => entry == "step"));
    }

    [Fact]
    public void Frames_continue_and_steps_stop_at_time_scale_0()
    {
        using var world = new TestWorld();
        new GameObject("one").Add(new Rhythm { Diary = world.Diary });
        world.Run(frames: 1);
        // Drops the entries of the first frame, so that the counts below cover the ten paused
        // frames alone.
        world.Read();

        Clock.Scale = 0;
        world.Run(frames: 10);

        Assert.Equal((0, 10), (world.Diary.Count(entry => entry == "step"), world.Diary.Count(entry => entry == "frame")));
    }

    [Fact]
    public void Destroyed_object_works_until_the_frame_ends_and_equals_null_afterwards()
    {
        using var world = new TestWorld();
        var probe = world.Probe("a");
        var child = world.Probe("b", probe.Object);
        world.Run(frames: 1);
        world.Read();

        probe.Object.Destroy();
        Assert.True(probe != null && probe.IsActive);

        world.Run(frames: 1);
        // The variables still hold their references; the overloaded == is what makes a destroyed
        // component equal null.
        Assert.True(probe == null && child == null && child!.Object == null);
        Assert.Equal("a.disabled b.disabled b.destroyed a.destroyed", world.Read());
    }

    [Fact]
    public void Hooks_may_hide_and_destroy_their_own_object()
    {
        using var world = new TestWorld();
        var shy = world.Probe("shy", shown: false);
        // Hide runs inside the enabled hook and Destroy inside the disabled hook that it sets off.
        // No start may follow, since the object is gone before its first frame.
        shy.On = what => { if (what == "enabled") shy.Object.Hide(); if (what == "disabled") shy.Object.Destroy(); };

        shy.Object.Show();
        world.Run(frames: 2);

        Assert.Equal("shy.created shy.enabled shy.disabled shy.destroyed", world.Read());
    }

    [Fact]
    public void Exception_in_a_hook_ends_only_that_call()
    {
        using var world = new TestWorld();
        var broken = world.Probe("broken", shown: false);
        broken.On = _ => throw new InvalidOperationException("on purpose");
        broken.Object.Show();
        world.Probe("sound");
        // The throwing handler is added first, so the second one is reached only if handlers are
        // called one by one; a plain delegate call would stop at the exception.
        World.Current.CameraUpdated += static () => throw new InvalidOperationException("on purpose");
        World.Current.CameraUpdated += () => world.Diary.Add("camera");
        World.Current.Closing += static () => throw new InvalidOperationException("on purpose");
        World.Current.Closing += () => world.Diary.Add("saved");

        world.Run(frames: 1);
        World.Current.Close();

        Assert.EndsWith("broken.start sound.start camera saved", world.Read());
    }

    [Fact]
    public void Call_list_may_change_while_it_runs()
    {
        var called = new List<string>();
        var list = new CallList<string>("test");
        foreach (var name in (string[])["a", "b", "c", "d"]) list.Add(name);

        void Call(string name)
        {
            called.Add(name);
            // Removing b takes effect within the running pass, while e waits for the next one. The
            // passes are therefore "a c d" and "c d e", with d called although c throws.
            if (name == "a") { list.Remove("a"); list.Remove("b"); list.Add("e"); }
            if (name == "c") throw new InvalidOperationException("on purpose");
        }
        list.Run(Call);
        list.Run(Call);

        Assert.Equal("a c d c d e", string.Join(" ", called));
    }
}
