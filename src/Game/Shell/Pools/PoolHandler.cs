using Engine.Objects;
using Engine.Templates;

namespace Game.Shell.Pools;

/// <summary>
/// A pool of copies of its children. Hiding a copy returns it. The copy returned last is handed out first, whatever child it
/// was made from.
/// </summary>
public sealed class PoolHandler : Component
{
    readonly List<PoolComponent> pool = [];   // free copies
    readonly List<PoolComponent> busyPool = [];   // copies in use
    int copiesMade;

    /// <summary>The children at the first call, which are copied.</summary>
    List<GameObject> prefab = [];

    /// <summary>Returns a free object, or else a new copy of the child with that index. The caller shows it.</summary>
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
        copy.Name += copiesMade++;
        var component = copy.Add<PoolComponent>();
        busyPool.Add(component);
        component.OnInitialized(this);
        return component;
    }

    /// <summary>Returns a copy to the pool. Called when the copy is hidden.</summary>
    public void Release(PoolComponent component)
    {
        if (busyPool.Remove(component)) pool.Add(component);
    }

    /// <summary>Removes a destroyed copy.</summary>
    internal void Forget(PoolComponent component)
    {
        busyPool.Remove(component);
        pool.Remove(component);
    }

    /// <summary>Returns all copies without hiding them. The one handed out first will be the next.</summary>
    public void Clear()
    {
        busyPool.Reverse();
        pool.AddRange(busyPool);
        busyPool.Clear();
    }
}

/// <summary>Returns its object to its pool when it is hidden.</summary>
public sealed class PoolComponent : Component
{
    PoolHandler? poolHandler;

    public void OnInitialized(PoolHandler owner) => poolHandler = owner;

    protected override void OnDisabled() => poolHandler?.Release(this);
    protected override void OnDestroyed() => poolHandler?.Forget(this);
}
