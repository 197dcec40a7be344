using System.Numerics;
using Engine;
using Engine.Templates;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies;

namespace Duels;

/// <summary>Level ground at the far end of the stage for trying things out, with both hunters, who cannot die, and spawned enemies.</summary>
sealed class Ring : HeadlessGame
{
    const int Level = 20;
    public const float Ground = -3.4f, Corner = 59;

    public static PlayerController Hunters => PlayerController.Instance!;
    public static IEnumerable<string> Cast => SheetDataManager.Instance.enemyAttackHolder.listEnemyAttackDatas.Select(static one => one.enemyName);

    public Ring()
    {
        OpenSandbox();
        Run(0.5);
        Clear();
        Hunters.Position = new Vector2(Corner, Ground);
    }

    public new void Run(double seconds, Action? eachFrame = null) => base.Run(seconds, () =>
    {
        eachFrame?.Invoke();
        Hunters.currentHp = Hunters.GetMaxHealth();
    });

    public static void Clear()
    {
        foreach (var enemy in HeadlessGame.All<EnemyController>()) enemy.Object.Destroy();
    }

    /// <summary>Hides the stage's map, so that another one can be used.</summary>
    public static void TakeMapAway() => World.Find("Map")!.Hide();

    /// <summary>Spawns an enemy at a distance to the left of <see cref="Corner"/>.</summary>
    public static EnemyController Call(string template, float away) => Call(template, new Vector2(Corner - away, Ground));

    public static EnemyController Call(string template, Vector2 at)
    {
        var enemy = Assets.Copy(template).Get<EnemyController>()!;
        enemy.Object.Hide();
        enemy.Enter(at, facing: 1, Level, SpawnerType.Single);
        return enemy;
    }
}
