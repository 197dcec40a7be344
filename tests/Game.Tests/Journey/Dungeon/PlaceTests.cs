using Engine.Drawing;
using Game.Core.Registry;
using Game.Fight.Combat.Hud;
using Game.Fight.Combat.Hunters;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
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
        DataManager.Instance.dungeonSave.dungeonSaveData[0] =
            new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = Fourth, step = StageStep.Cleared };
        runner.Enter(0);
        Assert.All(Runner.Run.mainMap!.AllBelow<ArenaBoundary>(includeHidden: true), static wall =>
            Assert.True(Camera.Main!.Sees(wall.Object.Position), "all of it is seen while it comes down"));
        Assert.StartsWith("4 ", Assert.Single(Runner.Run.mainMap!.AllBelow<StageSet>()).Object.Name);

        runner.PlayUntil(static () => Runner.Run.currentSave.step == StageStep.SideQuest && !LevelLoading.Instance.IsShown, "the side quest");
        Assert.Empty(Runner.Run.mainMap!.AllBelow<StageSet>());

        runner.PlayUntil(static () => Runner.Run.stage == Fourth + 1 && !LevelLoading.Instance.IsShown, "the next stage");
        Assert.StartsWith("5 ", Assert.Single(Runner.Run.mainMap!.AllBelow<StageSet>()).Object.Name);
    }

    /// <summary>Dungeon 2 shares its country with dungeon 1, and begins in the place to which that comes later.</summary>
    [Fact]
    public void A_run_keeps_its_sets_and_the_next_one_begins_with_others()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        string Enter()
        {
            runner.Enter(1);
            Assert.StartsWith(CampaignMapBuilder.PlaceOf(2, 1), Runner.Run.mainMap!.Name);
            return Assert.Single(Runner.Run.mainMap!.AllBelow<StageSet>()).Object.Name;
        }

        DataManager.Instance.dungeonSave.AddDungeon(new DungeonSaveData(1, isUnlocked: true));
        var last = "";
        for (var run = 0; run < 3; run++)
        {
            var set = Enter();
            Assert.NotEqual(last, set);
            game.Restart();
            Assert.Equal(set, Enter());
            last = set;
            Runner.Run.ClearSave();
            Runner.Run.Abandon();
            game.Restart();
        }
    }

    [Fact]
    public void Every_place_comes_with_other_sets_neighbours_differ_and_bosses_keep_theirs()
    {
        using var game = new PlayedGame();
        var modes = SheetDataManager.Instance.dungeonDataDict;
        for (var dungeon = 0; dungeon < 10; dungeon++)
        {
            var places = new[] { 0, 1 }.Select(place => Skyline.Of(CampaignMapBuilder.PlaceOf(dungeon + 1, place))).ToArray();
            int[]? last = null;
            for (var run = 0; run < 8; run++)
            {
                var sets = Route.Draw(modes[dungeon], last)!;
                var route = new Route(modes[dungeon], sets);
                Assert.Equal(30, Enumerable.Range(0, 30).Select(stage => (route.PlaceOf(stage), route.SetOf(stage))).Distinct().Count());
                Assert.Equal([4, 4, 9, 9, 14, 14], sets.Where(static (_, stage) => stage % 5 == 4));
                Assert.All(Enumerable.Range(0, 6), five => Assert.NotEqual(last?[five * 5], sets[five * 5]));
                var looks = Enumerable.Range(0, 30).Select(stage => places[route.PlaceOf(stage)][sets[stage]]).ToArray();
                Assert.InRange(Enumerable.Range(0, 29).Count(stage => stage % 5 < 4 && looks[stage].IsLike(looks[stage + 1])), 0, 3);
                last = sets;
            }
        }

        var festival = Route.Draw(modes[100], last: null)!;
        Assert.Equal((4, 9, 4), (festival[4], Route.Draw(modes[100], festival)![4], Route.Draw(modes[100], Route.Draw(modes[100], festival))![4]));

        // a run that was left before its sets were kept, and a tower, which begins in its halls and ends on the roof
        (int, int, int, int)[] runs = [(1, 0, 0, 0), (1, 12, 0, 7), (1, 29, 1, 14), (100000, 0, 1, 0), (100000, 50, 2, 5), (100000, 99, 2, 14)];
        foreach (var (mode, stage, place, set) in runs)
        {
            var route = new Route(modes[mode], Route.Draw(modes[100000], last: null));
            Assert.Equal((mode, stage, place, set), (mode, stage, route.PlaceOf(stage), route.SetOf(stage)));
        }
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
        DataManager.Instance.dungeonSave.dungeonSaveData[dungeon] =
            new DungeonSaveData(dungeon, isUnlocked: true) { battleId = "1", stage = 6, step = StageStep.Cleared };
        runner.Enter(dungeon);
        runner.PlayUntil(static () => Runner.Run.platformMap is { Shown: true } && !LevelLoading.Instance.IsShown, "the boards");
        Assert.True(DirectionMarker.Instance!.marker.Object.Shown);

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
        DataManager.Instance.dungeonSave.dungeonSaveData[0] =
            new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 6, step = StageStep.Cleared, isAuto = true };
        runner.Enter(0);
        if (areOnBoards) runner.PlayUntil(static () => Runner.Run.platformMap is { Shown: true } && !LevelLoading.Instance.IsShown, "the boards");
        DungeonGameUI.Instance!.StartAuto();
        Assert.True(game.RunUntil(static () => Runner.Run is { stage: 7, isProcessing: true }, 60), $"they stand at {PlayerController.Instance!.Position}");
    }
}
