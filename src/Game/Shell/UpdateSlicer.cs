using Engine.Objects;

namespace Game.Shell;

/// <summary>A component that decides something regularly, but not in every frame.</summary>
public interface IBatchUpdate
{
    /// <summary>Called once every few frames, see <see cref="UpdateSlicer.totalBucket"/>.</summary>
    void BatchUpdate();
}

/// <summary>Spreads decisions over several frames: members are in buckets, and each frame calls one bucket.</summary>
public sealed class UpdateSlicer : Component, IFrame
{
    public static UpdateSlicer? Instance { get; private set; }

    /// <summary>The number of buckets: each member is called once in so many frames.</summary>
    public int totalBucket = 4;

    CallList<IBatchUpdate>[] buckets = [];
    int registerIndex;   // how many members have been added
    int current;   // the bucket of the next frame

    protected override void OnCreated()
    {
        // A second slicer can still be called before it is destroyed.
        buckets = [.. Enumerable.Range(0, totalBucket).Select(static _ => new CallList<IBatchUpdate>("decision"))];
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
    }

    /// <summary>Adds a member to the next bucket.</summary>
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
