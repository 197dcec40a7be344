/*
 * Plays dungeon 0 from its start to the return home, then checks the stored save and not just the
 * state in memory.
 */
using Game.Data;
using Game.Data.Saves;
using Game.Data.Wallet;
using Game.DungeonModes;
using Game.Registry;
using Game.Shell.Home;
using Game.Tests.Shell;

namespace Game.Tests.Dungeon;

public sealed class RunTests
{
    [Fact]
    public void A_dungeon_is_played_to_its_saved_reward()
    {
        using var game = new Village();
        var runner = new Runner(game);
        // Taken before the fight, since only the gain can be compared with the tables.
        var coins = CurrencyManager.Instance.currency.coin;
        var dungeon = SheetDataManager.Instance.dungeonMapData.dungeonStageData[0];
        // The rewards of all stages, and those for clearing the dungeon.
        var pay = dungeon.rewardData.SelectMany(static stage => stage.rewardInfos).Concat(dungeon.clearRewards);

        runner.Enter(0);
        runner.PlayUntil(static () => HomeController.Instance is { Object.IsActive: true }, "the way home", 3000);

        // The save must be written before it is read back.
        game.WaitFor(static () => SaveUtility.Instance.IsUpToDate);
        var saved = SaveUtility.Instance.Find<FullSavePackage>(FullSavePackage.IsWhole, []).Record!;
        // Only lines with id "100" are coins.
        Assert.Equal(coins + pay.Where(static line => line.id == "100").Sum(static line => line.amount), saved.currency.coin);
        Assert.True(saved.dungeonSave.GetSave(0) is { isFinished: true, IsRunning: false, stage: 0, bestStage: 30 });
        // Finishing a dungeon opens the next.
        Assert.True(saved.dungeonSave.GetSave(1)!.isUnlocked);
    }
}
