using Engine.Objects;
using Engine.Templates;

namespace Game.Shell.Pools;

/// <summary>
/// Copies of the objects that hang on it, for use again and again. Hiding one gives it back; whoever comes next gets the
/// one that came back last, whatever it was made from.
/// </summary>
public sealed class PoolHandler : Component
{
    readonly List<PoolComponent> pool = [], busyPool = [];
    int index;

    /// <summary>What is copied: the children that it begins with.</summary>
    List<GameObject> prefab = [];

    /// <summary>Number i of the objects to copy, for when none is free. The caller shows it.</summary>
    public PoolComponent Get(int prefabIndex)
    {
        if (prefab.Count == 0) prefab = [.. Object.Children];
        if (pool.Count == 0) return Make(prefab[prefabIndex]);
        var free = pool[^1];
        pool.RemoveAt(pool.Count - 1);
        busyPool.Add(free);
        return free;
    }

    PoolComponent Make(GameObject original)
    {
        var copy = original.Copy(Object);
        copy.Name += index++;
        var made = copy.Add<PoolComponent>();
        busyPool.Add(made);
        made.OnInitialized(this);
        return made;
    }

    public void Release(PoolComponent one)
    {
        if (busyPool.Remove(one)) pool.Add(one);
    }

    /// <summary>It is gone for good.</summary>
    internal void Forget(PoolComponent one)
    {
        busyPool.Remove(one);
        pool.Remove(one);
    }

    /// <summary>All are free again, and seen until somebody hides them; the next to be handed out is the one that was first.</summary>
    public void Clear()
    {
        busyPool.Reverse();
        pool.AddRange(busyPool);
        busyPool.Clear();
    }
}

/// <summary>Gives its object back to the handler that made it.</summary>
public sealed class PoolComponent : Component
{
    PoolHandler? poolHandler;

    public void OnInitialized(PoolHandler owner) => poolHandler = owner;

    protected override void OnDisabled() => poolHandler?.Release(this);
    protected override void OnDestroyed() => poolHandler?.Forget(this);
}
