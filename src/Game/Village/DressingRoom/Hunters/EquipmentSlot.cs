using Engine.Drawing;
using Engine.Objects;
using Game.Core.Data.Items;
using Game.Shell.Kit;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>A place on the cords beside a hunter: what is worn there, or a sign of what belongs there.</summary>
public sealed class EquipmentSlot : Component
{
    /// <summary>Seen while nothing hangs there.</summary>
    public Sprite? emptySprite;

    ItemView View => Get<ItemView>()!;

    public void SetUp(IconInf? item, Action<IconInf> click)
    {
        View.SetUp(item);
        View.Look.Count = "";
        if (item is null) View.Look.Icon = emptySprite;
        View.onClick = _ => click(item!);
    }
}
