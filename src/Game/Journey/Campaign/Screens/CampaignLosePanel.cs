using Engine.Interface;
using Game.Fight.Combat.Flow;
using Game.Journey.Campaign.Stage;
using Game.Shell.Panels;

namespace Game.Journey.Campaign.Screens;

public sealed class CampaignLosePanel : SinglePanel<CampaignLosePanel>
{
    public Label energyText = null!;

    CampaignLevel.LevelInfo level = null!;

    public void SetUp(CampaignLevel.LevelInfo levelInfo)
    {
        level = levelInfo;
        LevelPrice.Show(level, energyText);
        Show();
    }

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
