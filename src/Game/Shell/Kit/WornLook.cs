using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;

namespace Game.Shell.Kit;

/// <summary>Dresses the hunter on the same object as the player has dressed him.</summary>
public sealed class WornLook : Component
{
    /// <summary>His place in the save: 0 Zeduz, 1 Rovo.</summary>
    public int hunter;

    protected override void OnEnabled()
    {
        if (DataManager.Instance is not { isInit: true } save || Get<SkeletonGraphic>() is not { } figure) return;
        var info = save.cis.listCharacter[hunter];
        AnimControlPlayer.Dress(figure, info.GetSkinID(), info.GetWeaponSkinID());
    }
}
