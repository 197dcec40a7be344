/*
 * Registers how the dungeon list opens: the place goes through the door, so both end in the same
 * panel.
 */
using Game.Campaign.Screens;
using Game.Data;
using Game.Shell.Features;

namespace Game.Dungeon;

sealed class DungeonFeature : Feature
{
    protected internal override void Register()
    {
        Opens(Door.Dungeons, static () => CampaignModePanel.Create(static panel => panel.SetUp(CampaignModePanel.Dungeons)));
        Leads(Place.Dungeon, static () => FeatureBook.Open(Door.Dungeons));
    }
}
