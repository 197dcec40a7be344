using Engine.Interface;
using Game.Fight.Combat.Flow;
using Game.Journey.Campaign.Stage;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Journey.Campaign.Screens;

public sealed class CampaignLosePanel : SinglePanel<CampaignLosePanel>
{
    public Label energyText = null!;
    public LocalizationTextUI adviceText = null!;

    CampaignLevel.LevelInfo level = null!;

    /// <param name="advice">The text key of the old man's advice.</param>
    public void SetUp(CampaignLevel.LevelInfo levelInfo, string advice)
    {
        (level, adviceText.textID) = (levelInfo, advice);
        LevelPrice.Show(level, energyText);
        Show();
    }

    /// <summary>Pays the price again and restarts the level.</summary>
    public void Retry()
    {
        if (!LevelPrice.Pay(level)) return;
        Close();
        CampaignGameController.StartCampaign(level);
    }

    public void ToHome()
    {
        Close();
        Controller.GoHome();
    }

    public override void OnBack() => ToHome();
}
