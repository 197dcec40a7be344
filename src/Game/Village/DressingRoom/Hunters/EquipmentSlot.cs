using Engine.Drawing;
using Engine.Objects;
using Game.Core.Data.Items;
using Game.Shell.Kit;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>A slot beside a hunter: shows the worn item, or a symbol of what can be worn there.</summary>
public sealed class EquipmentSlot : Component
{
    /// <summary>The symbol of the empty slot.</summary>
    public Sprite? emptySprite;

    ItemView View => Get<ItemView>()!;

    /// <summary>Shows the worn item; null for none. A click on it calls back with the item.</summary>
    public void SetUp(IconInf? item, Action<IconInf> click)
    {
        View.SetUp(item);
        View.Look.Count = "";
        if (item is null) View.Look.Icon = emptySprite;
        View.onClick = _ => click(item!);
    }
}
