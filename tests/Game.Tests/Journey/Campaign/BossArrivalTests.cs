/*
 * Checks the scene that plays before a boss fight, on two levels. The first two tests drive a
 * copied scene asset in a bare arena and learn from the callback given to SetUp when, and how
 * often, the scene ends. The others open stage 1-2-5 with PlayedGame and LevelBot, so that music,
 * the clock of the speed star and the transition sheet take part too. A test starts the scene with
 * SetUp or by activating its zone, then lets game time pass with Run or RunUntil before it
 * asserts.
 */
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Campaign.Stage;
using Game.Journey.Objectives;
using Game.Shell.Overlays;
using Game.Shell.Sound;
using Game.Tests.Fight;
using Game.Tests.Shell;

namespace Game.Tests.Journey.Campaign;

/// <summary>The scene before a boss fight.</summary>
public sealed class BossArrivalTests
{
    [Fact]
    public void Boss_scene_can_be_skipped_only_from_the_second_time_on_and_ends_once()
    {
        using var arena = new Arena();
        var ends = 0;
        var scene = Assets.Copy("SamuraiArrival").Get<SamuraiCutSceneTimelineController>()!;

        var camera = CameraController.Instance!;
        camera.Target = arena.Enemy.Object;   // as after a place with its own camera view
        scene.SetUp(() => ends++);
        arena.Run(1);
        Assert.Same(scene.cams, camera.Target);
        Assert.False(scene.skipObj.Shown);
        Assert.False(arena.Player.isVulnerable);
        // On the first viewing this call must change nothing: 17 seconds after SetUp the scene
        // still has not ended, and by 20 it has ended by itself.
        scene.OnSkip();
        arena.Run(16);
        Assert.Equal(0, ends);
        arena.Run(3);
        Assert.Equal(1, ends);
        Assert.False(scene.Object.Shown);
        Assert.True(camera.Hunter != null && camera.Target == camera.Hunter);
        Assert.True(arena.Player.isVulnerable);

        scene.SetUp(() => ends++);
        arena.Run(1);
        Assert.False(scene.skipObj.Shown);   // a last press of the jump key must not choose it
        arena.Run(1);
        Assert.True(scene.skipObj.Shown);
        // Two skips must add one end only, from 1 to 2. The 25 seconds outlast the full scene, so
        // a later end by itself would be counted as well.
        scene.OnSkip();
        scene.OnSkip();
        arena.Run(25);
        Assert.Equal(2, ends);
    }

    [Fact]
    public void Boss_scene_ends_once_the_boss_has_appeared()
    {
        using var arena = new Arena();
        var sheet = new GameObject("Transitioner").Add(new Transitioner { block = new GameObject("Sheet").Add(new Rect()) });
        var scene = Assets.Copy("SamuraiArrival").Get<SamuraiCutSceneTimelineController>()!;
        scene.SetUp(async () =>
        {
            await Tasks.Delay(1500);
            arena.Spawn("GoblinSoldier", 6, isBoss: true);
        });
        // RunUntil stops at the first moment the sheet is docked there. If the scene did not wait
        // for the 1.5 seconds of the callback, the boss would not yet be the last enemy.
        Assert.True(arena.RunUntil(() => sheet.block.Dock == Dock.FillBottom, 25));
        Assert.True(arena.Enemies[^1].isBoss);
    }

    [Fact]
    public void Boss_fight_has_the_music_of_bosses_from_its_beginning()
    {
        using var speakers = new SoundRecorder();
        using var game = new PlayedGame();
        using var hunters = new LevelBot(game, DataManager.Instance.campaignSaveData.OpenUpTo("1-2-5"));
        PlayedGame.All<BattleArenaZone>().Find(static arena => arena.bossCutScene != null)!.OnActive();
        game.Run(1);

        var themes = SoundManager.Instance!.soundPrefab;
        // Single demands that exactly one battle theme was played, and Contains that it is a boss
        // theme. A normal theme followed by a boss theme would therefore fail.
        Assert.Contains(Assert.Single(speakers.Played.Intersect([.. themes.battleThemes, .. themes.bossBattleThemes])), themes.bossBattleThemes);
    }

    [Fact]
    public void Boss_scene_does_not_count_for_the_star_for_speed()
    {
        using var game = new PlayedGame();
        using var hunters = new LevelBot(game, DataManager.Instance.campaignSaveData.OpenUpTo("1-2-5"));
        var clock = CampaignTaskManager.currentTasks.OfType<TaskFinishLevelInTime>().Single();
        var scene = PlayedGame.All<SamuraiCutSceneTimelineController>(includeHidden: true)[0];
        scene.SetUp(static () => { });
        Assert.True(game.RunUntil(() => !scene.Object.Shown, 25), "the scene does not end");
        // Unskipped, the scene takes over 17 seconds in the first test, so the small range leaves
        // room only for the moments around it.
        Assert.InRange(clock.GetProgress(), 0, 3);
    }

    [Theory]
    [InlineData("the player pauses")]
    [InlineData("the window loses its focus")]
    public void Transition_after_a_boss_scene_opens_even_if(string what)
    {
        using var game = new PlayedGame();
        using var hunters = new LevelBot(game, DataManager.Instance.campaignSaveData.OpenUpTo("1-2-5"));
        var scene = PlayedGame.All<SamuraiCutSceneTimelineController>(includeHidden: true)[0];
        scene.SetUp(static () => { });
        Assert.True(game.RunUntil(() => !scene.Object.Shown, 25), "the scene does not end");
        // Both cases strike as soon as the scene is hidden, when the transition still has to
        // finish.
        if (what == "the player pauses") game.Tap(Key.Escape);
        else game.World.Paused(true);
        game.Run(6);
        Assert.False(Transitioner.Instance!.IsShown);
    }
}
