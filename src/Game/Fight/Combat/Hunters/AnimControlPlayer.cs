using Engine.Objects;
using Engine.Skeletons;
using Game.Fight.Combat.Fighters;
using Game.Shell.Kit;

namespace Game.Fight.Combat.Hunters;

/// <summary>
/// Animates the pair: child 0 is Zeduz's figure, child 1 Rovo's, and one of them is driven. Dresses each in its outfit
/// and puts its weapon's look into the figure's slots.
/// </summary>
public sealed class AnimControlPlayer : AnimControl
{
    /// <summary>The save whose outfits and weapons are shown.</summary>
    [NotAuthored] public FullSavePackage? save;

    /// <summary>Dressed for trying a skin on; the save's outfits stay in the wardrobe.</summary>
    [NotAuthored] public bool isTrialSkin;

    SkeletonRenderer Figure(int hunter) => Object.Child(hunter).Get<SkeletonRenderer>()!;

    public string SkinOf(int hunter) => Figure(hunter).skin;

    /// <summary>Puts both hunters into their saved outfits.</summary>
    public void InitAnim()
    {
        for (var hunter = 0; hunter < 2; hunter++)
        {
            var info = save!.cis.listCharacter[hunter];
            Dress(hunter, info.GetSkinID(save.playerInventory), info.GetWeaponSkinID(save.playerInventory));
        }
    }

    /// <summary>Both hunters in one set of skins, by the last four digits of its items.</summary>
    public void SetSkin(string skinID, bool isTrial)
    {
        isTrialSkin = isTrial;
        Dress(PlayerController.Zeduz, "0600" + skinID, "0702" + skinID);
        Dress(PlayerController.Rovo, "0601" + skinID, "0703" + skinID);
    }

    void Dress(int hunter, string outfit, string weapon) => WornLook.Dress(Figure(hunter), outfit, weapon);

    /// <summary>From now on this hunter's figure is driven.</summary>
    public override void SetUp(int startIndex) => anim = Figure(startIndex);

    public void ActiveAnim() => anim.Object.Show();
    public void DeactiveAnim() => anim.Object.Hide();

    /// <summary>A skill keeps its beat: sounds, light and helpers run beside the figure.</summary>
    public override void Hold(int frames)
    {
        if (character is not PlayerController { Moves.isSkilling: true }) base.Hold(frames);
    }

    public bool IsLanding(string weapon) => IsUsingAnim(Name(weapon, jumpGrounding));

    /// <summary>Hunters have one reaction, with a name that ends in its slash.</summary>
    public override float GetHit(string weapon) => SetAnim(Name(weapon, getHit)).Duration;
}
