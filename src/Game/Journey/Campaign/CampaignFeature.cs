using Game.Core.Data;
using Game.Journey.Campaign.Screens;
using Game.Shell.Features;
using Game.Shell.Sound;

namespace Game.Journey.Campaign;

sealed class CampaignFeature : Feature
{
    const float MusicVolume = 0.2f;

    protected internal override void Register()
    {
        Opens(Door.Campaign, static () => CampaignModePanel.Create(static panel => panel.SetUp(CampaignModePanel.Chapters)));
        Leads(Place.Adventure, static () =>
        {
            SoundManager.Instance?.PlayMusic(SFX.selectChapterTheme, MusicVolume);
            FeatureBook.Open(Door.Campaign);
        });
    }
}
