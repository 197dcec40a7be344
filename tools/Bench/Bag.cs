/*
 * Fills the inventory of a headless game, then opens, draws and closes the room once per round and
 * reports the median. The stopwatch covers creating the room, waiting until it is open and drawing
 * it; closing it comes after the time is taken.
 */
using System.Diagnostics;
using Engine.Drawing;
using Game;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Village.DressingRoom;

namespace Bench;

/// <summary>How long the dressing room with 300 items takes from the click to its first picture.</summary>
sealed class Bag : Measurement
{
    const int Pieces = 300;   // of equipment in the bag
    const int Rounds = 9;   // of which the median counts

    public override string Name => "bag";

    public override IEnumerable<Result> Run()
    {
        using var game = new HeadlessGame();
        game.OpenPopups();
        var bag = DataManager.Instance.playerInventory;
        for (var i = 0; i < Pieces; i++)
        {
            // Item 7, for example, gets slot 1 and rank 3. The set of a piece that is no weapon, 1
            // + i % 3, runs from 1 to 3 and so is never zero.
            var slot = (EquipName)(i % 6);
            var (weapon, set) = slot == EquipName.weapon ? (WeaponName.katana, SetEffect.none) : (WeaponName.none, (SetEffect)(1 + i % 3));
            var piece = new Equipment(slot, weapon, set, (EquipRank)(i % 4));
            (slot == EquipName.weapon ? bag.weaps : bag.equips).AddEquipment(piece);
        }

        var picture = new DrawList();
        var times = new double[Repeats(Rounds)];
        for (var i = 0; i < times.Length; i++)
        {
            var watch = Stopwatch.StartNew();
            Inventory.Create(static room => room.SetUp());
            game.WaitFor(static () => Inventory.Instance is { IsOpen: true });
            game.World.Draw(picture, 1280, 720);
            times[i] = watch.Elapsed.TotalMilliseconds;
            Inventory.Instance!.Deactive();
            // Gives the closing room half a second before the next round creates another.
            game.Run(0.5);
        }
        return [new("bag.open_ms", Median(times), "ms")];
    }
}
