using Engine;
using Engine.Objects;
using Engine.Templates;

namespace Game.Shell.Pools;

/// <summary>Pools by template address, for what must live through scene changes: the loading screen among them.</summary>
public sealed class GameObjectSpawner : Component
{
    readonly Dictionary<string, Pool> collections = [];

    public static GameObjectSpawner Instance { get; private set; } = null!;

    protected override void OnCreated()
    {
        Instance = this;
        Object.Survives = true;
    }

    /// <summary>A free copy, still hidden; null if there is no such template.</summary>
    public async Task<GameObject?> GetAsync(string id)
    {
        if (!collections.TryGetValue(id, out var pool)) collections[id] = pool = new Pool(id);
        try { return await pool.Take(); }
        catch (Exception error)
        {
            Log.Error(error, $"loading \"{id}\"");
            return null;
        }
    }
}
