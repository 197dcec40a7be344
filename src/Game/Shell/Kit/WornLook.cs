using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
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
        AnimControlPlayer.Dress(figure, now.Item1, now.Item2);
    }
}
