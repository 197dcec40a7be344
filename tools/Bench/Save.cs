using System.Diagnostics;
using Engine.Objects;
using Game;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Bench;

/// <summary>How long it takes to write a save with 2,000 pieces of equipment, and how much of that delays the current frame.</summary>
sealed class Save : Measurement
{
    const int Items = 2000;   // pieces of equipment in the save
    const int Rounds = 100;   // of which the median counts

    public override string Name => "save";

    public override IEnumerable<Result> Run()
    {
        using var game = new HeadlessGame();
        var services = new GameObject("Services");
        services.Add<SheetDataManager>().InitData();
        var data = services.Add<DataManager>();
        var ready = data.SetUpData();
        game.WaitFor(() => ready.IsCompleted);
        ready.GetAwaiter().GetResult();
        for (var i = 0; i < Items; i++)
            data.playerInventory.equips.AddEquipment(new Equipment((EquipName)(1 + i % 5), WeaponName.none, (SetEffect)(1 + i % 3), (EquipRank)(i % 8)));

        var (inFrame, whole) = (new double[Repeats(Rounds)], new double[Repeats(Rounds)]);
        for (var round = 0; round < whole.Length; round++)
        {
            var watch = Stopwatch.StartNew();
            var writing = SaveUtility.Instance.SaveInBackground(data.fullSavePackage);
            inFrame[round] = watch.Elapsed.TotalMilliseconds;
            if (!writing.Result) throw new IOException("the save could not be written");
            whole[round] = watch.Elapsed.TotalMilliseconds;
        }

        return [new("save.write_ms", Median(whole), "ms"), new("save.frame_ms", Median(inFrame), "ms")];
    }
}
