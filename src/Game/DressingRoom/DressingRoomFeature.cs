/*
 * Makes the inventory reachable through its door and as a sample, both with the same set-up.
 */
using Game.Shell.Features;

namespace Game.DressingRoom;

sealed class DressingRoomFeature : Feature
{
    protected internal override void Register()
    {
        Opens(Door.Inventory, static () => Inventory.Create(static room => room.SetUp()));
        Sample("Inventory", static () => Inventory.Create(static room => room.SetUp()));
    }
}
