using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;

namespace Engine;

/// <summary>
/// The running game: its object tree, and the order of work within a frame. It needs no window: a test calls
/// <see cref="Frame"/> as often as it likes. Only one world runs at a time: <see cref="Current"/>.
/// </summary>
public sealed class World : IDisposable
{
    const int MostFramesInOneGo = 5;
    const double FrameSeconds = 1 / 60.0;   // a double: with a float, an hour would add up to a visible part of a frame

    readonly CallList<IFrame> frames = new("frame hook");
    readonly CallList<IFixedStep> steps = new("step hook");
    readonly CallList<ILateFrame> lateFrames = new("late hook");
    readonly CallList<IAnimated>[] animated = [new("controller"), new("timeline"), new("skeleton")];
    readonly Painter painter = new();
    readonly List<Component> starting = [];
    readonly List<Thing> toDestroy = [];
    readonly List<Action> atFrameEnd = [];
    readonly SynchronizationContext? outerContext;
    double owedSeconds;
    double owedSteps;

    public World()
    {
        if (current != null) throw new InvalidOperationException("a world is running already");
        current = this;
        Clock.Reset();
        Scenes.Reset();
        Devices.Reset();
        outerContext = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(Tasks);
    }

    static World? current;
    public static World Current => current ?? throw new InvalidOperationException("no world is running");
    public static bool IsRunning => current != null;

    /// <summary>Finds an object by its path from a root, like "Canvas/Panel". Null if there is none.</summary>
    public static GameObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        var root = Current.RootList.Find(root => path.AsSpan(0, slash < 0 ? path.Length : slash).SequenceEqual(root.Name));
        return slash < 0 ? root : root?.Find(path[(slash + 1)..]);
    }

    public IReadOnlyList<GameObject> Roots => RootList;

    public PhysicsWorld Physics { get; } = new();

    /// <summary>Raised each frame after the camera has moved, so that backgrounds can follow it.</summary>
    public event Action? CameraUpdated;

    /// <summary>True once <see cref="Quit"/> has been called.</summary>
    public bool WantsToQuit { get; private set; }

    /// <summary>Ends the program after this frame, as closing the window does.</summary>
    public void Quit() => WantsToQuit = true;

    /// <summary>Raised when the window is being closed: the last moment to save.</summary>
    public event Action? Closing;

    internal List<GameObject> RootList { get; } = [];
    internal RoutineList Routines { get; } = new();
    internal DelayedCallList DelayedCalls { get; } = new();
    internal TaskList Tasks { get; } = new();

    // Running frames

    /// <summary>
    /// How many frames to run after <paramref name="realSeconds"/> more of real time. At most 5: the rest of a long
    /// stall is dropped. The last frame may end slightly in the future; <see cref="FrameBlend"/> says how much of it to
    /// show.
    /// </summary>
    public int FramesDue(double realSeconds)
    {
        owedSeconds += realSeconds;
        var due = Math.Max(0, (int)Math.Ceiling(owedSeconds / FrameSeconds - 1e-6));
        owedSeconds = due > MostFramesInOneGo ? 0 : owedSeconds - due * FrameSeconds;
        return Math.Min(due, MostFramesInOneGo);
    }

    /// <summary>How far the present is between the last two frames: 0 at the earlier one, 1 at the later.</summary>
    public float FrameBlend => (float)Math.Min(1, 1 + owedSeconds / FrameSeconds);

    /// <summary>Runs one frame of 1/60 s.</summary>
    public void Frame()
    {
        Clock.BeginFrame();
        Devices.BeginFrame();
        RunStarts();
        Pointers.Frame();
        Guard("selection by keys", Selection.Frame);
        RunSteps();

        Tasks.RunHandedOver();
        Tasks.Run(step: false);

        RunStarts();
        frames.Run(static hook => { if (((Component)hook).IsStarted) hook.Frame(); });
        DelayedCalls.Run();
        Routines.Run(step: false);

        foreach (var phase in animated)
            phase.Run(static hook => { if (((Component)hook).IsStarted) hook.Animate(); });
        lateFrames.Run(static hook => { if (((Component)hook).IsStarted) hook.LateFrame(); });
        Physics.Blend((float)owedSteps);
        Camera.UpdateAll();
        foreach (var notice in Delegate.EnumerateInvocationList(CameraUpdated)) Guard("notice of the camera", notice);
        DestroyMarked();

        for (var i = 0; i < atFrameEnd.Count; i++) Guard("end of the frame", atFrameEnd[i]);
        atFrameEnd.Clear();
    }

    /// <summary>Calls game code outside of component hooks. An exception is logged and ends only this call.</summary>
    static void Guard(string what, Action call)
    {
        try { call(); }
        catch (Exception error) { Log.Error(error, what); }
    }

    void RunStarts()
    {
        for (var i = 0; i < starting.Count; i++) Lifetime.Start(starting[i]);
        starting.Clear();
    }

    void RunSteps()
    {
        owedSteps += Clock.FrameSeconds / Clock.StepSeconds;
        while (owedSteps >= 1 - 1e-4)
        {
            owedSteps = Math.Max(0, owedSteps - 1);
            steps.Run(static hook => { if (((Component)hook).IsStarted) hook.Step(Clock.StepSeconds); });
            Routines.Run(step: true);
            Tasks.Run(step: true);
            Physics.Step(Clock.StepSeconds);
        }
    }

    void DestroyMarked()
    {
        for (var i = 0; i < toDestroy.Count; i++)
            if (toDestroy[i] is GameObject whole) whole.End();
            else if (toDestroy[i] is Component { IsDestroyed: false } part)
            {
                Lifetime.End(part);
                part.Object.Remove(part);
            }
        toDestroy.Clear();
    }

    /// <summary>Fills the list with the picture of the last frame, for a window of that size in pixels.</summary>
    public void Draw(DrawList list, int width, int height)
    {
        Resize(width, height);
        list.Begin(width, height);
        painter.Paint(RootList, list, Selection.Paint);
    }

    /// <summary>Sets the window's size in pixels.</summary>
    public void Resize(int width, int height)
    {
        if (Screen.Width == width && Screen.Height == height) return;
        Screen.Resize(width, height);
        foreach (var root in RootList) root.OuterChanged();
    }

    // Window events

    public void Paused(bool paused)
    {
        IsPaused = paused;
        Tell(component => component.OnPaused(paused));
    }

    /// <summary>True while the game has no keyboard focus or is minimised.</summary>
    public bool IsPaused { get; private set; }

    public void Focused(bool focused) => Tell(component => component.OnFocus(focused));

    public void Close()
    {
        foreach (var listener in Delegate.EnumerateInvocationList(Closing)) Guard("closing", listener);
    }

    internal void SceneLoaded(int index) => Tell(component => component.OnSceneLoaded(index), hiddenToo: true);

    void Tell(Action<Component> hook, bool hiddenToo = false)
    {
        var listeners = new List<Component>();
        foreach (var root in RootList) root.AllBelow(listeners, hiddenToo);
        foreach (var listener in listeners)
            if (!listener.IsDestroyed && (hiddenToo || listener.IsActive)) Lifetime.Guard(listener, "notice", hook);
    }

    // Registering components

    internal void Join(Component component)
    {
        if (!component.IsStarted) starting.Add(component);
        if (component is IContactHook && !component.IsStarted) Physics.OwnersChanged(component.Object);
        if (component is IFrame frame) frames.Add(frame);
        if (component is IFixedStep step) steps.Add(step);
        if (component is ILateFrame late) lateFrames.Add(late);
        if (component is IAnimated moving) animated[(int)moving.Phase].Add(moving);
    }

    internal void Leave(Component component)
    {
        if (component is IFrame frame) frames.Remove(frame);
        if (component is IFixedStep step) steps.Remove(step);
        if (component is ILateFrame late) lateFrames.Remove(late);
        if (component is IAnimated moving) animated[(int)moving.Phase].Remove(moving);
    }

    internal void DestroyLater(Thing thing) => toDestroy.Add(thing);

    internal void AtFrameEnd(Action action) => atFrameEnd.Add(action);

    /// <summary>Destroys all objects, running their last hooks. Those that survive scenes go last, because others use them.</summary>
    public void Dispose()
    {
        if (current != this) return;
        foreach (var root in RootList.OrderBy(static root => root.Survives).ToArray()) root.End();
        Pointers.Reset();
        Selection.Reset();
        SynchronizationContext.SetSynchronizationContext(outerContext);
        current = null;
    }
}
