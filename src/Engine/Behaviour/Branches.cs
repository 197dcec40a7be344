namespace Engine.Behaviour;

/// <summary>A node that runs others, written below it in the template.</summary>
public abstract class Branch : TreeNode
{
    public List<TreeNode> nodes = [];

    internal sealed override IReadOnlyList<TreeNode> Below => nodes;
}

/// <summary>Runs its nodes one after the other until one fails.</summary>
public sealed class Sequence : Branch
{
    int at;
    bool isTested;

    /// <summary>The tests at its beginning must hold all the time, or it fails at once.</summary>
    public bool keepsTesting;

    protected override void OnStart()
    {
        if (!isTested) at = 0;
        isTested = false;
    }

    protected override NodeStatus OnUpdate()
    {
        if (keepsTesting && at > Tests && !TestAll()) return NodeStatus.Failure;
        for (; at < nodes.Count; at++)
            if (nodes[at].Run() is var status && status != NodeStatus.Success) return status;
        return NodeStatus.Success;
    }

    internal override bool TestsHold()
    {
        if (Tests == 0 || !TestAll()) return false;
        (at, isTested) = (Tests, true);
        return true;
    }

    int Tests
    {
        get
        {
            var count = 0;
            while (count < nodes.Count && nodes[count] is TreeCondition) count++;
            return count;
        }
    }

    bool TestAll()
    {
        for (var i = 0; i < Tests; i++)
            if (nodes[i].Run() != NodeStatus.Success) return false;
        return true;
    }
}

/// <summary>Runs its nodes one after the other until one does not fail.</summary>
public sealed class Selector : Branch
{
    int at;

    /// <summary>Nodes further up are asked again each frame; one whose tests hold takes over from the one that runs.</summary>
    public bool interrupts;

    protected override void OnStart() => at = 0;

    protected override NodeStatus OnUpdate()
    {
        if (interrupts) LookUp();
        for (; at < nodes.Count; at++)
            if (nodes[at].Run() is var status && status != NodeStatus.Failure) return status;
        return NodeStatus.Failure;
    }

    void LookUp()
    {
        for (var i = 0; i < at; i++)
        {
            if (!nodes[i].TestsHold()) continue;
            nodes[at].Stop();
            at = i;
        }
    }
}

/// <summary>Runs one of its nodes, each as likely as the others.</summary>
public sealed class RandomChoice : Branch
{
    int chosen;

    protected override void OnStart() => chosen = Dice.Range(0, nodes.Count);
    protected override NodeStatus OnUpdate() => nodes.Count == 0 ? NodeStatus.Failure : nodes[chosen].Run();
}

/// <summary>Runs its node again and again, once per frame at most.</summary>
public sealed class Repeat : Branch
{
    int done;

    /// <summary>0 goes on for ever.</summary>
    public int times;

    protected override void OnStart() => done = 0;

    protected override NodeStatus OnUpdate()
    {
        if (nodes.Count == 0) return NodeStatus.Failure;
        if (nodes[0].Run() != NodeStatus.Running) done++;
        return times > 0 && done >= times ? NodeStatus.Success : NodeStatus.Running;
    }
}

/// <summary>Turns its node's answer round.</summary>
public sealed class Not : Branch
{
    protected override NodeStatus OnUpdate() => nodes.Count == 0 ? NodeStatus.Failure : nodes[0].Run() switch
    {
        NodeStatus.Success => NodeStatus.Failure,
        NodeStatus.Failure => NodeStatus.Success,
        var status => status,
    };
}
