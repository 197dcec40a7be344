using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Game.Shell.Pools;

/// <summary>
/// A stage's store of one kind of thing, by number. Templates load on first use; whoever gets a copy sets it up and
/// shows it at once, hiding gives it back.
/// </summary>
public abstract class AddressableSpawner<T> : Component where T : class
{
    /// <summary>The templates, by number.</summary>
    [NamesTemplate] public List<string> prefabRefs = [];

    readonly Dictionary<int, Pool> pools = [];

    public async Task<T> GetAsync(int index) => As(await PoolOf(index).Take());

    /// <summary>Calls back with a free one; a failure is logged and does not call.</summary>
    public void Get(int index, Action<T> result) => CallBack(index, result).Forget();

    async Task CallBack(int index, Action<T> result) => result(await GetAsync(index));

    /// <summary>The stage is over.</summary>
    public void ClearAll()
    {
        foreach (var pool in pools.Values) pool.HideAll();
    }

    /// <summary>Makes one more ahead of need; it waits hidden.</summary>
    protected GameObject Prepare(int index) => PoolOf(index).Grow();

    protected virtual T As(GameObject copy) =>
        copy.Get<T>() ?? throw new InvalidDataException($"{copy} has no {typeof(T).Name}");

    Pool PoolOf(int index)
    {
        if (pools.TryGetValue(index, out var pool)) return pool;
        return pools[index] = new Pool(TemplateOf(index) ?? throw new ArgumentException($"{this} has no template {index}"), Object);
    }

    protected virtual string? TemplateOf(int index) => prefabRefs.ElementAtOrDefault(index);
}

/// <summary>What needs no component of its own to be used: bombs, fire trails, marks.</summary>
public sealed class ObjectAddressableSpawner : AddressableSpawner<GameObject>
{
    public static ObjectAddressableSpawner? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;
    protected override GameObject As(GameObject copy) => copy;
}
