/*
 * Registers the door to the challenges and three samples, each of which opens a panel, by way of
 * that door or directly.
 */
using Game.Campaign.Screens;
using Game.DungeonModes.Challenges;
using Game.DungeonModes.Raids;
using Game.Registry;
using Game.Shell.Features;

namespace Game.DungeonModes;

sealed class DungeonModesFeature : Feature
{
    protected internal override void Register()
    {
        Opens(Door.Challenges, static () => ChallengeSelectPanel.Create(static panel => panel.SetUp()));

        Sample("Challenges", static () => FeatureBook.Open(Door.Challenges));
        Sample("Dungeons", static () => CampaignModePanel.Create(static panel => panel.SetUp(CampaignModePanel.Dungeons)));
        Sample("Raid", static () =>
        {
            // Works on the player's own dungeon save: a raid already there is kept, and only
            // NoRaid leads to RaidDungeon(3).
            if (DataManager.Instance.dungeonSave.raidDungeon == DungeonGroupSaveData.NoRaid) DataManager.Instance.dungeonSave.RaidDungeon(3);
            RaidPanel.Create(static panel => panel.SetUp());
        });
    }
}
