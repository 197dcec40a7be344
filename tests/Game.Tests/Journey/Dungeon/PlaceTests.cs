using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Journey.Campaign.Maps;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Shell.Overlays;
using Game.Tests.Journey.Campaign;

namespace Game.Tests.Journey.Dungeon;

public sealed class PlaceTests
{
    /// <summary>Dungeons share their places by twos, festivals and towers have three each.</summary>
    [Fact]
    public void A_fight_can_be_won_in_every_place()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        foreach (var (dungeon, places) in new[] { (0, 2), (2, 2), (4, 2), (6, 2), (8, 2), (100, 3), (200, 3), (100000, 3) })
            for (var place = 0; place < places; place++)
            {
                var record = new DungeonSaveData(dungeon, isUnlocked: true) { battleId = "1", stage = place * 5, step = StageStep.Ready };
                if (dungeon < TowerSaveData.FirstTower) DataManager.Instance.dungeonSave.dungeonSaveData[dungeon] = record;
                else DataManager.Instance.towerSaveData.saves[dungeon] = record;
                runner.Enter(dungeon);
                runner.PlayUntil(static () => Runner.Run.isFinished, $"the end of the fight in dungeon {dungeon}, place {place}");
            }
    }

    [Fact]
    public void Each_stage_has_a_set_of_its_own_and_a_side_quest_none()
    {
        const int Fourth = 3;   // the stage, from 0, behind which somebody waits
        using var game = new PlayedGame();
        var runner = new Runner(game);
        DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = Fourth, step = StageStep.Cleared };
        runner.Enter(0);
        Assert.StartsWith("4 ", Assert.Single(Runner.Run.mainMap!.AllBelow<StageSet>()).Object.Name);

        runner.PlayUntil(static () => Runner.Run.currentSave.step == StageStep.SideQuest && !LevelLoading.Instance.IsShown, "the side quest");
        Assert.Empty(Runner.Run.mainMap!.AllBelow<StageSet>());

        runner.PlayUntil(static () => Runner.Run.stage == Fourth + 1 && !LevelLoading.Instance.IsShown, "the next stage");
        Assert.StartsWith("5 ", Assert.Single(Runner.Run.mainMap!.AllBelow<StageSet>()).Object.Name);
    }

    /// <summary>Each country has its own way over the boards, behind its seventh stage.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(6)]
    [InlineData(8)]
    public void The_boards_between_two_stages_can_be_crossed(int dungeon)
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        DataManager.Instance.dungeonSave.dungeonSaveData[dungeon] = new DungeonSaveData(dungeon, isUnlocked: true) { battleId = "1", stage = 6, step = StageStep.Cleared };
        runner.Enter(dungeon);
        runner.PlayUntil(static () => Runner.Run.platformMap is { Shown: true } && !LevelLoading.Instance.IsShown, "the boards");

        var way = new Climber();
        var hasCrossed = game.RunUntil(() =>
        {
            if (Runner.Run.gate is { } gate) way.GoTo(gate.Object.Position);
            runner.Protect();
            return LevelLoading.Instance.IsShown;
        }, 90);
        Climber.Stand();
        Assert.True(hasCrossed, $"the hunters are left at {PlayerController.Instance!.Position}");
    }

    /// <summary>Whenever hunters are left to themselves behind a fight that somebody else has won, they go on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Hunters_who_play_by_themselves_leave_the_boards_out(bool areOnBoards)
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 6, step = StageStep.Cleared, isAuto = true };
        runner.Enter(0);
        if (areOnBoards) runner.PlayUntil(static () => Runner.Run.platformMap is { Shown: true } && !LevelLoading.Instance.IsShown, "the boards");
        DungeonGameUI.Instance!.StartAuto();
        Assert.True(game.RunUntil(static () => Runner.Run is { stage: 7, isProcessing: true }, 60), $"they stand at {PlayerController.Instance!.Position}");
    }
}
