using System.Diagnostics;
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Storage;
using Engine.Templates;
using Engine.Time;
using Game;
using Game.Combat;
using Game.Data;
using Game.Enemies;

namespace Bench;

/// <summary>A crowd that fights on the developers' stage, without a window. In a fight the hunters strike back.</summary>
sealed class Battle(string name, int fighters, bool huntersFight, params string[] kinds) : Measurement
{
    const int Particles = 300;
    const int WarmUpFrames = 600, MeasuredFrames = 600;
    const int FramesBetweenStrikes = 12;

    public override string Name => name;

    public override IEnumerable<Figure> Run()
    {
        var saves = Directory.CreateTempSubdirectory("bench").FullName;
        using var world = new World();
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(saves);
        Scenes.Load("Sandbox").Activate().Forget();
        while (Controller.Instance?.gameController == null || PlayerController.Instance?.currentHp is null or 0)
        {
            world.Frame();
            Thread.Sleep(1);   // loads end on other threads
        }

        for (var i = 1; i < fighters; i++) Call(kinds[i % kinds.Length], i);
        Throw();
        Run(world, WarmUpFrames);

        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var logic = Run(world, MeasuredFrames);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        var physics = Time(MeasuredFrames, () => world.Physics.Solver.Step(Clock.StepSeconds)) * Clock.RealFrameSeconds / Clock.StepSeconds;

        Directory.Delete(saves, recursive: true);
        yield return new(name + ".logic_ms", logic, "ms");
        if (!huntersFight) yield return new(name + ".physics_ms", physics, "ms");
        yield return new(name + ".alloc_bytes", allocated / (double)MeasuredFrames, "bytes");
    }

    double Run(World world, int frames) => Time(frames, () =>
    {
        var hunter = PlayerController.Instance!;
        hunter.currentHp = hunter.cInfo.hp;   // nobody wins
        if (huntersFight && Clock.Frames % FramesBetweenStrikes == 0) hunter.Attack();
        world.Frame();
    });

    static double Time(int times, Action what)
    {
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < times; i++) what();
        return watch.Elapsed.TotalMilliseconds / times;
    }

    static void Call(string kind, int place)
    {
        var enemy = Assets.Copy(kind).Get<EnemyController>()!;
        enemy.Object.Hide();
        enemy.SetLevelScaling((int)enemy.enemyName, 1);
        enemy.SetUp(SheetDataManager.Instance.dataStat.Get((int)enemy.enemyName, 1));
        enemy.SetPosition(new Vector2(place % 20 - 10, -3.4f), -1);
        enemy.SetActive(true);
        enemy.Appear(SpawnerType.Single);
    }

    static void Throw()
    {
        var sparks = new GameObject("Sparks").Add(new ParticleEffect
        {
            clip = "dust-foot", loops = true, burst = 0, rate = Particles, life = 1, speed = 5, angleSpread = 90, gravity = 5, spin = 90,
        });
        sparks.Play();
    }
}
