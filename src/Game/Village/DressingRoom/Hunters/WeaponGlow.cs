using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Fight.Hunters.Moves;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>The light around a hunter's weapon in menus, from the same levels and in the same colours as in fights.</summary>
public sealed class WeaponGlow : Component
{
    public void SetUp(Equipment? weapon)
    {
        var glow = weapon == null ? null : SheetDataManager.Instance.hunterMoves.Of(weapon.weapName).GlowAt(weapon.level);
        Object.Shown = glow != null;
        if (glow != null) Get<Image>()!.color = glow.light;
    }
}
