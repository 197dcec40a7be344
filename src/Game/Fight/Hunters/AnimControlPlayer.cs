using Engine.Objects;
using Engine.Skeletons;
using Game.Fight.Combat.Fighters;
using Game.Shell.Kit;

namespace Game.Fight.Hunters;

/// <summary>
/// Animates both hunters: child 0 is Zeduz's figure, child 1 Rovo's. Only the active hunter's figure plays. Also dresses
/// the figures in the saved outfits and weapons.
/// </summary>
public sealed class AnimControlPlayer : AnimControl
{
    /// <summary>The save whose outfits and weapons are shown.</summary>
    [NotAuthored] public FullSavePackage? save;

    /// <summary>The figures try on a skin. Set-up then leaves out the save's outfits.</summary>
    [NotAuthored] public bool isTrialSkin;

    SkeletonRenderer Figure(int hunter) => Object.Child(hunter).Get<SkeletonRenderer>()!;

    /// <summary>Name of the skin that a hunter's figure wears.</summary>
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

    /// <summary>Puts both hunters into one set of skins. The ID is the last four digits of its items' IDs.</summary>
    /// <param name="isTrial">Set-up then leaves these skins on, instead of the save's outfits.</param>
    public void SetSkin(string skinID, bool isTrial)
    {
        isTrialSkin = isTrial;
        Dress(PlayerController.Zeduz, "0600" + skinID, "0702" + skinID);
        Dress(PlayerController.Rovo, "0601" + skinID, "0703" + skinID);
    }

    void Dress(int hunter, string outfit, string weapon) => HunterOutfit.Dress(Figure(hunter), outfit, weapon);

    /// <summary>Plays all further animations on this hunter's figure.</summary>
    public override void SetUp(int startIndex) => anim = Figure(startIndex);

    /// <summary>Shows the figure of the active hunter.</summary>
    public void ActiveAnim() => anim.Object.Show();

    /// <summary>Hides the figure of the active hunter.</summary>
    public void DeactiveAnim() => anim.Object.Hide();

    /// <summary>Whether the active hunter holds the weapon. Zeduz does not for a moment after he has thrown his.</summary>
    public bool HoldsWeapon => (anim.Skeleton.FindSlot("blade") ?? anim.Skeleton.FindSlot("bow")) is { Attachment: not null };

    /// <summary>Ignores hit stops during a skill, since its sounds, lights and effects run beside the figure.</summary>
    public override void Hold(int frames)
    {
        if (character is not PlayerController { Moves.isSkilling: true }) base.Hold(frames);
    }

    public bool IsLanding(string weapon) => IsUsingAnim(FullName(weapon, jumpGrounding));

    /// <summary>Hunters have only one stagger animation; its name ends in the slash.</summary>
    public override float GetHit(string weapon) => SetAnim(FullName(weapon, getHit)).Duration;
}
