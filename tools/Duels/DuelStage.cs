using System.Numerics;
using Engine;
using Engine.Templates;
using Game.Core.Registry;
using Game.Fight.Enemies;
using Game.Fight.Hunters;

namespace Duels;

/// <summary>Level ground at the far end of the stage for trying things out. The hunters cannot die.</summary>
sealed class DuelStage : HeadlessGame
{
    const int EnemyLevel = 20;
    public const float Ground = -3.4f;   // y of all fighters' feet
    public const float HunterX = 59;   // where the hunters stand at first

    public static PlayerController Hunters => PlayerController.Instance!;
    public static IEnumerable<string> EnemyNames => SheetDataManager.Instance.enemyAttackHolder.listEnemyAttackDatas.Select(static one => one.enemyName);

    public DuelStage()
    {
        OpenSandbox();
        Run(0.5);
        RemoveEnemies();
        Hunters.Position = new Vector2(HunterX, Ground);
    }

    /// <summary>Runs the game for some seconds, and heals the hunters before each frame.</summary>
    public new void Run(double seconds, Action? eachFrame = null) => base.Run(seconds, () =>
    {
        eachFrame?.Invoke();
        Hunters.currentHp = Hunters.GetMaxHealth();
    });

    public static void RemoveEnemies()
    {
        foreach (var enemy in HeadlessGame.All<EnemyController>()) enemy.Object.Destroy();
    }

    /// <summary>Hides the stage's map, so that another one can be used.</summary>
    public static void HideMap() => World.Find("Map")!.Hide();

    /// <summary>Spawns an enemy at a distance to the left of <see cref="HunterX"/>; to the right if negative.</summary>
    public static EnemyController Spawn(string template, float away) => Spawn(template, new Vector2(HunterX - away, Ground));

    public static EnemyController Spawn(string template, Vector2 at)
    {
        var enemy = Assets.Copy(template).Get<EnemyController>()!;
        enemy.Object.Hide();
        enemy.Enter(at, facing: 1, EnemyLevel, SpawnerType.Single);
        return enemy;
    }
}
