/*
 * Exercises four ways of getting copies: PoolHandler by index, GameObjectSpawner by address, and
 * two classes named EnemySpawner, one that spawns on a timer and one that fills a pool in advance.
 * A bare World is enough for the first; the others need an Arena, whose Run lets loading and
 * delays go on. Identity checks tell a reused copy from a new one.
 */
using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Enemies;
using Game.Journey.Battlefield.Spawners;
using Game.Shell.Pools;
using Game.Tests.Fight;

namespace Game.Tests.Shell;

/// <summary>All pools of the game. They create copies and hand them out again.</summary>
public sealed class PoolTests
{
    [Fact]
    public void Hidden_copy_is_reused_and_a_destroyed_one_is_not()
    {
        using var world = new World();
        var pool = new GameObject("Pool").Add<PoolHandler>();
        _ = new GameObject("Sword", pool.Object);
        _ = new GameObject("Bow", pool.Object);

        var (bow, sword) = (pool.Get(1), pool.Get(0));
        // The number at the end counts copies across the whole pool, not per template: the bow was
        // asked for first and gets 0, the sword gets 1.
        Assert.Equal(["Bow(Clone)0", "Sword(Clone)1"], new[] { bow, sword }.Select(static one => one.Object.Name));
        bow.Object.Hide();
        sword.Object.Hide();
        Assert.Same(sword, pool.Get(1));

        bow.Object.Destroy();
        world.Frame();
        Assert.NotSame(bow, pool.Get(1));

        pool.Clear();
        // Clear does not discard the copies: the sword made at the start is handed out again.
        Assert.Same(sword, pool.Get(0));
    }

    [Fact]
    public void Pool_by_address_gives_separate_copies_and_null_for_an_unknown_address()
    {
        using var arena = new Arena();
        var pool = new GameObject("Store").Add<GameObjectSpawner>();
        List<GameObject?> taken = [];
        // The three requests start without waiting for each other, so taken is filled in the order
        // of their answers. The unknown address is asked for last but answers first, which puts
        // its null at index 0.
        foreach (var address in (string[])["Kunai", "Kunai", "Nowhere"]) Take(address).Forget();
        arena.Run(0.1);
        Assert.Null(taken[0]);
        Assert.NotSame(taken[1], taken[2]);
        Assert.Single(arena.TakeErrors());

        pool.ClearAll();
        Take("Kunai").Forget();
        // No time passes between the request and this check, so a copy that is already in stock
        // must arrive at once.
        Assert.Same(taken[1], taken[3]);

        async Task Take(string address)
        {
            taken.Add(await pool.GetAsync(address));
            taken[^1]?.Show();
        }
    }

    [Fact]
    public void Spawner_spawns_its_enemies_one_after_the_other()
    {
        using var arena = new Arena();
        var before = arena.Enemies.Count;
        var spawner = new GameObject("Spawner") { Position = arena.Player.Position }
            .Add(new EnemySpawner { enemyTemp = "GoblinArcher", num = 2, delayTime = 1 });

        arena.Run(0.5);
        // The field num counts down the enemies still to come: 2 becomes 1 after the first, and 0
        // once the delay of one second has passed.
        Assert.Equal((before + 1, 1), (arena.Enemies.Count, spawner.num));
        arena.Run(2);
        Assert.Equal((before + 2, 0), (arena.Enemies.Count, spawner.num));
        Assert.All(arena.Enemies, static enemy => Assert.True(enemy.currentHp > 0));
    }

    [Fact]
    public void Pool_creates_its_enemies_in_advance_and_hands_them_out_on_request()
    {
        using var arena = new Arena();
        // The two arrays belong together by index: two archers and one mage make three children,
        // with the mage last at index 2.
        var pool = new GameObject("Store").Add(new Game.Journey.Dungeon.EnemySpawner { prefabRefs = ["GoblinArcher", "GoblinMage"], defaultCounts = [2, 1] });
        Assert.True(arena.RunUntil(() => pool.isDone, 1));
        Assert.Equal(3, pool.Object.Children.Count);

        EnemyController? mage = null;
        pool.Get(1, one => mage = one);
        arena.Run(0.1);
        Assert.Same(pool.Object.Children[2], mage!.Object);
    }
}
