using System.Diagnostics;
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Dungeon.Cards;

namespace Bench;

/// <summary>
/// Time and allocated memory per frame in a fight against a crowd, without a window. Hunters attack if
/// <paramref name="huntersFight"/> is set; with cards of a dungeon run they also dash, swap and use skills.
/// </summary>
/// <param name="fighters">The hunter and all enemies.</param>
/// <param name="kinds">The enemies' templates, used in turn.</param>
sealed class Battle(string name, int fighters, bool huntersFight, params string[] kinds) : Measurement
{
    const int Particles = 300;   // in the air at any time
    const int MuchHealth = 1_000_000;   // of each enemy, so that no hit kills it
    const int WarmUpFrames = 6000;   // until every move has been used and the pools have stopped growing
    const int LongWarmUpFrames = 40000;   // if the hunters fight: they and their cards combine in many more ways
    const int MeasuredFrames = 600;   // per round
    const int Rounds = 5;   // of which the median counts
    const int FramesBetweenAttacks = 12, FramesBetweenSkills = 100;

    readonly List<EnemyController> crowd = [];

    /// <summary>Ids of the cards that the hunters have, all at the highest level.</summary>
    public int[] Cards { get; init; } = [];

    public override string Name => name;

    public override IEnumerable<Result> Run()
    {
        using var game = new HeadlessGame();
        game.OpenSandbox();

        for (var i = 1; i < fighters; i++) Spawn(kinds[i % kinds.Length], i);
        AddParticles();
        if (Cards.Length > 0)
            PlayerController.Instance!.GetBuffHandler().SetUp([.. Cards.Select(static id => new BuffData(BuffPool.GetByID(id)!, BuffPool.MaxLevel))]);
        Run(game.World, Repeats(huntersFight ? LongWarmUpFrames : WarmUpFrames));

        var rounds = new (double Milliseconds, double Bytes)[Repeats(Rounds)];
        for (var i = 0; i < rounds.Length; i++) rounds[i] = Run(game.World, Repeats(MeasuredFrames));
        var step = Measure(Repeats(MeasuredFrames), () => game.World.Physics.Solver.Step(Clock.StepSeconds)).Milliseconds;
        var physics = step * Clock.RealFrameSeconds / Clock.StepSeconds;

        yield return new(name + ".logic_ms", Median(rounds.Select(static round => round.Milliseconds)), "ms");
        if (!huntersFight) yield return new(name + ".physics_ms", physics, "ms");
        yield return new(name + ".alloc_bytes", Median(rounds.Select(static round => round.Bytes)), "bytes");
    }

    /// <summary>
    /// Runs frames of a fight that never ends, since all fighters are healed. Returns time and allocated bytes per frame.
    /// </summary>
    (double Milliseconds, double Bytes) Run(World world, int frames) => Measure(frames, () =>
    {
        var hunter = PlayerController.Instance!;
        hunter.currentHp = hunter.cInfo.hp;   // the fight must not end
        foreach (var enemy in crowd) enemy.currentHp = enemy.cInfo.hp;
        if (huntersFight && Clock.Frames % FramesBetweenAttacks == 0) hunter.Attack();
        if (Cards.Length > 0) UseOtherMoves(hunter);
        world.Frame();
    });

    /// <summary>Uses a skill, dashes or swaps as soon as possible: many cards only take effect then.</summary>
    static void UseOtherMoves(PlayerController hunter)
    {
        if (Clock.Frames % FramesBetweenSkills == 0) hunter.Skill((int)(Clock.Frames / FramesBetweenSkills % 3));
        else if (hunter.IsCooldDownDash()) hunter.Dash();
        else if (hunter.SecondsToSwap == 0) hunter.ChangeCharacter();
    }

    /// <summary>Time and allocated bytes per call.</summary>
    static (double Milliseconds, double Bytes) Measure(int times, Action what)
    {
        var watch = Stopwatch.StartNew();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < times; i++) what();
        return (watch.Elapsed.TotalMilliseconds / times, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)times);
    }

    /// <param name="index">Enemies stand one unit apart. After every 20, the next one starts at the left again.</param>
    void Spawn(string kind, int index)
    {
        var enemy = Assets.Copy(kind).Get<EnemyController>()!;
        enemy.Object.Hide();
        enemy.SetUp(enemyLevel: 1);
        enemy.cInfo.hp = MuchHealth;
        enemy.SetPosition(new Vector2(index % 20 - 10, -3.4f), -1);
        enemy.SetActive(true);
        enemy.Appear(SpawnerType.Single);
        crowd.Add(enemy);
    }

    static void AddParticles()
    {
        var sparks = new GameObject("Sparks").Add(new ParticleEffect
        {
            clip = "dust-foot", loops = true, burst = 0, rate = Particles, life = 1, speed = 5, angleSpread = 90, gravity = 5, spin = 90,
        });
        sparks.Play();
    }
}
