using System.Diagnostics;
using Engine;
using Engine.Objects;
using Engine.Storage;
using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;

namespace Bench;

/// <summary>All tables from their packed form to the objects that the game reads. Runs first, since a start finds nothing warm either.</summary>
sealed class Config : Measurement
{
    public override string Name => "config";

    public override IEnumerable<Figure> Run()
    {
        var saves = Directory.CreateTempSubdirectory("bench").FullName;
        using var world = new World();
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(saves);

        var watch = Stopwatch.StartNew();
        var tables = new GameObject("Tables").Add<SheetDataManager>();
        tables.InitData();
        var time = watch.Elapsed.TotalMilliseconds;

        Directory.Delete(saves, recursive: true);
        if (!tables.isReady) throw new InvalidOperationException(tables.failure);
        return [new("config.build_ms", time, "ms")];
    }
}
