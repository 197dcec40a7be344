using Engine;
using Engine.Objects;
using Engine.Templates;

namespace Game.Shell.Pools;

/// <summary>Pools for objects of any template in a scene. The address is the template's name.</summary>
public sealed class GameObjectSpawner : Component
{
    readonly Dictionary<string, Pool> collections = [];   // by address

    public static GameObjectSpawner? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;

    /// <summary>Returns a free object, still hidden; the caller must show it immediately. Null if there is no such template.</summary>
    public async Task<GameObject?> GetAsync(string address)
    {
        if (!collections.TryGetValue(address, out var pool)) collections[address] = pool = new Pool(address);
        try { return await pool.Take(); }
        catch (Exception error)
        {
            Log.Error(error, $"loading \"{address}\"");
            return null;
        }
    }

    /// <summary>Hides all objects, which returns them to their pools.</summary>
    public void ClearAll()
    {
        foreach (var pool in collections.Values) pool.HideAll();
    }
}
