/*
 * Makes the dungeons reachable as a place in the game and fills sample panels with fixed values,
 * so that a panel can be looked at without playing up to it.
 */
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Screens;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Features;

namespace Game.Journey.Dungeon;

/// <summary>Registers the door to the dungeons, and samples of a run's panels for the developers' overview.</summary>
sealed class DungeonFeature : Feature
{
    public static readonly Door Dungeons = Door.To<CampaignModePanel>(static panel => panel.SetUp(CampaignModePanel.Dungeons));

    protected internal override void Register()
    {
        // Registering opens nothing: the lambda runs the shared door only when the place is asked
        // for.
        AddPlace(Place.Dungeon, static () => CampaignFeature.OpenWithMusic(Dungeons));

        // The empty callback drops the choice, so picking a card here adds none to a run's held
        // cards.
        AddSample("Cards", static () => BuffSelectPanel.Create(static panel => panel.SetUp(2, 4, static _ => { })));
        AddSample("Styles", static () => StyleSelectPanel.Create(static panel => panel.SetUp(1, 4, static _ => { })));
        // The remainder of the id gives a mix of levels from 0 to 2: card 7, for example, gets
        // level 1.
        AddSample("Hand", static () => PlayerBuffCardCollectionPanel.Create(static panel => panel.SetUp(
            [.. SheetDataManager.Instance.buffCardCollectionData.collection.Reverse().Select(static card => new BuffData(card, card.id % 3))])));
        AddSample("StageWon", static () => DungeonWinPanel.Create(static panel =>
            panel.SetUp("15", [new RewardPackage(ItemData.Of("100"), 1680)], static _ => { })));
        AddSample("DungeonCleared", static () => FinishDungeonPanel.Create(static panel => panel.SetUp(3, static () => { })));
    }
}
