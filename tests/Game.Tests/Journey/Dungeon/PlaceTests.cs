/*
 * Checks the places of the dungeons: which map and which set of scenery a stage gets, and whether
 * a fight, a side quest and the platforms between stages can be passed there. Most tests put the
 * run at a chosen stage and step through DungeonBot.Continue, let the bot or a MapWalker play on,
 * and look at DungeonBot.Run.mainMap. The test of the routes plays nothing and calculates with
 * Route objects alone. Stages, dungeons, places and sets count from 0 here, while MapOf takes the
 * number of the dungeon from 1.
 */
using Engine.Drawing;
using Game.Core.Registry;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Hud;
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
    /// <summary>Every two dungeons share two places; holiday dungeons and towers have three.</summary>
    [Fact]
    public void Fight_can_be_won_in_every_place()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        // One dungeon stands for each pair that shares its places; the second number says how many
        // places it has.
        foreach (var (dungeon, places) in new[] { (0, 2), (2, 2), (4, 2), (6, 2), (8, 2), (100, 3), (200, 3), (100000, 3) })
            for (var place = 0; place < places; place++)
            {
                // Starts at the stages 0, 5 and 10, so each round falls into another block of five
                // stages. The step Ready leaves out the card before the fight.
                bot.Continue(stage: place * 5, StageStep.Ready, dungeon);
                bot.PlayUntil(static () => DungeonBot.Run.isFinished, $"the end of the fight in dungeon {dungeon}, place {place}");
            }
    }

    [Fact]
    public void Each_stage_has_one_set_and_a_side_quest_has_none()
    {
        const int Fourth = 3;   // the stage, counted from 0, that a side quest follows
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Continue(Fourth, StageStep.Cleared);
        // Hidden walls are included, since they may not have come down yet; their positions
        // already have to lie in the camera's view.
        Assert.All(DungeonBot.Run.mainMap!.AllBelow<ArenaBoundary>(includeHidden: true), static wall =>
            Assert.True(Camera.Main!.Sees(wall.Object.Position), "a wall comes down outside the screen"));
        // The number in the name is one above the index, here 3 + 1. The space after it keeps a
        // name such as "40" from matching.
        Assert.StartsWith("4 ", Assert.Single(DungeonBot.Run.mainMap!.AllBelow<StageSet>()).Object.Name);

        bot.PlayUntil(static () => DungeonBot.Run.currentSave.step == StageStep.SideQuest && !LevelLoading.Instance.IsShown, "the side quest");
        Assert.Empty(DungeonBot.Run.mainMap!.AllBelow<StageSet>());

        bot.PlayUntil(static () => DungeonBot.Run.stage == Fourth + 1 && !LevelLoading.Instance.IsShown, "the next stage");
        Assert.StartsWith("5 ", Assert.Single(DungeonBot.Run.mainMap!.AllBelow<StageSet>()).Object.Name);
    }

    /// <summary>Dungeon 2 shares its places with dungeon 1, but begins in the second one.</summary>
    [Fact]
    public void Run_keeps_its_sets_after_a_restart_and_the_next_run_has_others()
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        // Enters dungeon 1, checks that it begins in its second place, and returns the name of the
        // only set there. MapOf takes 2 for this dungeon, but 1 for the second place.
        string Enter()
        {
            bot.Enter(1);
            Assert.StartsWith(CampaignMapBuilder.MapOf(2, 1), DungeonBot.Run.mainMap!.Name);
            return Assert.Single(DungeonBot.Run.mainMap!.AllBelow<StageSet>()).Object.Name;
        }

        DataManager.Instance.dungeonSave.AddDungeon(new DungeonSaveData(1, isUnlocked: true));
        var last = "";
        // Three runs follow each other. Each must begin with another set than the run before and
        // keep it across a restart; the empty first value lets the first run pass.
        for (var run = 0; run < 3; run++)
        {
            var set = Enter();
            Assert.NotEqual(last, set);
            game.Restart();
            Assert.Equal(set, Enter());
            last = set;
            // The run has to be over before the next round, or Enter would continue it and find
            // the same set again.
            DungeonBot.Run.ClearSave();
            DungeonBot.Run.Abandon();
            game.Restart();
        }
    }

    [Fact]
    public void Routes_vary_their_sets_except_those_of_bosses()
    {
        using var game = new PlayedGame();
        var modes = SheetDataManager.Instance.dungeonDataDict;
        for (var dungeon = 0; dungeon < 10; dungeon++)
        {
            // The profiles of the ground in both places, by which sets are compared for how
            // similar they look.
            var places = new[] { 0, 1 }.Select(place => GroundProfile.Of(CampaignMapBuilder.MapOf(dungeon + 1, place))).ToArray();
            int[]? last = null;
            for (var run = 0; run < 8; run++)
            {
                var route = new Route(modes[dungeon], sets: null);
                var sets = route.DrawSets(last)!;
                // Thirty stages must give thirty different pairs of place and set, so nothing is
                // seen twice in a run.
                Assert.Equal(30, Enumerable.Range(0, 30).Select(stage => (route.MapOf(stage), route.SetOf(stage))).Distinct().Count());
                // Picks the stages 4, 9, 14, 19, 24 and 29, the last of each five, whose sets are
                // fixed and not drawn.
                Assert.Equal([4, 4, 9, 9, 14, 14], sets.Where(static (_, stage) => stage % 5 == 4));
                // The first stage of each five must differ from the previous run. In the first run
                // there is no previous draw, so the value is null and differs from any number.
                Assert.All(Enumerable.Range(0, 6), five => Assert.NotEqual(last?[five * 5], sets[five * 5]));
                var looks = Enumerable.Range(0, 30).Select(stage => places[route.MapOf(stage)][sets[stage]]).ToArray();
                // Compares neighbours within a block of five; pairs such as 4 and 5 are left out
                // because a new block begins there. Of the remaining 24 pairs, at most 3 may look
                // alike.
                Assert.InRange(Enumerable.Range(0, 29).Count(stage => stage % 5 < 4 && looks[stage].IsSimilarTo(looks[stage + 1])), 0, 3);
                last = sets;
            }
        }

        var festival = RunKinds.Of(100).RouteWith(sets: null);
        int[]? former = null;
        // Each draw gets the result of the one before, and the set of stage 4 must alternate
        // between 4 and 9.
        Assert.Equal([4, 9, 4], Enumerable.Range(0, 3).Select(_ => (former = festival.DrawSets(former))![4]));

        // a run saved before sets were stored, and a tower, which begins in its halls and ends on the roof
        var (old, tower) = (new Route(modes[1], sets: null), RunKinds.Of(TowerSaveData.FirstTower).RouteWith(sets: null));
        Assert.Null(tower.DrawSets(last: null));
        (Route, int, int, int)[] stages = [(old, 0, 0, 0), (old, 12, 0, 7), (old, 29, 1, 14), (tower, 0, 1, 0), (tower, 50, 2, 5), (tower, 99, 2, 14)];
        // Without drawn sets, the places alternate every five stages, and each return to a place
        // goes on with its next five sets. Stage 12 lies in the third block, which is place 0 for
        // the second time, so its set is 5 + 2 = 7. The stage is part of both tuples only to name
        // the failing case.
        foreach (var (route, stage, place, set) in stages) Assert.Equal((stage, place, set), (stage, route.MapOf(stage), route.SetOf(stage)));
    }

    /// <summary>
    /// Every two dungeons share one course of platforms, after the seventh stage. The last dungeon has another one later.
    /// </summary>
    [Theory]
    [InlineData(0, 6)]
    [InlineData(2, 6)]
    [InlineData(4, 6)]
    [InlineData(6, 6)]
    [InlineData(8, 6)]
    [InlineData(9, 17)]
    public void Platforms_between_two_stages_can_be_crossed(int dungeon, int stage)
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        bot.Continue(stage, StageStep.Cleared, dungeon);
        bot.PlayUntil(static () => DungeonBot.Run.platformMap is { Shown: true } && !LevelLoading.Instance.IsShown, "the platforms");
        Assert.True(DirectionMarker.Instance!.marker.Object.Shown);

        var walker = new MapWalker();
        // The walker steers towards the gate, while the bot only heals and kills. The loading
        // screen marks the arrival; without it, the result is false after 90 seconds.
        var hasCrossed = game.RunUntil(() =>
        {
            if (DungeonBot.Run.gate is { } gate) walker.GoTo(gate.Object.Position);
            bot.Protect();
            return LevelLoading.Instance.IsShown;
        }, 90);
        // The keys are released before the check, so that a failure does not leave them pressed.
        MapWalker.ReleaseKeys();
        Assert.True(hasCrossed, $"the hunters stay at {PlayerController.Instance!.Position}");
    }

    /// <summary>Auto-play can be switched on at any time after a fight, and continues from there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Auto_play_skips_the_platforms_between_stages(bool areOnPlatforms)
    {
        using var game = new PlayedGame();
        var bot = new DungeonBot(game);
        // Writes the record directly, because the one that Continue creates does not set isAuto.
        DataManager.Instance.dungeonSave.dungeonSaveData[0] =
            new DungeonSaveData(0, isUnlocked: true) { battleId = "1", stage = 6, step = StageStep.Cleared, isAuto = true };
        bot.Enter(0);
        // In this case the bot goes through the portal first, so auto-play starts on the platforms
        // and not in front of the gate.
        if (areOnPlatforms) bot.PlayUntil(static () => DungeonBot.Run.platformMap is { Shown: true } && !LevelLoading.Instance.IsShown, "the platforms");
        DungeonGameUI.Instance!.StartAuto();
        // From here on no key is pressed. Auto-play alone has to get from stage 6 to the
        // processing of stage 7 within 60 seconds.
        Assert.True(game.RunUntil(static () => DungeonBot.Run is { stage: 7, isProcessing: true }, 60),
            $"the hunters stand at {PlayerController.Instance!.Position}");
    }
}
