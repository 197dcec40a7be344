/*
 * Opens the choice between kinds of run, taps the locked challenge and then the dungeon, and
 * checks that three quick taps on its button pay and report once.
 */
using Game.Core.Registry;
using Game.Journey.DungeonModes.Select;

namespace Game.Tests.Journey.DungeonModes;

public sealed class DungeonKindTests
{
    [Fact]
    public void Kind_of_run_is_paid_and_reported_once()
    {
        using var village = new PlayedGame();
        var (energy, reported) = (DataManager.Instance.currency.energy, new List<DungeonType>());
        DungeonSelectPanel.Create(panel => panel.SetUp(reported.Add));
        village.Run(1.5);
        var panel = DungeonSelectPanel.Instance!;
        village.Tap(panel, "Sheet/Challenge");   // locked
        Assert.False(panel.cards[1].confirmBtn.Object.Shown);
        village.Tap(panel, "Sheet/Dungeon");
        village.Run(0.5);
        // The place is looked up once, so later taps land there whatever the first has done to the
        // button.
        var pay = PlayedGame.PixelOf(panel.cards[0].confirmBtn.Object);
        for (var tap = 0; tap < 3; tap++) village.Tap(pay);
        Assert.Equal([DungeonType.Dungeon], reported);
        Assert.Equal(energy - SheetDataManager.Instance.gameInfo.energyDungeonRequire, DataManager.Instance.currency.energy);
    }
}
