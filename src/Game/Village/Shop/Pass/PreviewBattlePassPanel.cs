using Engine.Drawing;
using Engine.Interface;
using Engine.Skeletons;
using Game.Core.Data;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Sound;
using Game.Village.DressingRoom.Skins;

namespace Game.Village.Shop.Pass;

/// <summary>Shows both hunters in the outfits of a season or holiday, with a button to try them on.</summary>
[Template("BPPreviewSkinBoard")]
public sealed class PreviewBattlePassPanel : SinglePanel<PreviewBattlePassPanel>
{
    public SkeletonGraphic zeduzAnim = null!, rovoAnim = null!;
    public LocalizationTextUI skinNameTmp = null!;
    public Label skinRankTmp = null!;
    public Image scenery = null!;

    string set = "";   // the last four digits of the skins' item ids
    Door door = null!;   // opened when the player returns from trying the outfits on

    /// <summary>Does nothing for a season without outfits.</summary>
    /// <param name="door">Opened when the player returns from trying the outfits on.</param>
    public void SetUp(SeasonLook look, Door door)
    {
        if (look.Skins is not [_, _, { } outfit, not null]) return;
        look.Dress(zeduzAnim, rovoAnim);
        Show(outfit, look.NameKey, look.Season.scenery, door);
    }

    /// <param name="set">The last four digits of the skins' item ids.</param>
    /// <param name="scenery">The drawing behind the hunters.</param>
    /// <param name="door">Opened when the player returns from trying the outfits on.</param>
    public void SetUp(string set, string scenery, Door door)
    {
        HunterOutfit.Dress(zeduzAnim, "0600" + set, "0702" + set);
        HunterOutfit.Dress(rovoAnim, "0601" + set, "0703" + set);
        Show("0600" + set, ItemDetails.KeyOf(ItemData.Of("0600" + set)), scenery, door);
    }

    void Show(string outfit, string nameKey, string background, Door door)
    {
        (set, this.door) = (outfit[^4..], door);
        skinNameTmp.textID = nameKey;
        scenery.Sprite = SpriteLibrary.Get(background);
        Show();
    }

    public override void Refresh() => skinRankTmp.ShowQuality(ItemData.Of("0600" + set).GetEquipRank());

    /// <summary>Starts a trial of the outfits, see <see cref="TrialSkinMapController"/>.</summary>
    public void TrySkin()
    {
        SoundManager.Instance?.PauseMusic();
        TrialSkinMapController.StartTrialSkin(set, door.Open);
    }
}
