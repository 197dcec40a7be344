using System.Numerics;
using Engine;
using Engine.Objects;
using Engine.Storage;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Spawners;

namespace Duels;

/// <summary>The far end of the developers' stage: level ground, both hunters, and whoever is called. Nobody dies.</summary>
sealed class Ring : IDisposable
{
    const int Level = 20;
    public const float Ground = -3.4f, Corner = 59;

    readonly World world = new();
    readonly string saves = Directory.CreateTempSubdirectory("ring").FullName;

    public static PlayerController Hunters => PlayerController.Instance!;
    public static IReadOnlyList<string> Cast => EnemyAddressableSpawner.Instance!.prefabRefs;

    public Ring()
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        Dice.Source = new Random(7);
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(saves);
        Scenes.Load("Sandbox").Activate().Forget();
        while (Controller.Instance?.gameController == null || PlayerController.Instance?.currentHp is null or 0)
        {
            world.Frame();
            Thread.Sleep(1);
        }
        Run(0.5);
        Clear();
        Hunters.Position = new Vector2(Corner, Ground);
    }

    public void Run(double seconds, Action? eachFrame = null)
    {
        for (var frame = Math.Round(seconds * 60); frame > 0; frame--)
        {
            eachFrame?.Invoke();
            Hunters.currentHp = Hunters.GetMaxHealth();
            world.Frame();
        }
    }

    public static void Clear()
    {
        foreach (var enemy in World.Current.Roots.SelectMany(static root => root.AllBelow<EnemyController>()).ToArray()) enemy.Object.Destroy();
    }

    /// <summary>Makes way for another map.</summary>
    public static void TakeMapAway() => World.Find("Map")!.Hide();

    /// <summary>Somebody who cannot die, that far to the left of the corner.</summary>
    public static EnemyController Call(string template, float away) => Call(template, new Vector2(Corner - away, Ground));

    public static EnemyController Call(string template, Vector2 at)
    {
        var enemy = Assets.Copy(template).Get<EnemyController>()!;
        enemy.Object.Hide();
        enemy.SetLevelScaling((int)enemy.enemyName, Level);
        enemy.SetUp(SheetDataManager.Instance.dataStat.Get((int)enemy.enemyName, Level));
        enemy.SetPosition(at, 1);
        enemy.SetActive(true);
        enemy.Appear(SpawnerType.Single);
        return enemy;
    }

    public void Dispose()
    {
        world.Dispose();
        for (var tries = 0; tries < 20 && Directory.Exists(saves); tries++)   // the last save may still be on its way to the disk
            try { Directory.Delete(saves, recursive: true); }
            catch (IOException) { Thread.Sleep(100); }
    }
}
