using System.Numerics;
using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bars;
using Game.Fight.Enemies.Moves;
using Game.Fight.Hunters;
using Game.Fight.Hunters.ScreenControls;
using Game.Journey.Sandbox;

namespace Game.Tests.Fight;

/// <summary>
/// The developers' sandbox without a window: the game's own content, controlled by keys and touches.
/// A goblin soldier stands 8 units to the right of the hunters.
/// </summary>
sealed class Arena : HeadlessGame
{
    /// <summary>So much health that no test can use it up.</summary>
    public const int Sturdy = 10_000_000;

    public PlayerController Player => PlayerController.Instance!;
    public OnScreenKeyHandler Controls => OnScreenKeyHandler.Instance!;
    public EnemyController Enemy => Enemies[0];
    public List<EnemyController> Enemies { get; } = [];

    public Arena()
    {
        Character.onSpawn += Register;
        Open("Sandbox");
        WaitFor(() => Enemies.Count > 0);
        Run(0.1);
    }

    void Register(Character character) { if (character is EnemyController enemy) Enemies.Add(enemy); }

    // Keys

    public void Set(Key key, bool down)
    {
        if (down) DeviceFeed.Press(key);
        else DeviceFeed.Release(key);
    }

    public void Tap(Key key)
    {
        Set(key, true);
        Run(1 / 60.0);
        Set(key, false);
        Run(1 / 60.0);
    }

    // Enemies

    /// <summary>Spawns an enemy at a distance from the hunters, to their right if positive.</summary>
    public EnemyController Spawn(string template, float away, bool isBoss = false)
    {
        SandboxController.Spawn(template, Player.Position.X + away, isBoss);
        return Enemies[^1];
    }

    /// <summary>Waits until the enemy's entrance is over and it would fight.</summary>
    public EnemyController WaitForEntrance(EnemyController enemy)
    {
        Assert.True(RunUntil(() => !enemy.isFreezeUpdate, 6), $"{enemy} never ends its entrance");
        return enemy;
    }

    /// <summary>Spawns goblins that stand still and cannot be killed.</summary>
    public List<EnemyController> Targets(params float[] places)
    {
        List<EnemyController> row = [.. places.Select(away => Spawn("GoblinSoldier", away))];
        row.ForEach(goblin => WaitForEntrance(goblin));
        foreach (var goblin in row)
        {
            goblin.cInfo.hp = goblin.currentHp = Sturdy;
            goblin.SetFreeze(true);
        }
        return row;
    }

    public EnemyController Target(float away) => Targets(away)[0];

    /// <summary>Replaces all enemies by one that does nothing by itself.</summary>
    public EnemyController Duel(string template, float away)
    {
        Enemy.Clear();
        var enemy = WaitForEntrance(Spawn(template, away));
        enemy.CancelAttack();
        enemy.SetFreeze(true);
        enemy.FaceCheck(Player.Position.X);
        return enemy;
    }

    /// <summary>Starts one of the enemy's moves.</summary>
    public static void Begin<TMove>(EnemyController enemy) where TMove : EnemyMove
    {
        enemy.CancelAttack();
        var moves = enemy.Moves!;
        moves.Begin(enemy, moves.listAttacks.Concat(moves.listTriggeredMoves).OfType<TMove>().Single());
    }

    // Ground

    /// <summary>Adds ground, and returns the middle of its surface.</summary>
    public static Vector2 Ground(Vector2 top, Vector2 size, bool isOneWay = false)
    {
        var ground = new GameObject("Ground") { Layer = Layers.Platform, Position = top - new Vector2(0, size.Y / 2) };
        ground.Add(new BoxCollider { Size = size, IsOneWay = isOneWay });
        return top;
    }

    // Display

    public List<EnemyHealthBar> Bars => World.Find("HealthBars")!.AllBelow<EnemyHealthBar>(includeHidden: true);

    /// <summary>The bar nearest to an enemy.</summary>
    public EnemyHealthBar BarOf(EnemyController enemy) => Bars.MinBy(bar => Vector2.Distance(bar.Position, enemy.Position))!;

    /// <summary>An object of the battle display.</summary>
    public T Display<T>(string path) where T : class => World.Find("Stage/BattleHud/" + path)!.Get<T>()!;

    public override void Dispose()
    {
        Character.onSpawn -= Register;
        base.Dispose();
        Assert.Empty(TakeErrors());
    }
}
