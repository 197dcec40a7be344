/*
 * Provides a world that tests move on by frames, and components that write what happens to them
 * into a diary. TestWorld hands its own list to the probes it makes, so lines from several objects
 * appear in the order of the calls. A Rhythm is given a list by the test and records the regular
 * calls of a frame.
 */
using Engine.Objects;

namespace Engine.Tests;

/// <summary>A world for one test, with a diary in which probes record what happens to them.</summary>
sealed class TestWorld : IDisposable
{
    readonly World world = new();

    public List<string> Diary { get; } = [];

    public void Run(int frames)
    {
        for (var i = 0; i < frames; i++) world.Frame();
    }

    /// <summary>
    /// Counts 60 frames to the second, so 0.25 gives 15. The argument's type picks the overload:
    /// Run(1) is one frame, Run(1.0) is sixty, unless the argument is named.
    /// </summary>
    public void Run(double seconds) => Run((int)Math.Round(seconds * 60));

    public Probe Probe(string name, GameObject? parent = null, bool shown = true)
    {
        // Hidden until the probe is attached, so showing it is a separate event after creation. A
        // probe with shown false stays hidden until the test shows it.
        var home = new GameObject(name, parent, shown: false);
        var probe = home.Add(new Probe { Diary = Diary });
        home.Shown = shown;
        return probe;
    }

    /// <summary>Returns what was recorded since the last call, in one line.</summary>
    public string Read()
    {
        var text = string.Join(" ", Diary);
        Diary.Clear();
        return text;
    }

    public void Dispose() => world.Dispose();
}

sealed class Probe : Component
{
    public required List<string> Diary { get; init; }
    public Action<string>? On { get; set; }

    protected override void OnCreated() => Write("created");
    protected override void OnEnabled() => Write("enabled");
    protected override void OnStart() => Write("start");
    protected override void OnDisabled() => Write("disabled");
    protected override void OnDestroyed() => Write("destroyed");

    public void Write(string what)
    {
        // The line is added before the callback, so whatever the callback causes is written after
        // it.
        Diary.Add($"{Object.Name}.{what}");
        On?.Invoke(what);
    }
}

/// <summary>Records every regular call of a frame.</summary>
sealed class Rhythm : Component, IFixedStep, IFrame, IAnimated, ILateFrame
{
    /// <summary>
    /// Entries carry no object name, so two of these on one list can't be told apart.
    /// </summary>
    public required List<string> Diary { get; init; }
    public AnimationPhase Phase => AnimationPhase.Skeletons;

    protected override void OnStart() => Diary.Add("start");
    public void Step(float seconds) => Diary.Add("step");
    public void Frame() => Diary.Add("frame");
    public void Animate() => Diary.Add("animate");
    public void LateFrame() => Diary.Add("late");
}
