using Engine.Templates;
using Game.Fight.Combat.Hunters;
using Game.Journey.Dungeon.Run;

namespace Game.Journey.DungeonModes.AutoPlay;

public enum Outcome { Failure = 1, Success, Running }

/// <summary>
/// Something that hunters who play by themselves ask or do. It begins when it is reached, and ends by itself or as soon as
/// something more important has taken its place.
/// </summary>
public abstract class BehaviorTask : DataAsset
{
    bool isBegun;

    protected static PlayerController Hunter => PlayerController.Instance!;

    protected static bool IsArcher => Hunter.currentCharacter == PlayerController.Rovo;

    /// <summary>Null in the campaign.</summary>
    protected static BattleDungeonController? Run => BattleDungeonController.Instance;
    protected static PlayerDungeonBehaviorController Auto => PlayerDungeonBehaviorController.Instance!;
    protected static AutoVariables Known => Auto.variables;

    /// <param name="running">Takes up whoever needs more time.</param>
    internal virtual Outcome Ask(List<BehaviorTask> running)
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

    internal void End()
    {
        if (!isBegun) return;
        isBegun = false;
        OnEnd();
    }

    protected virtual void OnStart() { }
    protected abstract Outcome OnUpdate();
    protected virtual void OnEnd() { }
}

/// <summary>Is it so?</summary>
public abstract class ConditionTask : BehaviorTask
{
    protected abstract bool Holds { get; }

    protected sealed override Outcome OnUpdate() => Holds ? Outcome.Success : Outcome.Failure;
}

/// <summary>The first that doesn't fail.</summary>
public class Choose : BehaviorTask
{
    public List<BehaviorTask> tasks = [];

    protected virtual Outcome GoesOn => Outcome.Failure;

    internal sealed override Outcome Ask(List<BehaviorTask> running)
    {
        foreach (var task in tasks)
            if (task.Ask(running) is var outcome && outcome != GoesOn) return outcome;
        return GoesOn;
    }

    protected sealed override Outcome OnUpdate() => GoesOn;
}

/// <summary>One after the other, as long as each succeeds.</summary>
public sealed class InOrder : Choose
{
    protected override Outcome GoesOn => Outcome.Success;
}

/// <summary>The opposite of its one question.</summary>
public sealed class Not : BehaviorTask
{
    public List<BehaviorTask> tasks = [];

    internal override Outcome Ask(List<BehaviorTask> running) => tasks[0].Ask(running) == Outcome.Failure ? Outcome.Success : Outcome.Failure;

    protected override Outcome OnUpdate() => Outcome.Failure;
}

/// <summary>How hunters play by themselves: asked anew from the top in every frame.</summary>
public sealed class AutoPlayTree : DataAsset
{
    public List<BehaviorTask> tasks = [];

    List<BehaviorTask> running = [], before = [];

    public void Ask()
    {
        (running, before) = (before, running);
        running.Clear();
        foreach (var task in tasks)
            if (task.Ask(running) != Outcome.Failure) break;
        foreach (var task in before)
            if (!running.Contains(task)) task.End();
    }

    public void Stop()
    {
        foreach (var task in running) task.End();
        running.Clear();
    }
}
