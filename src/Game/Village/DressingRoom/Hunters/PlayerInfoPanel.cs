using Engine.Interface;
using Engine.Skeletons;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>The player's profile: both hunters with their combat power, level, play time and all currencies.</summary>
public sealed class PlayerInfoPanel : SinglePanel<PlayerInfoPanel>
{
    public List<SkeletonGraphic> anims = [];   // the figures of Zeduz and Rovo
    public List<Label> cpTmp = [];   // the combat power of Zeduz and Rovo
    public List<WeaponGlow> glows = [];   // the lights around their weapons

    public Label levelTmp = null!, timePlayText = null!;

    public void SetUp()
    {
        DataManager.Instance.userSaveData.Update();
        for (var i = 0; i < anims.Count; i++)
        {
            var hunter = DataManager.Instance.cis.listCharacter[i];
            hunter.FinalStat();
            HunterOutfit.Dress(anims[i], hunter.GetSkinID(), hunter.GetWeaponSkinID());
            glows[i].SetUp(hunter.GetEquipment((int)EquipName.weapon));
        }
        Show();
        CurrencyPanel.Create(wallet => { if (IsOpen) wallet.Show(); });   // the profile may have been closed meanwhile
        SoundManager.Play("PlayerInfoPanel.openSFX");
    }

    public override void Refresh()
    {
        var user = DataManager.Instance.userSaveData;
        levelTmp.Text = GameUtility.Level(user.level);
        var played = GameUtility.Duration(TimeSpan.FromSeconds(user.timePlay));
        timePlayText.Text = string.Format(LocalizationHandler.GetText("PlayerInfoPanel/TimePlayed", "{0}"), played);
        for (var i = 0; i < cpTmp.Count; i++)
        {
            var power = DataManager.Instance.cis.listCharacter[i].combatPower;
            (cpTmp[i].Text, cpTmp[i].color) = (GameUtility.Amount(power), Palette.OfPower(power));
        }
    }

    /// <summary>Closes the profile and the row of currencies.</summary>
    public override void Hide()
    {
        CurrencyPanel.Instance?.Close();
        SoundManager.Play("PlayerInfoPanel.closeSFX");
        base.Hide();
    }
}
