using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Registry;
using Game.Shell.Panels;

namespace Game.Shell.Kit;

/// <summary>
/// Whoever stands for one of the player's hunters, on whatever screen: it wears what he wears, and changes as soon as a
/// panel closes on which he was dressed anew.
/// </summary>
public sealed class WornLook : Component
{
    /// <summary>His place in the save: 0 Zeduz, 1 Rovo.</summary>
    public int hunter;

    (string Outfit, string Weapon) worn;

    protected override void OnEnabled()
    {
        worn = default;
        Dress();
        Panel.AnyClosed += Dress;
    }

    protected override void OnDisabled() => Panel.AnyClosed -= Dress;

    void Dress()
    {
        if (DataManager.Instance is not { isInit: true } save || Get<SkeletonGraphic>() is not { } figure) return;
        var info = save.cis.listCharacter[hunter];
        var now = (info.GetSkinID(), info.GetWeaponSkinID());
        if (now == worn) return;
        worn = now;
        Dress(figure, now.Item1, now.Item2);
    }

    /// <summary>Puts any hunter's figure into an outfit and its weapon's look into its hands.</summary>
    public static void Dress(SkeletonRenderer figure, string outfit, string weapon)
    {
        figure.skin = outfit;
        figure.Rebuild();
        foreach (var slot in figure.Skeleton.Slots)
            if (slot.Has(weapon)) slot.Attachment = weapon;
    }
}
