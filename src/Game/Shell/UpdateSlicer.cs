using Engine.Objects;

namespace Game.Shell;

/// <summary>Who decides something now and then, but not in every frame.</summary>
public interface IBatchUpdate { void BatchUpdate(); }

/// <summary>Spreads the decisions of many over the frames: members lie in buckets, and each frame calls one bucket.</summary>
public sealed class UpdateSlicer : Component, IFrame
{
    public static UpdateSlicer? Instance { get; private set; }

    public int totalBucket = 4;

    CallList<IBatchUpdate>[] buckets = [];
    int registerIndex;
    int current;

    protected override void OnCreated()
    {
        // A second slicer is asked once more before it goes.
        buckets = [.. Enumerable.Range(0, totalBucket).Select(static _ => new CallList<IBatchUpdate>("decision"))];
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
    }

    /// <summary>Into the next bucket in turn.</summary>
    public void RegisterSlicedUpdate(IBatchUpdate member) => buckets[registerIndex++ % buckets.Length].Add(member);

    public void DeregisterSlicedUpdate(IBatchUpdate member)
    {
        foreach (var bucket in buckets) bucket.Remove(member);
    }

    public void Frame()
    {
        buckets[current].Run(static member => member.BatchUpdate());
        current = (current + 1) % buckets.Length;
    }
}
