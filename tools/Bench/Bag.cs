using System.Diagnostics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Village.DressingRoom;

namespace Bench;

/// <summary>The dressing room with a full bag, from the tap until its first picture.</summary>
sealed class Bag : Measurement
{
    const int Pieces = 300, Rounds = 9;

    public override string Name => "bag";

    public override IEnumerable<Figure> Run()
    {
        var saves = Directory.CreateTempSubdirectory("bench").FullName;
        using (var world = new World())
        {
            world.Resize(1280, 720);
            GameContent.Open(ContentFolder.Path);
            GameContent.OpenSaves(saves);
            Scenes.Load("Popups").Activate().Forget();
            Until(world, static () => PanelManager.Instance != null && DataManager.Instance is { isInit: true });
            var bag = DataManager.Instance.playerInventory;
            for (var i = 0; i < Pieces; i++)
            {
                var slot = (EquipName)(i % 6);
                var piece = new Equipment(slot, slot == EquipName.weapon ? WeaponName.katana : WeaponName.none, slot == EquipName.weapon ? SetEffect.none : (SetEffect)(1 + i % 3), (EquipRank)(i % 4));
                (slot == EquipName.weapon ? bag.weaps : bag.equips).AddEquipment(piece);
            }

            var picture = new DrawList();
            var times = new double[Rounds];
            for (var i = 0; i < Rounds; i++)
            {
                var watch = Stopwatch.StartNew();
                Inventory.Create(static room => room.SetUp());
                Until(world, static () => Inventory.Instance is { IsOpen: true });
                world.Draw(picture, 1280, 720);
                times[i] = watch.Elapsed.TotalMilliseconds;
                Inventory.Instance!.Deactive();
                for (var frame = 0; frame < 30; frame++) world.Frame();
            }
            yield return new("bag.open_ms", Median(times), "ms");
        }
        Directory.Delete(saves, recursive: true);
    }

    static void Until(World world, Func<bool> happened)
    {
        while (!happened())
        {
            world.Frame();
            if (!happened()) Thread.Sleep(1);
        }
    }
}
