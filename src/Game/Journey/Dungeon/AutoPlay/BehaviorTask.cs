using Engine.Templates;
using Game.Fight.Hunters;
using Game.Journey.Dungeon.Run;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>The result of a task in one frame. Running: it needs more frames.</summary>
public enum Outcome { Failure = 1, Success, Running }

/// <summary>
/// A node of the auto-play tree: a condition or an action. It starts when the tree reaches it, and ends when it has
/// finished or when a more important node takes over.
/// </summary>
public abstract class BehaviorTask : DataAsset
{
    bool isBegun;

    protected static PlayerController Hunter => PlayerController.Instance!;

    /// <summary>The active hunter is Rovo.</summary>
    protected static bool IsArcher => Hunter.currentCharacter == PlayerController.Rovo;

    /// <summary>The dungeon run; null in the campaign.</summary>
    protected static BattleDungeonController? Run => BattleDungeonController.Instance;
    protected static PlayerDungeonBehaviorController Auto => PlayerDungeonBehaviorController.Instance!;
    protected static AutoVariables Variables => Auto.variables;

    /// <summary>Runs the task for one frame.</summary>
    /// <param name="running">Receives the tasks that need more frames.</param>
    internal virtual Outcome Tick(List<BehaviorTask> running)
    {
        if (!isBegun)
        {
            isBegun = true;
            OnStart();
        }
        var outcome = OnUpdate();
        if (outcome == Outcome.Running) running.Add(this);
        else End();
        return outcome;
    }

    /// <summary>Ends the task if it is running.</summary>
    internal void End()
    {
        if (!isBegun) return;
        isBegun = false;
        OnEnd();
    }

    /// <summary>Called before the first update. For a task that ends within a frame, that is in every frame.</summary>
    protected virtual void OnStart() { }

    /// <summary>Runs once per frame until it returns something else than Running.</summary>
    protected abstract Outcome OnUpdate();

    /// <summary>Called when the task has finished or another one has replaced it.</summary>
    protected virtual void OnEnd() { }
}

/// <summary>A node that only tests a condition.</summary>
public abstract class ConditionTask : BehaviorTask
{
    /// <summary>Whether the condition is true now.</summary>
    protected abstract bool Holds { get; }

    protected sealed override Outcome OnUpdate() => Holds ? Outcome.Success : Outcome.Failure;
}

/// <summary>Runs its tasks in order until one does not fail. Fails if all do. Begins with the first in every frame.</summary>
public class Selector : BehaviorTask
{
    public List<BehaviorTask> tasks = [];

    /// <summary>The outcome after which the next task runs.</summary>
    protected virtual Outcome ContinuesOn => Outcome.Failure;

    internal sealed override Outcome Tick(List<BehaviorTask> running)
    {
        foreach (var task in tasks)
            if (task.Tick(running) is var outcome && outcome != ContinuesOn) return outcome;
        return ContinuesOn;
    }

    /// <summary>Never called: <see cref="Tick"/> runs the tasks instead.</summary>
    protected sealed override Outcome OnUpdate() => ContinuesOn;
}

/// <summary>Runs its tasks in order as long as they succeed. Succeeds if all do. Begins with the first in every frame.</summary>
public sealed class Sequence : Selector
{
    protected override Outcome ContinuesOn => Outcome.Success;
}

/// <summary>Succeeds if its only task fails, and fails otherwise, even while the task is still running.</summary>
public sealed class Inverter : BehaviorTask
{
    public List<BehaviorTask> tasks = [];

    internal override Outcome Tick(List<BehaviorTask> running) => tasks[0].Tick(running) == Outcome.Failure ? Outcome.Success : Outcome.Failure;

    /// <summary>Never called: <see cref="Tick"/> runs the task instead.</summary>
    protected override Outcome OnUpdate() => Outcome.Failure;
}

/// <summary>The behaviour tree of auto-play. It runs from the top in every frame.</summary>
public sealed class AutoPlayTree : DataAsset
{
    public List<BehaviorTask> tasks = [];

    List<BehaviorTask> running = [];   // the tasks that need more frames
    List<BehaviorTask> formerlyRunning = [];   // the tasks that needed more frames one frame ago

    /// <summary>One frame: runs the tasks up to the first that does not fail, and ends those that it has replaced.</summary>
    public void Tick()
    {
        (running, formerlyRunning) = (formerlyRunning, running);
        running.Clear();
        foreach (var task in tasks)
            if (task.Tick(running) != Outcome.Failure) break;
        foreach (var task in formerlyRunning)
            if (!running.Contains(task)) task.End();
    }

    /// <summary>Ends all tasks that are running.</summary>
    public void Stop()
    {
        foreach (var task in running) task.End();
        running.Clear();
    }
}
