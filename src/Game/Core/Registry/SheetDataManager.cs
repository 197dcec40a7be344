using Engine;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;

namespace Game.Core.Registry;

/// <summary>
/// Where every feature finds its configuration. Each adds a member of its own from its own folder, see
/// <see cref="TableData"/>. All is read once, while the loading screen stands; after <see cref="isReady"/> nobody changes it.
/// </summary>
public sealed class SheetDataManager : Component
{
    public static SheetDataManager Instance { get; private set; } = null!;

    /// <summary>The packed tables.</summary>
    public static string PackageFile { get; set; } = "";

    const int BreathBeforeBuilding = 500;   // milliseconds in which the loading screen settles

    readonly Dictionary<Type, DataAsset> objects = [];
    Spreadsheets? sheets;   // only while they are read

    /// <summary>Every configuration object has been built.</summary>
    [NotAuthored] public bool isReady;

    /// <summary>Why the tables cannot be read; null while all is well. The player must be told, and the game cannot go on.</summary>
    public string? failure { get; private set; }

    /// <summary>Called with the object's name and the reason of every mistake in a table. It costs only that object.</summary>
    public Action<string, Exception> OnFault { get; init; } = static (what, error) => Log.Error(error, "reading " + what);

    /// <summary>A configuration object: a copy of the asset that is named like its class, filled from its tables.</summary>
    public T Table<T>() where T : DataAsset => (T)Table(typeof(T));

    DataAsset Table(Type type) => objects.TryGetValue(type, out var known) ? known : Make(type);

    DataAsset Make(Type type)
    {
        var made = objects[type] = Assets.Has(type.Name) ? Assets.Data<DataAsset>(type.Name) : (DataAsset)Activator.CreateInstance(type)!;
        if (made is not TableData table) return made;
        table.Tables = this;
        if (sheets != null) Guard(table, () => table.Read(sheets));
        return made;
    }

    internal void Guard(TableData table, Action read)
    {
        try { read(); }
        catch (Exception error) { OnFault(table.GetType().Name, error); }
    }

    protected override void OnCreated()
    {
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Survives = true;
    }

    /// <summary>
    /// Builds everything as soon as it may, which is when the remote settings have arrived. The package is unpacked
    /// meanwhile.
    /// </summary>
    public async Task SetUp(Func<bool> mayBuild)
    {
        var unpacking = Task.Run(Unpack);
        await Tasks.Until(mayBuild);
        await Tasks.Delay(BreathBeforeBuilding);
        if (await unpacking is { } found) Build(found);
    }

    /// <summary>Builds everything within this call.</summary>
    public void InitData()
    {
        if (Unpack() is { } found) Build(found);
    }

    /// <summary>Null, with the reason in <see cref="failure"/>, if the package is damaged.</summary>
    Spreadsheets? Unpack()
    {
        failure = null;
        try { return GameConfigPackage.Read(PackageFile); }
        catch (InvalidDataException error)
        {
            Log.Error(error, "reading the tables");
            failure = error.Message;
            return null;
        }
    }

    /// <summary>Reads every configuration object, each after those that it needs.</summary>
    public void Build(Spreadsheets from)
    {
        objects.Clear();
        sheets = from;
        foreach (var kind in TableData.Kinds) Table(kind);
        sheets = null;
        isReady = true;
    }
}
