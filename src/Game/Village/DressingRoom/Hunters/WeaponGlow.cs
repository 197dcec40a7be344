using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Items;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>The light around a hunter's weapon in menus. It appears at level 4 and changes its colour at higher levels.</summary>
public sealed class WeaponGlow : Component
{
    /// <summary>The colours, each with the least level of the weapon.</summary>
    static readonly (int Level, Color Light)[] lights =
        [(4, Color.Parse("#9fe8d870")), (7, Color.Parse("#7fb4ff90")), (10, Color.Parse("#c78bffa8")), (13, Color.Parse("#ffc46ec0"))];

    public void SetUp(Equipment? weapon)
    {
        var reached = Array.FindLastIndex(lights, light => weapon?.level >= light.Level);
        Object.Shown = reached >= 0;
        if (reached >= 0) Get<Image>()!.color = lights[reached].Light;
    }
}
