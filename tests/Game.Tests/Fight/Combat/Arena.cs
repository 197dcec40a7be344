using Engine;
using Engine.Input;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.Combat.ScreenControls;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bars;
using Game.Fight.EnemyMoves.Goblins;
using Game.Fight.EnemyMoves.Shared;
using Game.Journey.Sandbox;

namespace Game.Tests.Fight.Combat;

/// <summary>
/// The developers' stage without a window: the real content, played by real keys and fingers as fast as the machine
/// allows. A goblin soldier stands 8 units to the right of the hunters.
/// </summary>
sealed class Arena : HeadlessGame
{
    /// <summary>The health of somebody who takes every blow.</summary>
    public const int Sturdy = 10_000_000;

    public PlayerController Player => PlayerController.Instance!;
    public OnScreenKeyHandler Controls => OnScreenKeyHandler.Instance!;
    public EnemyController Enemy => Enemies[0];
    public List<EnemyController> Enemies { get; } = [];

    public Arena()
    {
        Character.onSpawn += Greet;
        Open("Sandbox");
        WaitFor(() => Enemies.Count > 0);
        Run(0.1);
    }

    void Greet(Character character) { if (character is EnemyController enemy) Enemies.Add(enemy); }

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

    /// <summary>Brings an enemy in, that far from the hunters.</summary>
    public EnemyController Call(string template, float away, bool isBoss = false)
    {
        SandboxController.Call(template, Player.Position.X + away, isBoss);
        return Enemies[^1];
    }

    /// <summary>Waits until an enemy has stepped in and would fight.</summary>
    public EnemyController LetIn(EnemyController enemy)
    {
        Assert.True(RunUntil(() => !enemy.isFreezeUpdate, 6), $"{enemy} never steps in");
        return enemy;
    }

    /// <summary>Goblins that stand where they are and take every blow.</summary>
    public List<EnemyController> Targets(params float[] places)
    {
        List<EnemyController> row = [.. places.Select(away => Call("GoblinSoldier", away))];
        row.ForEach(goblin => LetIn(goblin));
        foreach (var goblin in row)
        {
            goblin.cInfo.hp = goblin.currentHp = Sturdy;
            goblin.SetFreeze(true);
        }
        return row;
    }

    public EnemyController Target(float away) => Targets(away)[0];

    /// <summary>One enemy that does nothing by itself, and nobody else.</summary>
    public EnemyController Duel(string template, float away)
    {
        Enemy.Clear();
        var enemy = LetIn(Call(template, away));
        enemy.CancelAttack();
        enemy.SetFreeze(true);
        enemy.FaceCheck(Player.Position.X);
        return enemy;
    }

    /// <summary>Lets an enemy begin one of its moves now.</summary>
    public static void Begin<TMove>(EnemyController enemy) where TMove : EnemyMove
    {
        enemy.CancelAttack();
        var moves = (NormalEnemiesAttackHolder)enemy.attackHolder!;
        moves.Begin(enemy, moves.listAttacks.Concat(moves.listTriggeredMoves).OfType<TMove>().Single());
    }

    // What is seen

    public List<EnemyHealthBar> Bars => World.Find("HealthBars")!.AllBelow<EnemyHealthBar>(includeHidden: true);

    /// <summary>An object of the battle display.</summary>
    public T Display<T>(string path) where T : class => World.Find("Stage/BattleHud/" + path)!.Get<T>()!;

    public override void Dispose()
    {
        Character.onSpawn -= Greet;
        base.Dispose();
        Assert.Empty(TakeErrors());
    }
}
