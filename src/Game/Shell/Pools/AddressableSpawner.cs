using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Game.Shell.Pools;

/// <summary>
/// Pools for the objects of one kind in a stage, by number. Templates load on first use. The caller sets a copy up and shows
/// it immediately; hiding returns it to its pool.
/// </summary>
public abstract class AddressableSpawner<T> : Component where T : class
{
    /// <summary>The templates, by number.</summary>
    [NamesTemplate] public List<string> prefabRefs = [];

    readonly Dictionary<int, Pool> pools = [];

    /// <summary>Returns a free object, still hidden. Throws if there is no such template.</summary>
    public async Task<T> GetAsync(int index) => As(await PoolOf(index).Take());

    /// <summary>Calls back with a free object, still hidden. Errors are logged, and then there is no call.</summary>
    public void Get(int index, Action<T> result) => CallBack(index, result).Forget();

    async Task CallBack(int index, Action<T> result) => result(await GetAsync(index));

    /// <summary>Hides all objects at the end of a stage, which returns them to their pools.</summary>
    public void ClearAll()
    {
        foreach (var pool in pools.Values) pool.HideAll();
    }

    /// <summary>Creates a hidden copy in advance.</summary>
    protected GameObject Prepare(int index) => PoolOf(index).Grow();

    /// <summary>The part of a copy that callers get. Throws if the copy has none.</summary>
    protected virtual T As(GameObject copy) =>
        copy.Get<T>() ?? throw new InvalidDataException($"{copy} has no {typeof(T).Name}");

    Pool PoolOf(int index)
    {
        if (pools.TryGetValue(index, out var pool)) return pool;
        return pools[index] = new Pool(TemplateOf(index) ?? throw new ArgumentException($"{this} has no template {index}"), Object);
    }

    /// <summary>The name of the template with this number; null if there is none.</summary>
    protected virtual string? TemplateOf(int index) => prefabRefs.ElementAtOrDefault(index);
}

/// <summary>Pools for objects without a common component: bombs, fire trails, marks.</summary>
public sealed class ObjectAddressableSpawner : AddressableSpawner<GameObject>
{
    public static ObjectAddressableSpawner? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;
    protected override GameObject As(GameObject copy) => copy;
}
