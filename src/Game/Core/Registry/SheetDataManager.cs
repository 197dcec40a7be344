using Engine;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;

namespace Game.Core.Registry;

/// <summary>
/// Holds the configuration of all features. Each feature adds a property for its own, see <see cref="TableData"/>. The
/// tables are read once, behind the loading screen, and do not change after <see cref="isReady"/>.
/// </summary>
public sealed class SheetDataManager : Component
{
    public static SheetDataManager Instance { get; private set; } = null!;

    /// <summary>The path of the packed tables.</summary>
    public static string PackageFile { get; set; } = "";

    const int DelayBeforeBuilding = 500;   // milliseconds for the loading screen to appear

    readonly Dictionary<Type, DataAsset> objects = [];   // configuration objects by class
    Spreadsheets? sheets;   // set only while tables are read

    /// <summary>All configuration objects can be used.</summary>
    [NotAuthored] public volatile bool isReady;   // set on another thread at the start of the game

    /// <summary>
    /// Why the tables cannot be read, or null if they can. The game cannot start without them and shows a message.
    /// </summary>
    public string? failure { get; private set; }

    /// <summary>
    /// Called for each mistake in a table, with the name of the configuration object. The others are still read.
    /// </summary>
    public Action<string, Exception> OnFault { get; init; } = static (what, error) => Log.Error(error, "reading " + what);

    /// <summary>The configuration object of a class: a copy of the asset with the class's name, filled from its tables.</summary>
    public T Table<T>() where T : DataAsset => (T)Table(typeof(T));

    /// <summary>The configuration object of a class. The first call creates it.</summary>
    DataAsset Table(Type type) => objects.TryGetValue(type, out var known) ? known : Create(type);

    /// <summary>Creates a configuration object. Only during <see cref="Build"/> does it also read its tables.</summary>
    DataAsset Create(Type type)
    {
        var made = objects[type] = Assets.Has(type.Name) ? Assets.Data<DataAsset>(type.Name) : (DataAsset)Activator.CreateInstance(type)!;
        if (made is not TableData table) return made;
        table.Tables = this;
        if (sheets != null) TryRead(table, () => table.Read(sheets));
        return made;
    }

    /// <summary>Runs a part of the reading. A mistake is reported to <see cref="OnFault"/>, not thrown.</summary>
    internal void TryRead(TableData table, Action read)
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
    /// Reads all configuration objects as soon as <paramref name="mayBuild"/> returns true: when the remote settings have
    /// arrived. Works in the background, so that the loading screen keeps moving. If the package cannot be read, only sets
    /// <see cref="failure"/>.
    /// </summary>
    public async Task SetUp(Func<bool> mayBuild)
    {
        var unpacking = Task.Run(Unpack);
        await Tasks.Until(mayBuild);
        await Tasks.Delay(DelayBeforeBuilding);
        if (await unpacking is { } found) await Task.Run(() => Build(found));
    }

    /// <summary>
    /// Reads all configuration objects before it returns. If the package cannot be read, only sets <see cref="failure"/>.
    /// </summary>
    public void InitData()
    {
        if (Unpack() is { } found) Build(found);
    }

    /// <summary>Reads the package. Returns null, and sets <see cref="failure"/>, if that fails.</summary>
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

    /// <summary>Reads all configuration objects, each after those that it needs.</summary>
    public void Build(Spreadsheets from)
    {
        objects.Clear();
        sheets = from;
        foreach (var kind in TableData.Types) Table(kind);
        sheets = null;
        isReady = true;
    }
}
