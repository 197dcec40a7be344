namespace Engine.Behaviour;

public enum NodeStatus { Failure = 1, Success = 2, Running = 3 }

/// <summary>
/// A node of a behaviour tree. Game code derives its actions from this class and its tests from
/// <see cref="TreeCondition"/>; templates name them by class and set their fields.
/// </summary>
public abstract class TreeNode
{
    public bool IsRunning { get; private set; }

    /// <summary>The component that runs the tree.</summary>
    protected internal BehaviorTree Tree { get; internal set; } = null!;

    /// <summary>Each time it begins.</summary>
    protected virtual void OnStart() { }

    /// <summary>Once per frame until it answers something else than Running.</summary>
    protected abstract NodeStatus OnUpdate();

    /// <summary>When it has answered, and when a higher branch or the tree's end interrupts it.</summary>
    protected virtual void OnEnd() { }

    /// <summary>Nodes below it.</summary>
    internal virtual IReadOnlyList<TreeNode> Below => [];

    /// <summary>
    /// Whether it begins with tests that all hold now. It then goes on behind them when it is run next, so that no test
    /// is made twice.
    /// </summary>
    internal virtual bool TestsHold() => false;

    internal NodeStatus Run()
    {
        if (!IsRunning)
        {
            IsRunning = true;
            OnStart();
        }
        var status = OnUpdate();
        if (status != NodeStatus.Running) Stop();
        return status;
    }

    internal void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        for (var i = 0; i < Below.Count; i++) Below[i].Stop();
        OnEnd();
    }
}

/// <summary>A test that answers at once.</summary>
public abstract class TreeCondition : TreeNode
{
    internal sealed override bool TestsHold() => Run() == NodeStatus.Success;
}
