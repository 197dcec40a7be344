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

/// <summary>Both hunters in the outfits of a season or festival, and the way to try them on in a fight.</summary>
[Template("BPPreviewSkinBoard")]
public sealed class PreviewBattlePassPanel : SinglePanel<PreviewBattlePassPanel>
{
    public SkeletonGraphic zeduzAnim = null!, rovoAnim = null!;
    public LocalizationTextUI skinNameTmp = null!;
    public Label skinRankTmp = null!;
    public Image scenery = null!;

    string set = "";
    Door door = null!;

    /// <summary>A season without outfits has nothing to show.</summary>
    /// <param name="door">Leads back here after a fight in these outfits.</param>
    public void SetUp(SeasonLook look, Door door)
    {
        if (look.Looks is not [_, _, { } outfit, not null]) return;
        look.Dress(zeduzAnim, rovoAnim);
        Show(outfit, look.NameKey, look.Season.scenery, door);
    }

    /// <summary>A set of looks by the last four digits of its items.</summary>
    public void SetUp(string set, string scenery, Door door)
    {
        WornLook.Dress(zeduzAnim, "0600" + set, "0702" + set);
        WornLook.Dress(rovoAnim, "0601" + set, "0703" + set);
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

    /// <summary>A short fight in these outfits.</summary>
    public void TrySkin()
    {
        SoundManager.Instance?.PauseMusic();
        TrialSkinMapController.StartTrialSkin(set, door.Open);
    }
}
