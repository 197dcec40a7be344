/*
 * Plays one fight in each place of the listed dungeons and waits until it is finished. One game
 * and one Runner serve all the fights, so each must also start properly after the one before.
 */
using Game.DungeonModes;
using Game.Registry;
using Game.Tests.Shell;

namespace Game.Tests.Dungeon;

public sealed class PlaceTests
{
    /// <summary>Dungeons share their places by twos, festivals and towers have three each.</summary>
    [Fact]
    public void A_fight_can_be_won_in_every_place()
    {
        using var game = new Village();
        var runner = new Runner(game);
        foreach (var (dungeon, places) in new[] { (0, 2), (2, 2), (4, 2), (6, 2), (8, 2), (100, 3), (200, 3), (100000, 3) })
            for (var place = 0; place < places; place++)
            {
                // The place changes every five stages: stages 0, 5 and 10 lead to places 0, 1 and
                // 2.
                var record = new DungeonSaveData(dungeon, isUnlocked: true) { battleId = "1", stage = place * 5, step = StageStep.Ready };
                // Towers are kept in a save of their own, so the record must go where Enter will
                // look for it.
                if (dungeon < TowerSaveData.FirstTower) DataManager.Instance.dungeonSave.dungeonSaveData[dungeon] = record;
                else DataManager.Instance.towerSaveData.saves[dungeon] = record;
                runner.Enter(dungeon);
                runner.PlayUntil(static () => Runner.Run.isFinished, $"the end of the fight in dungeon {dungeon}, place {place}");
            }
    }
}
