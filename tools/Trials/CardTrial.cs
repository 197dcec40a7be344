using System.Numerics;
using Engine;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Hunters;
using Game.Core.Registry;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Moves;
using Game.Fight.Hunters.ScreenControls;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.AutoPlay;
using Game.Journey.Dungeon.Cards;

namespace Trials;

/// <summary>Averages per stage: its duration, the share of health that the hunters lose, and their damage per second to a boss.</summary>
/// <param name="StandardError">The standard error of <paramref name="Lost"/>, relative to it.</param>
readonly record struct Result(double Seconds, double Lost, double StandardError, double BossDamage);

/// <summary>Plays the same dungeon stages with different cards. The hunters cannot die: their lost health is added up instead.</summary>
sealed class CardTrial : IDisposable
{
    const int Dungeon = 2;   // the dungeon whose stages are played
    const int SkillLevel = 5;   // of all the hunters' skills
    const float SpawnDistance = 8;   // world units from the hunters to a new enemy
    const float EdgeLeft = -3, EdgeRight = 34;   // x between which enemies spawn
    const float Ground = -3.4f;   // y of the fighters' feet
    const double LongestStageSeconds = 150;   // then a stage ends, even if enemies are left
    const double BossSeconds = 800;   // length of the fight against the boss

    /// <summary>Each frame begins with this share of the hunters' maximum health, so that neither damage nor healing is cut off.</summary>
    const double HealthShare = 0.35;

    /// <summary>The share of a fountain's healing that counts for one stage.</summary>
    const double FountainShare = 0.1;

    /// <summary>The pause before each stage. It is only simulated, by shortening the cooldowns.</summary>
    const double SecondsBetweenFights = 10;

    static readonly int[] stages = [3, 9, 14, 20, 26];   // played in turn; counted from 0

    readonly RepeatableGame game = new();
    readonly Dictionary<int, Pool> pools = [];   // by the enemy's id
    readonly List<EnemyController> livingEnemies = [];
    readonly Habits habits;

    /// <summary>All cards and styles of the game.</summary>
    public static BuffCardSO[] Cards => SheetDataManager.Instance.buffCardCollectionData.collection;
    static PlayerController Hunters => PlayerController.Instance!;

    /// <summary>Measures a hand of cards. Starts a new game, so that the result does not depend on earlier ones.</summary>
    public static Result Measure(BuffData[] hand, Habits habits, int repeats)
    {
        using var trial = new CardTrial(habits);
        return trial.Play(hand, repeats);
    }

    CardTrial(Habits habits)
    {
        this.habits = habits;
        game.OpenSandbox();
        game.Run(0.5);
        foreach (var enemy in HeadlessGame.All<EnemyController>()) enemy.Hide();
        foreach (var hunter in Hunters.save.cis.listCharacter) hunter.pointInSkills = [SkillLevel, SkillLevel, SkillLevel];
        Hunters.SetUp();
        OnScreenKeyHandler.Instance!.Object.Hide();
        new GameObject("AutoPlay").Add(new PlayerDungeonBehaviorController()).StartAuto();
        SetStats(Hunters.cInfos[0], attack: 830, health: 10300, defence: 630, criticalChance: 15, criticalDamage: 165);
        SetStats(Hunters.cInfos[1], attack: 760, health: 8700, defence: 480, criticalChance: 19, criticalDamage: 175);
    }

    static void SetStats(CharacterInfo hunter, int attack, int health, int defence, int criticalChance, int criticalDamage) =>
        (hunter.attack, hunter.hp, hunter.def, hunter.critRate, hunter.critDmg) = (attack, health, defence, criticalChance, criticalDamage);

    /// <summary>Plays a number of stages with these cards, then a long fight against a boss. Returns averages.</summary>
    Result Play(BuffData[] hand, int repeats)
    {
        double seconds = 0, lost = 0, squares = 0;
        for (var i = 0; i < repeats; i++)
        {
            var (time, harm) = PlayStage(stages[i % stages.Length], seed: i, hand);
            harm -= Hunters.statBonusHandler.healthCheckPointBonus / 100.0 * FountainShare;
            seconds += time;
            lost += harm;
            squares += harm * harm;
        }
        var mean = lost / repeats;
        return new(seconds / repeats, mean, Math.Sqrt((squares / repeats - mean * mean) / repeats) / mean, DamageToBoss(hand));
    }

    /// <summary>Heals the hunters, moves them to the start, and gives them these cards instead of earlier ones.</summary>
    void PrepareHunters(int seed, BuffData[] hand)
    {
        livingEnemies.Clear();
        game.RunUntil(static () => !Hunters.isCC, 5);
        Dice.Source = new Random(seed);
        Hunters.Revive();
        foreach (var skill in Hunters.attackHolders.OfType<AttackPlayerScriptable>().SelectMany(static moves => moves.listSkills))
            skill.timeCoolDown -= SecondsBetweenFights;
        Hunters.isVulnerable = true;
        Hunters.GetBuffHandler().Clear();
        Hunters.isAction = true;
        foreach (var held in hand) held.isUsed = true;   // effects that come once in a run are left out
        Hunters.GetBuffHandler().SetUp([.. hand]);
        Hunters.Object.Position = new Vector2(6, Ground);
        habits.Begin();
    }

    /// <summary>Returns the stage's duration, and the lost health as a share of the maximum.</summary>
    (double Seconds, double Lost) PlayStage(int number, int seed, BuffData[] hand)
    {
        PrepareHunters(seed, hand);
        var map = SheetDataManager.Instance.dungeonMapData;
        var stage = map.dungeonStageData[Dungeon].stages[number];
        var arena = map.GetConfig(stage.difficulty, isTower: false).GetRandom(exclude: -1).GetRandom();
        var (lost, start) = (0.0, Clock.Now);
        foreach (var wave in arena.waves)
        {
            var coming = new Queue<(double When, int Enemy)>(wave.spawns
                .SelectMany(static point => point.enemies.SelectMany(static one => Enumerable.Repeat(one.enemyId, one.amount))
                    .Select((enemy, turn) => (When: (double)(point.firstTimeSpawn + turn * point.timeSpawn), enemy)))
                .Select(one => (one.When + Clock.Now, one.enemy)).OrderBy(static one => one.Item1));
            while ((coming.Count > 0 || livingEnemies.Count > 0) && Clock.Now < start + LongestStageSeconds)
            {
                while (coming.TryPeek(out var next) && next.When <= Clock.Now) Spawn(coming.Dequeue().Enemy, stage.enemyLevel);
                lost += Frame();
            }
        }
        foreach (var enemy in livingEnemies) enemy.Hide();
        return (Clock.Now - start, lost);
    }

    /// <summary>The hunters' damage per second to a boss that cannot die.</summary>
    double DamageToBoss(BuffData[] hand)
    {
        PrepareHunters(seed: 99, hand);
        var boss = Spawn(15, SheetDataManager.Instance.dungeonMapData.dungeonStageData[Dungeon].stages[9].enemyLevel);
        boss.cInfo.hp = boss.currentHp = int.MaxValue / 4;
        for (var end = Clock.Now + BossSeconds; Clock.Now < end;) Frame();
        var done = boss.cInfo.hp - boss.currentHp;
        boss.Hide();
        return done / BossSeconds;
    }

    /// <summary>Runs a frame. Returns the share of health that the hunter in front has lost; negative if healed.</summary>
    double Frame()
    {
        var most = Hunters.GetMaxHealth();
        Hunters.SetHealth((int)(most * HealthShare), (int)(Hunters.GetOtherMaxHealth() * HealthShare));
        var (hunter, before) = (Hunters.currentCharacter, Hunters.currentHp);
        habits.Apply();
        game.Frame();
        livingEnemies.RemoveAll(static enemy => enemy.isDead || !enemy.Object.Shown);
        if (Hunters.isDead) Hunters.Revive();
        return hunter == Hunters.currentCharacter ? (before - Hunters.currentHp) / (double)most : 0;
    }

    /// <summary>Spawns an enemy to the left or right of the hunters.</summary>
    EnemyController Spawn(int id, int level)
    {
        if (!pools.TryGetValue(id, out var pool)) pools[id] = pool = new Pool(SheetDataManager.Instance.enemyAttackHolder.Of(id).enemyName);
        var enemy = pool.TakeNow().Get<EnemyController>()!;
        var side = Dice.Value < 0.5f ? -1 : 1;
        var place = Hunters.Position.X + side * SpawnDistance;
        if (place is < EdgeLeft or > EdgeRight) place -= 2 * side * SpawnDistance;
        enemy.Enter(new Vector2(place, Ground), -side, level, SpawnerType.Single);
        livingEnemies.Add(enemy);
        return enemy;
    }

    public void Dispose() => game.Dispose();
}
