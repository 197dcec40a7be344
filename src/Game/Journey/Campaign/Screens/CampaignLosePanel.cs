using Engine.Interface;
using Game.Fight.Combat.Flow;
using Game.Journey.Campaign.Stage;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Journey.Campaign.Screens;

/// <summary>Shown after a defeat, with advice and a button to try again.</summary>
public sealed class CampaignLosePanel : SinglePanel<CampaignLosePanel>
{
    public Label energyText = null!;   // the price of another try
    public LocalizationTextUI adviceText = null!;

    CampaignLevel.LevelInfo level = null!;

    /// <param name="advice">The text key of the old man's advice.</param>
    public void SetUp(CampaignLevel.LevelInfo levelInfo, string advice)
    {
        (level, adviceText.textID) = (levelInfo, advice);
        LevelPrice.Show(level, energyText);
        Show();
    }

    /// <summary>Pays the price again and restarts the level. If the player cannot pay, offers energy instead.</summary>
    public void Retry()
    {
        if (!LevelPrice.Pay(level)) return;
        Close();
        CampaignGameController.StartCampaign(level);
    }

    /// <summary>Closes the panel and returns to the village.</summary>
    public void ToHome()
    {
        Close();
        Controller.GoHome();
    }

    /// <summary>Closes the panel and returns to the village.</summary>
    public override void OnBack() => ToHome();
}
