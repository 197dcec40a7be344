using System.Diagnostics;
using Engine.Objects;
using Game.Core.Registry;

namespace Bench;

/// <summary>How long it takes to read all tables. Runs first, because at the start of the game no code is compiled yet either.</summary>
sealed class Config : Measurement
{
    public override string Name => "config";

    public override IEnumerable<Result> Run()
    {
        using var game = new HeadlessGame();

        var watch = Stopwatch.StartNew();
        var tables = new GameObject("Tables").Add<SheetDataManager>();
        tables.InitData();
        var time = watch.Elapsed.TotalMilliseconds;

        if (!tables.isReady) throw new InvalidOperationException(tables.failure);
        return [new("config.build_ms", time, "ms")];
    }
}
