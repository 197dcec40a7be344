using System.Numerics;
using Engine.Objects;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hunters;
using Game.Fight.Combat.ScreenControls;
using Game.Fight.Enemies;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Props;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Screens;
using Game.Journey.Campaign.Stage;
using Game.Journey.DungeonModes.AutoPlay;

namespace Game.Tests.Journey.Campaign;

public sealed class LevelTests
{
    /// <summary>From the call to the first step, and from the first wave to the last.</summary>
    const double LongestEntrance = 9, LongestFight = 200;

    [Fact]
    public void The_first_level_can_be_won_by_walking_and_striking()
    {
        using var village = new PlayedGame();
        using var hunters = new Wanderer(village, Wanderer.Level("1-1-1"));

        Assert.True(hunters.Play(seconds: 180));

        var record = DataManager.Instance.campaignSaveData.GetLevelData(1, 1, 1, 0)!;
        Assert.True(record.isFinished);
        Assert.True(DataManager.Instance.campaignSaveData.IsUnlocked(1, 1, 2, 0));
    }

    [Fact]
    public void Whoever_is_strong_enough_comes_to_the_gate_of_every_level()
    {
        using var village = new PlayedGame();
        var stuck = new List<string>();
        foreach (var level in Levels().SelectMany(static level => level.subLevelInfos.Prepend(level)))
            if (!IsWon(level)) stuck.Add($"{Wanderer.Stage.Get<CampaignMapBuilder>()!.tempMap!.Name}: they stand at {Wanderer.Player.Position}");
        Assert.True(stuck.Count == 0, string.Join("\n", stuck));

        bool IsWon(CampaignLevel.LevelInfo level)
        {
            using var hunters = new Wanderer(village, level);
            foreach (var hunter in Wanderer.Player.cInfos) (hunter.attack, hunter.hp) = (hunter.attack * 100, hunter.hp * 100);
            return hunters.Play(seconds: 300, Heal);
        }
    }

    /// <summary>Trials let them play the campaign, to see how hard it is.</summary>
    [Theory]
    [InlineData("3-2-4", true)]    // a tower: from floor to floor around their edges
    [InlineData("3-2-5", true)]    // its boss takes her time to arrive
    [InlineData("1-2-2", false)]   // a rock hangs over a pit: who cannot dash below it finds the way across the rock
    public void Hunters_who_play_by_themselves_leave_no_fight_out_on_the_way_to_the_gate(string level, bool canDash)
    {
        using var village = new PlayedGame();
        using var hunters = new Wanderer(village, Wanderer.Level(level));
        foreach (var hunter in Wanderer.Player.cInfos) (hunter.attack, hunter.hp) = (hunter.attack * 100, hunter.hp * 100);
        if (!canDash) Wanderer.Player.timeColdDownDash = 1e6f;   // after the first
        var fights = Wanderer.Stage.Get<CampaignMapBuilder>()!.tempMap!.AllBelow<BattleArenaZone>();
        var won = 0;
        foreach (var zone in fights) zone.onDone += () => won++;
        OnScreenKeyHandler.Instance!.Object.Hide();
        new GameObject("AutoPlay", Wanderer.Stage.Object).Add(new PlayerDungeonBehaviorController()).StartAuto();

        for (var left = 240.0; left > 0 && Wanderer.Stage.isProcessing; left -= 0.1)
        {
            Heal();
            village.Run(0.1);
        }
        Assert.True(Wanderer.Stage.isFinished, $"they stand at {Wanderer.Player.Position}");
        Assert.Equal(fights.Count, won);
    }

    static void Heal() => Wanderer.Player.currentHp = Wanderer.Player.GetMaxHealth();

    static IEnumerable<CampaignLevel.LevelInfo> Levels() =>
        from chapter in SheetDataManager.Instance.chapterData.chapterInfos from episode in chapter.episodes from level in episode.levels select level;

    [Fact]
    public void Everybody_steps_into_every_fight_of_the_campaign_and_every_fight_ends()
    {
        using var village = new PlayedGame();
        var troubles = new List<string>();
        foreach (var level in Levels())
        {
            using var hunters = new Wanderer(village, level);
            var map = Wanderer.Stage.Get<CampaignMapBuilder>()!.tempMap!;
            foreach (var zone in map.AllBelow<BattleArenaZone>())
                if (Fight(village, zone) is { } trouble) troubles.Add($"{map.Name}, {zone.Object.Name}: {trouble}");
        }
        Assert.True(troubles.Count == 0, string.Join("\n", troubles));
    }

    [Theory]
    [InlineData("2-2-4")]   // maces, which carry further back
    [InlineData("2-2-5")]
    [InlineData("3-1-3")]   // spikes
    public void Pits_put_hunters_down_out_of_reach_of_blades(string level)
    {
        const double Patience = 8;   // a mace swings to and fro in less
        using var village = new PlayedGame();
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find(level)!);
        village.WaitFor(static () => CampaignGameUI.Instance is { Object.Shown: true });
        var player = PlayerController.Instance!;
        foreach (var pit in PlayedGame.All<DamagedTeleTrigger>())
        {
            player.SetPosition(pit.Object.Position, 1);
            Assert.True(village.RunUntil(() => player.isFreezeUpdate, 1) && village.RunUntil(() => !player.isFreezeUpdate, 5));
            var health = player.currentHp;
            village.Run(Patience);
            Assert.True(player.currentHp == health, $"{level}: the pit at {pit.Object.Position} puts hunters down at {pit.telePosition.Position}");
        }
    }

    [Fact]
    public void The_sign_after_a_fight_points_to_the_stairs_of_a_tower()
    {
        using var village = new PlayedGame();
        using var hunters = new Wanderer(village, DataManager.Instance.campaignSaveData.OpenUpTo("3-2-4"));
        var ways = new List<float>();
        foreach (var zone in Wanderer.Stage.Get<CampaignMapBuilder>()!.tempMap!.AllBelow<BattleArenaZone>())
        {
            Assert.Null(Fight(village, zone));
            ways.Add(GoOnSign.Instance!.board.Scale.X);
        }
        Assert.Equal([1, -1, 1, -1], ways);
    }

    [Fact]
    public void A_fight_brings_back_whom_a_skill_has_carried_through_its_wall()
    {
        using var village = new PlayedGame();
        using var hunters = new Wanderer(village, Wanderer.Level("1-1-1"));
        var zone = Begin(village);
        Wanderer.Player.Object.Position += new Vector2(60, 0);
        village.Run(0.1);
        Assert.InRange(Wanderer.Player.Position.X, zone.Middle - 20, zone.Middle + 20);
    }

    [Fact]
    public void Nobody_blinks_past_a_fight()
    {
        using var village = new PlayedGame();
        DataManager.Instance.userSaveData.level = UserData.HighestLevel;
        DataManager.Instance.userSaveData.LearnSkills();
        using var hunters = new Wanderer(village, Wanderer.Level("1-1-1"));
        var zone = PlayedGame.All<BattleArenaZone>()[0];
        Wanderer.Player.SetPosition(zone.Below<PointTrigger>()!.Object.Position - new Vector2(3, 0), 1);
        village.Run(1);
        Assert.True(Wanderer.Player.Skill(1));
        Assert.True(village.RunUntil(() => zone.IsRunning, 3), "no fight begins");
    }

    [Fact]
    public void Helpers_whom_an_enemy_has_called_do_not_end_a_wave()
    {
        using var village = new PlayedGame();
        using var hunters = new Wanderer(village, Wanderer.Level("1-1-1"));
        Begin(village);
        Wanderer.Player.isVulnerable = false;
        Assert.True(village.RunUntil(static () => Present().Count == 2, 9), "the first wave does not come");
        foreach (var enemy in Present())
        {
            enemy.isAdditionalMonster = true;
            enemy.Hurt(int.MaxValue / 2, Wanderer.Player);
        }
        village.Run(6);
        Assert.Empty(Present());   // no second wave

        static List<EnemyController> Present() => PlayedGame.All<EnemyController>().FindAll(static enemy => enemy is { isDead: false, isFreezeUpdate: false });
    }

    /// <summary>Steps into the level's first fight.</summary>
    static BattleArenaZone Begin(PlayedGame village)
    {
        var zone = PlayedGame.All<BattleArenaZone>()[0];
        Wanderer.Player.Object.Position = zone.Below<PointTrigger>()!.Object.Position + new Vector2(0, 0.5f);
        Assert.True(village.RunUntil(() => zone.IsRunning, 3), "no fight begins");
        return zone;
    }

    /// <summary>Whoever has come in is slain. Answers what goes wrong.</summary>
    static string? Fight(PlayedGame village, BattleArenaZone zone)
    {
        var waiting = new Dictionary<EnemyController, double>();
        void Greet(Character character) { if (character is EnemyController enemy) waiting[enemy] = LongestEntrance; }
        Character.onSpawn += Greet;
        try
        {
            var isOver = false;
            zone.onDone += () => isOver = true;
            Wanderer.Player.Object.Position = zone.Below<PointTrigger>()!.Object.Position + new Vector2(0, 0.5f);
            for (var left = LongestFight; !isOver; left -= 0.1)
            {
                if (left < 0) return $"does not end, {waiting.Count} are on their way";
                village.Run(0.1);
                Wanderer.Player.currentHp = Wanderer.Player.GetMaxHealth();
                foreach (var enemy in waiting.Keys.ToArray())
                {
                    if (!enemy.isFreezeUpdate) enemy.Hurt(int.MaxValue / 2, Wanderer.Player);   // some get up once
                    if (enemy.isDead) waiting.Remove(enemy);
                    else if (enemy.isFreezeUpdate && (waiting[enemy] -= 0.1) < 0) return $"{enemy} never steps in, at {enemy.Position}";
                }
            }
            return null;
        }
        finally { Character.onSpawn -= Greet; }
    }
}
