/*
 * Plays levels of the campaign in a running game and checks what becomes of the hunters, the
 * enemies and the save data. A test first makes a PlayedGame and then a LevelBot for one level;
 * the bot's level is then reached through the static LevelBot.Player and LevelBot.Stage. Game time
 * passes only while a test asks for it, through Play, Run or RunUntil. Fights begin when the
 * player is put at the PointTrigger of a BattleArenaZone, which Begin and Fight do. Tests that
 * sweep over many levels gather their failures in a list and assert once at the end, so that one
 * run names every bad place.
 */
using System.Numerics;
using Engine.Objects;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies;
using Game.Fight.Hunters.ScreenControls;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Props;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Screens;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon.AutoPlay;

namespace Game.Tests.Journey.Campaign;

public sealed class LevelTests
{
    /// <summary>Seconds from an enemy's spawn to the end of its entrance, and from the start of a fight to its end.</summary>
    const double LongestEntrance = 9, LongestFight = 200;

    /// <summary>
    /// A win has to show twice: Play must return true within its 180 seconds, and the save must
    /// then hold the level as finished and the next one, 1-1-2, as unlocked.
    /// </summary>
    [Fact]
    public void First_level_can_be_won_by_running_and_attacking()
    {
        using var village = new PlayedGame();
        using var hunters = new LevelBot(village, LevelBot.Level("1-1-1"));

        Assert.True(hunters.Play(seconds: 180));

        var record = DataManager.Instance.campaignSaveData.GetLevelData(1, 1, 1, 0)!;
        Assert.True(record.isFinished);
        Assert.True(DataManager.Instance.campaignSaveData.IsUnlocked(1, 1, 2, 0));
    }

    [Fact]
    public void Enemies_are_loaded_before_the_hunters_meet_them()
    {
        using var village = new PlayedGame();
        var level = LevelBot.Level("2-1-3");
        using var hunters = new LevelBot(village, level);

        // No game time has been run at this point, so what the spawner holds must come from
        // starting the level, not from a wave.
        var coming = level.arenas.SelectMany(static arena => arena.waves).SelectMany(static wave => wave.spawns).SelectMany(static point => point.enemies);
        var loaded = EnemyAddressableSpawner.Instance!.AllBelow<EnemyController>(includeHidden: true);
        // Only the expected ids are made distinct. If the waves bring 3, 3 and 5, exactly one 3
        // and one 5 must be loaded; a second copy of 3 fails as much as a missing 5.
        Assert.Equal(coming.Select(static enemy => enemy.enemyId).Distinct().Order(), loaded.Select(static enemy => enemy.id).Order());
    }

    [Fact]
    public void Strong_hunters_reach_the_gate_of_every_level()
    {
        using var village = new PlayedGame();
        var stuck = new List<string>();
        // Each level comes before its own sub-levels. The message reads the map and the player
        // after IsWon has disposed its bot, so both must still be reachable then.
        foreach (var level in Levels().SelectMany(static level => level.subLevelInfos.Prepend(level)))
            if (!IsWon(level)) stuck.Add($"{LevelBot.Stage.Get<CampaignMapBuilder>()!.tempMap!.Name}: the hunters stand at {LevelBot.Player.Position}");
        Assert.True(stuck.Count == 0, string.Join("\n", stuck));

        bool IsWon(CampaignLevel.LevelInfo level)
        {
            using var hunters = new LevelBot(village, level);
            // A hundredfold attack and health, with Heal handed to Play, keep lost fights out of
            // the result: what remains to fail is the way to the gate.
            foreach (var hunter in LevelBot.Player.cInfos) (hunter.attack, hunter.hp) = (hunter.attack * 100, hunter.hp * 100);
            return hunters.Play(seconds: 300, Heal);
        }
    }

    /// <summary>tools/Trials plays the campaign in this way to measure how hard it is.</summary>
    [Theory]
    [InlineData("3-2-4", true)]    // a tower: from floor to floor around their edges
    [InlineData("3-2-5", true)]    // its boss arrives late
    [InlineData("1-2-2", false)]   // a rock hangs over a pit: without a dash below it, the way leads over the rock
    public void Auto_play_wins_every_fight_on_the_way_to_the_gate(string level, bool canDash)
    {
        using var village = new PlayedGame();
        using var hunters = new LevelBot(village, LevelBot.Level(level));
        foreach (var hunter in LevelBot.Player.cInfos) (hunter.attack, hunter.hp) = (hunter.attack * 100, hunter.hp * 100);
        if (!canDash) LevelBot.Player.timeColdDownDash = 1e6f;   // after the first
        var fights = LevelBot.Stage.Get<CampaignMapBuilder>()!.tempMap!.AllBelow<BattleArenaZone>();
        var won = 0;
        // The handlers must be in place before auto play starts, or an early fight would be
        // missing from the count.
        foreach (var zone in fights) zone.onDone += () => won++;
        OnScreenKeyHandler.Instance!.Object.Hide();
        new GameObject("AutoPlay", LevelBot.Stage.Object).Add(new PlayerDungeonBehaviorController()).StartAuto();

        // At most 240 s of game time in steps of 0.1 s. Health is refilled before each step, so
        // the hunters only have to survive the damage of a single step. The loop also ends as soon
        // as the stage stops processing, won or not, which is why isFinished is asserted
        // afterwards.
        for (var left = 240.0; left > 0 && LevelBot.Stage.isProcessing; left -= 0.1)
        {
            Heal();
            village.Run(0.1);
        }
        Assert.True(LevelBot.Stage.isFinished, $"the hunters stand at {LevelBot.Player.Position}");
        // Reaching the gate is not enough: a fight that was passed by without its onDone leaves
        // the count too low.
        Assert.Equal(fights.Count, won);
    }

    static void Heal() => LevelBot.Player.currentHp = LevelBot.Player.GetMaxHealth();

    /// <summary>
    /// Yields the main levels in the order of the sheet, without their sub-levels; callers that
    /// want those add subLevelInfos themselves.
    /// </summary>
    static IEnumerable<CampaignLevel.LevelInfo> Levels() =>
        from chapter in SheetDataManager.Instance.chapterData.chapterInfos from episode in chapter.episodes from level in episode.levels select level;

    [Fact]
    public void Every_enemy_of_the_campaign_enters_its_fight_and_every_fight_ends()
    {
        using var village = new PlayedGame();
        var troubles = new List<string>();
        foreach (var level in Levels())
        {
            using var hunters = new LevelBot(village, level);
            var map = LevelBot.Stage.Get<CampaignMapBuilder>()!.tempMap!;
            // Zones are fought one after another in the same level, by moving the player straight
            // to each, so this does not depend on the way between them being passable.
            foreach (var zone in map.AllBelow<BattleArenaZone>())
                if (Fight(village, zone) is { } trouble) troubles.Add($"{map.Name}, {zone.Object.Name}: {trouble}");
        }
        Assert.True(troubles.Count == 0, string.Join("\n", troubles));
    }

    [Fact]
    public void Pits_return_hunters_to_places_out_of_reach_of_traps()
    {
        const double SecondsToWait = 8;   // longer than the swing of a mace
        using var village = new PlayedGame();
        var hurt = new List<string>();
        foreach (var level in Levels().SelectMany(static level => level.subLevelInfos.Prepend(level)))
        {
            using var hunters = new LevelBot(village, level);
            var player = LevelBot.Player;
            // With their triggers hidden, no fight can start and hurt the hunter while it is moved
            // from pit to pit.
            foreach (var fight in PlayedGame.All<PointTrigger>()) fight.Object.Hide();
            foreach (var pit in PlayedGame.All<DamagedTeleTrigger>())
            {
                player.SetPosition(pit.Object.Position, 1);
                // The pit must freeze the player within 1 s and let go within another 5 s. A pit
                // that does not react fails here at once instead of being added to the list.
                Assert.True(village.RunUntil(() => player.isFreezeUpdate, 1) && village.RunUntil(() => !player.isFreezeUpdate, 5));
                // Read only after the return, so that damage dealt by the pit itself does not
                // count as a trap's.
                var health = player.currentHp;
                village.Run(SecondsToWait);
                if (player.currentHp < health)
                    hurt.Add($"{LevelBot.Stage.Get<CampaignMapBuilder>()!.tempMap!.Name}: the pit at {pit.Object.Position} returns hunters to {player.Position}");
                // Losses would otherwise add up from pit to pit and could kill the hunter.
                Heal();
            }
        }
        Assert.True(hurt.Count == 0, string.Join("\n", hurt));
    }

    [Fact]
    public void Sign_after_a_fight_points_to_the_stairs_of_a_tower()
    {
        using var village = new PlayedGame();
        using var hunters = new LevelBot(village, DataManager.Instance.campaignSaveData.OpenUpTo("3-2-4"));
        var ways = new List<float>();
        foreach (var zone in LevelBot.Stage.Get<CampaignMapBuilder>()!.tempMap!.AllBelow<BattleArenaZone>())
        {
            Assert.Null(Fight(village, zone));
            // The horizontal scale tells which way the board faces. It is read right after each
            // fight, before the next one can turn the sign again.
            ways.Add(GoOnSign.Instance!.board.Scale.X);
        }
        Assert.Equal([1, -1, 1, -1], ways);
    }

    [Fact]
    public void Hunter_stops_burning_when_a_fight_is_won()
    {
        using var village = new PlayedGame();
        using var hunters = new LevelBot(village, LevelBot.Level("1-1-1"));
        var statuses = LevelBot.Player.GetEffectHandler();
        // The burn lasts 300 s but Fight gives up after 200 s, so it cannot run out by itself: if
        // it is gone afterwards, the end of the fight removed it.
        statuses.ApplyEnemyBurn(LevelBot.Player, burnTime: 300, burnDamage: 1);
        Assert.Null(Fight(village, PlayedGame.All<BattleArenaZone>()[0]));
        Assert.False(statuses.IsBurning);
    }

    [Fact]
    public void Hunter_carried_out_of_a_fight_by_a_skill_is_brought_back()
    {
        using var village = new PlayedGame();
        using var hunters = new LevelBot(village, LevelBot.Level("1-1-1"));
        var zone = Begin(village);
        // Far enough to leave the accepted range from anywhere inside it: even from Middle - 20
        // the shift leads to Middle + 40.
        LevelBot.Player.Object.Position += new Vector2(60, 0);
        village.Run(0.1);
        Assert.InRange(LevelBot.Player.Position.X, zone.Middle - 20, zone.Middle + 20);
    }

    [Fact]
    public void Blink_cannot_skip_a_fight()
    {
        using var village = new PlayedGame();
        // The level is raised before LearnSkills, and both come before the bot starts the level
        // with these skills.
        DataManager.Instance.userSaveData.level = UserData.HighestLevel;
        DataManager.Instance.userSaveData.LearnSkills();
        using var hunters = new LevelBot(village, LevelBot.Level("1-1-1"));
        var zone = PlayedGame.All<BattleArenaZone>()[0];
        // Starts 3 units to the left of the trigger and stands for a second. No key is pressed
        // afterwards, so it is the skill that has to carry the hunter into the fight.
        LevelBot.Player.SetPosition(zone.Below<PointTrigger>()!.Object.Position - new Vector2(3, 0), 1);
        village.Run(1);
        Assert.True(LevelBot.Player.Skill(1));
        Assert.True(village.RunUntil(() => zone.IsRunning, 3), "no fight begins");
    }

    [Fact]
    public void Enemies_called_by_other_enemies_do_not_count_for_the_wave()
    {
        using var village = new PlayedGame();
        using var hunters = new LevelBot(village, LevelBot.Level("1-1-1"));
        Begin(village);
        // Nothing refills health here, unlike in Fight, so the hunter must not be hurt while
        // waiting.
        LevelBot.Player.isVulnerable = false;
        Assert.True(village.RunUntil(static () => Present().Count == 2, 9), "the first wave does not come");
        foreach (var enemy in Present())
        {
            // Marked before the deadly blow, so that the mark is already there when the death is
            // counted.
            enemy.isAdditionalMonster = true;
            enemy.Hurt(int.MaxValue / 2, LevelBot.Player);
        }
        village.Run(6);
        Assert.Empty(Present());   // no second wave

        // An enemy is frozen until its entrance ends, so this lists those that are alive and ready
        // to fight.
        static List<EnemyController> Present() => PlayedGame.All<EnemyController>().FindAll(static enemy => enemy is { isDead: false, isFreezeUpdate: false });
    }

    /// <summary>Steps into the level's first fight.</summary>
    static BattleArenaZone Begin(PlayedGame village)
    {
        // Takes the first zone found and places the player half a unit above its trigger. Returns
        // only once the zone is running, so callers can rely on a fight in progress.
        var zone = PlayedGame.All<BattleArenaZone>()[0];
        LevelBot.Player.Object.Position = zone.Below<PointTrigger>()!.Object.Position + new Vector2(0, 0.5f);
        Assert.True(village.RunUntil(() => zone.IsRunning, 3), "no fight begins");
        return zone;
    }

    /// <summary>Kills every enemy that has entered. Returns what went wrong, or null.</summary>
    static string? Fight(PlayedGame village, BattleArenaZone zone)
    {
        // Seconds of entrance left for each living enemy of this fight.
        var waiting = new Dictionary<EnemyController, double>();
        void Register(Character character) { if (character is EnemyController enemy) waiting[enemy] = LongestEntrance; }
        // The event is static: subscribe before stepping into the zone to catch the first spawn,
        // and unsubscribe on every way out, or handlers would pile up from fight to fight.
        Character.onSpawn += Register;
        try
        {
            var isOver = false;
            zone.onDone += () => isOver = true;
            LevelBot.Player.Object.Position = zone.Below<PointTrigger>()!.Object.Position + new Vector2(0, 0.5f);
            for (var left = LongestFight; !isOver; left -= 0.1)
            {
                if (left < 0) return $"does not end, {waiting.Count} are on their way";
                village.Run(0.1);
                LevelBot.Player.currentHp = LevelBot.Player.GetMaxHealth();
                // Iterates over a copy of the keys because the body changes the dictionary.
                foreach (var enemy in waiting.Keys.ToArray())
                {
                    if (!enemy.isFreezeUpdate) enemy.Hurt(int.MaxValue / 2, LevelBot.Player);   // some get up once
                    // Only death removes an enemy, so one that gets up is struck again in the next
                    // step. The entrance time runs down only while an enemy is frozen, by 0.1 per
                    // step, which gives it about 90 steps.
                    if (enemy.isDead) waiting.Remove(enemy);
                    else if (enemy.isFreezeUpdate && (waiting[enemy] -= 0.1) < 0) return $"{enemy} never ends its entrance, at {enemy.Position}";
                }
            }
            return null;
        }
        finally { Character.onSpawn -= Register; }
    }
}
