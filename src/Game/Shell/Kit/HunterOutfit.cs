using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Registry;
using Game.Shell.Panels;

namespace Game.Shell.Kit;

/// <summary>
/// Dresses a figure as one of the player's hunters, and again when a panel closes on which the player has changed the
/// outfit.
/// </summary>
public sealed class HunterOutfit : Component
{
    /// <summary>The number of the hunter: 0 for Zeduz, 1 for Rovo.</summary>
    public int hunter;

    (string Outfit, string Weapon) worn;   // what the figure wears now

    protected override void OnEnabled()
    {
        worn = default;
        Dress();
        Panel.AnyClosed += Dress;
    }

    protected override void OnDisabled() => Panel.AnyClosed -= Dress;

    /// <summary>Dresses the figure again if the hunter has changed the outfit or weapon skin.</summary>
    void Dress()
    {
        if (DataManager.Instance is not { isInit: true } save || Get<SkeletonGraphic>() is not { } figure) return;
        var info = save.cis.listCharacter[hunter];
        var now = (info.GetSkinID(), info.GetWeaponSkinID());
        if (now == worn) return;
        worn = now;
        Dress(figure, now.Item1, now.Item2);
    }

    /// <summary>Puts a figure into an outfit and shows a weapon in its hands.</summary>
    public static void Dress(SkeletonRenderer figure, string outfit, string weapon)
    {
        figure.skin = outfit;
        figure.Rebuild();
        foreach (var slot in figure.Skeleton.Slots)
            if (slot.Has(weapon)) slot.Attachment = weapon;
    }
}
