/*
 * Puts enemies through their whole life: spawning, entrance, moves, death and reuse. The large
 * theory takes an id from Cast, and for each of four entrances it calls SpawnEnemy, then Play for
 * the moves, then Kill, which has to leave the arena clean for the next round. The other tests
 * cover spawner timing, landing, turning, staggers and interrupted entrances. Enemies come from
 * EnemyAddressableSpawner, which hands out the same object again, so state left over from one life
 * would appear in the next.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Goblins;
using Game.Fight.Enemies.Moves;
using Game.Journey.Battlefield.Spawners;
using Game.Shell.Start;

namespace Game.Tests.Fight.Enemies;

/// <summary>Every enemy can use all its moves, die and be spawned again in its original state.</summary>
public sealed class CastTests
{
    /// <summary>Seconds; longer than any move with its cooldown.</summary>
    const double LongestMove = 15;

    const int Soldier = 1, MutantMage = 19;

    public static TheoryData<int> Cast
    {
        get
        {
            // The test runner reads this list before any test has created an Arena, so the content
            // has to be opened here before the templates can be read.
            GameContent.Open(ContentFolder.Path);
            return [.. EnemyAttackDataHolder.EnemyTemplates().Select(static one => one.Enemy.id)];
        }
    }

    [Theory]
    [MemberData(nameof(Cast))]
    public void Enemy_uses_all_its_moves_dies_and_is_reused(int id)
    {
        using var arena = new Arena();
        arena.Enemy.Clear();
        EnemyController? first = null;
        foreach (var (level, entrance) in new[] { (1, SpawnerType.Single), (25, SpawnerType.Vortex), (60, SpawnerType.Bush), (60, SpawnerType.Portal) })
        {
            var enemy = SpawnEnemy(arena, id, level, entrance);
            // The first round only remembers the enemy. The later rounds must get the very same
            // object back, otherwise the test would not cover reuse.
            Assert.Same(first ??= enemy, enemy);

            var moves = enemy.Moves!;
            // BomberSuicide is left out because Play requires the enemy to survive its move.
            foreach (var move in moves.listAttacks.Concat(moves.listTriggeredMoves).Where(static move => move is not BomberSuicide).ToList())
                foreach (var isRunning in new[] { false, true })
                    Play(arena, enemy, moves, move, isRunning);

            Kill(arena, enemy);
        }
    }

    [Fact]
    public void Enemy_fallen_out_of_the_level_is_brought_back()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Position = new Vector2(500, 0);

        Assert.True(arena.RunUntil(() => Math.Abs(arena.Enemy.Position.X - arena.Player.Position.X) < 10, 10));
    }

    /// <summary>
    /// The times follow from delay + 0.3 + n * coolDown. With a delay of 1 and a coolDown of 2,
    /// that gives 1.3, 3.3 and 5.3.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0.3)]
    [InlineData(2, 1, 1.3, 3.3, 5.3)]
    public void Spawner_keeps_its_delay_and_interval(float coolDown, float delay, params double[] times)
    {
        using var arena = new Arena();
        var spot = new GameObject("Spot").Add<EnemySingleSpawner>();
        var arrivals = new List<double>();
        spot.SetUp([new(1, 1, times.Length)], coolDown, SpawnerType.Single, delay);
        arena.Run(1);
        var began = Clock.SceneSeconds;
        void Record(Character character) => arrivals.Add(Clock.SceneSeconds - began);

        Character.onSpawn += Record;
        spot.Spawn();
        // The 3 seconds after the last expected arrival would reveal a surplus enemy.
        arena.Run(times[^1] + 3);
        Character.onSpawn -= Record;

        // The count is checked first because Zip stops at the shorter list and would hide missing
        // or surplus arrivals.
        Assert.Equal(times.Length, arrivals.Count);
        Assert.All(times.Zip(arrivals), static pair => Assert.Equal(pair.First, pair.Second, 0.2));
    }

    [Fact]
    public void Enemy_jumps_up_a_step_in_its_way()
    {
        using var arena = new Arena();
        var step = Arena.Ground((arena.Player.Position + arena.Enemy.Position) / 2 + new Vector2(0, 2.5f), new Vector2(3, 5));
        // The enemy starts to the right of the step, so it has climbed it once it is left of its
        // middle.
        Assert.True(arena.RunUntil(() => arena.Enemy.Position.X < step.X, 6));
    }

    [Fact]
    public void Wide_enemy_notices_that_it_has_landed_on_an_edge()
    {
        using var arena = new Arena();
        var ogre = arena.Duel("GoblinOgreWarrior", away: 48);   // where the ground is level
        var edge = ogre.Position + new Vector2(0, 3);
        // The platform is 6 wide and ends at the edge. The ogre is dropped 0.55 beyond that end,
        // so its middle has nothing below it and only its side can touch down.
        Arena.Ground(edge - new Vector2(3, 0), new Vector2(6, 0.4f));
        (ogre.Position, ogre.isAirborne) = (edge + new Vector2(0.55f, 0.5f), true);

        Assert.True(arena.RunUntil(() => !ogre.isAirborne, 2, ogre.CheckAirBorne));
        Assert.Equal(edge.Y, ogre.Position.Y, 0.5f);
    }

    [Fact]
    public void Enemy_thrown_against_a_wall_lands_only_on_the_ground()
    {
        using var arena = new Arena();
        var archer = arena.Duel("GoblinArcher", away: 48);   // where the ground is level
        var ground = archer.Position;
        Arena.Ground(ground + new Vector2(3, 15), new Vector2(2, 30));   // the wall
        (archer.Position, archer.isAirborne) = (ground + new Vector2(0, 6), true);

        Assert.True(arena.RunUntil(() => !archer.isAirborne, 3, () =>
        {
            // The wall takes away the sideways speed, so it is set again to keep the archer
            // pressed against the wall. The fall itself is left alone. Touching the wall must not
            // count as landing.
            archer.rb.Velocity = archer.rb.Velocity with { X = 15 };
            archer.CheckAirBorne();
        }));
        // Had the archer landed on the wall, he would have stopped well above the ground.
        Assert.Equal(ground.Y, archer.Position.Y, 0.3f);
    }

    [Fact]
    public void Enemy_that_waits_after_a_stagger_plays_its_idle_animation()
    {
        using var arena = new Arena();
        var goblin = arena.WaitForEntrance(arena.Enemy);
        goblin.Position = arena.Player.Position + new Vector2(1.5f, 0);
        arena.Player.isCC = true;   // lets the goblin wait
        goblin.Hurt(1, arena.Player, isTrueGetHit: true);
        Assert.True(arena.RunUntil(() => !goblin.isCC, 3), "the stagger never ends");

        arena.Run(0.3);
        // A looping animation is taken as the idle one. A track that plays once, or no track at
        // all, fails.
        Assert.True(goblin.animControl.CurrentTrack is { Loops: true }, $"it plays {goblin.animControl.CurrentTrack?.Name}");
    }

    [Fact]
    public void Enemy_below_a_hunter_in_the_air_does_not_run_back_and_forth()
    {
        using var arena = new Arena();
        var goblin = arena.WaitForEntrance(arena.Enemy);
        var (start, facing, turns) = (arena.Player.Position, goblin.GetFacing(), 0);
        // The block spans 3.5 to 6.5 to the right of the start, and the goblin is put between it
        // and the hunter.
        Arena.Ground(start + new Vector2(5, 2.5f), new Vector2(3, 5));
        goblin.Object.Position = start + new Vector2(1, 0);

        arena.Run(3, () =>
        {
            // The hunter is put back into the air step by step, or he would fall to the goblin.
            arena.Player.Object.Position = start + new Vector2(0, 4);
            // A turn is a change from the facing of the previous step. Three in 3 seconds are
            // accepted, which leaves room for the first turn towards the hunter.
            if (goblin.GetFacing() != facing) turns++;
            facing = goblin.GetFacing();
        });
        Assert.InRange(turns, 0, 3);
    }

    [Theory]
    [InlineData(SpawnerType.Portal, 20)]
    [InlineData(SpawnerType.Vortex, 31.8f)]
    public void Enemy_can_enter_on_a_slope(SpawnerType entrance, float slope)
    {
        using var arena = new Arena();
        // SpawnEnemy places the enemy 5 to the right of the player, so 5 is subtracted to make it
        // enter exactly at the slope: 26.8 + 5 = 31.8.
        arena.Player.Object.Position = new Vector2(slope - 5, 0);
        SpawnEnemy(arena, MutantMage, 1, entrance, facing: 1);
    }

    [Theory]
    [InlineData(SpawnerType.Single, 0)]
    [InlineData(SpawnerType.Vortex, 6)]
    public void Enemy_hit_during_its_entrance_fights_at_once_and_is_not_interrupted_later(SpawnerType entrance, float height)
    {
        using var arena = new Arena();
        arena.Enemy.Clear();
        var giant = arena.Spawn("GiantSoldier", 3);
        giant.Clear();
        // The giant has already been spawned, so it is cleared and enters again to be caught in
        // the middle of its entrance.
        giant.Enter(giant.Position + new Vector2(0, height), -1, 1, entrance);
        var weight = giant.rb.GravityScale;
        Assert.True(giant.isFreezeUpdate);
        giant.Hurt(1, arena.Player);
        Assert.False(giant.isFreezeUpdate);
        Arena.Begin<GoblinSoldierAttack>(giant);
        giant.CancelAttack();
        // A cancelled attack restores the gravity it found. A value left over from the entrance
        // would be kept and show up here.
        Assert.Equal(weight, giant.rb.GravityScale);

        // A remainder of the entrance could replace the animation later, so attacks are repeated
        // for 3 seconds and the track is checked during each.
        arena.Run(3, () =>
        {
            if (giant.attackHolder!.isAttacking) Assert.StartsWith("attack", giant.animControl.CurrentTrack!.Name);
            else Arena.Begin<GoblinSoldierAttack>(giant);
        });
    }

    /// <param name="seconds">From its death during the entrance to the end of the stage.</param>
    [Theory]
    [InlineData(0)]     // it stands half in the ground
    [InlineData(1.5)]   // it is half dissolved
    public void Enemy_killed_during_its_entrance_is_fully_visible_when_reused(double seconds)
    {
        using var arena = new Arena();
        var enemy = SpawnEnemy(arena, Soldier, 1, SpawnerType.Single);
        enemy.Clear();
        enemy.Enter(enemy.Position, -1, 1, SpawnerType.Single);
        enemy.Hurt(int.MaxValue / 2, arena.Player);
        arena.Run(seconds);
        // Clearing the stage takes the enemy back in the middle of its death, so the next spawn
        // has to undo whatever the entrance or the dissolving left behind.
        EnemyAddressableSpawner.Instance!.ClearAll();

        Assert.Same(enemy, SpawnEnemy(arena, Soldier, 1, SpawnerType.Bush));
        Assert.Equal(0, enemy.animControl.Dissolved);
    }

    static EnemyController SpawnEnemy(Arena arena, int id, int level, SpawnerType entrance, int facing = -1)
    {
        var taken = EnemyAddressableSpawner.Instance!.GetAsync(id);
        // The arena has to keep running while the enemy loads. Reading Result before completion
        // would block the thread that runs it.
        Assert.True(arena.RunUntil(() => taken.IsCompleted, 5));
        var enemy = taken.Result;
        enemy.Enter(new Vector2(arena.Player.Position.X + 5, arena.Player.Position.Y), facing, level, entrance);
        Assert.True(arena.RunUntil(() => !enemy.isFreezeUpdate, 6), $"the entrance {entrance} never ends");
        Assert.Equal(enemy.cInfo.hp, enemy.currentHp);
        // An entrance may distort the figure, so its height must be back to normal at the end.
        Assert.Equal(1, enemy.animControl.GetAnimTrans().Scale.Y);
        return enemy;
    }

    /// <summary>Lets the enemy use one move against hunters that cannot die.</summary>
    static void Play(Arena arena, EnemyController enemy, NormalEnemiesAttackHolder moves, AttackScriptableObject move, bool isRunning)
    {
        var what = $"{move.attackName} against {(isRunning ? "running" : "standing")} hunters";
        // The previous move or a stagger may still be going on, and the new move must not start on
        // top of it.
        Assert.True(arena.RunUntil(() => !moves.isActivating && !enemy.isCC, LongestMove), $"busy before {what}");

        enemy.CancelAttack();
        arena.Player.Object.Position = new Vector2(0, arena.Player.Position.Y);
        // The enemy stands at 80 percent of the range, but no closer than 1 and no farther than 9.
        // A range of 5 gives 4, and a range of 20 gives 9 instead of 16.
        enemy.Object.Position = new Vector2(Math.Clamp(move.range * 0.8f, 1, 9), enemy.Position.Y);
        enemy.FaceCheck(0);
        moves.Begin(enemy, move);
        var frame = 0;
        var isOver = arena.RunUntil(() => !move.isActivating, LongestMove, () =>
        {
            arena.Player.currentHp = arena.Player.GetMaxHealth();
            enemy.currentHp = enemy.cInfo.hp;
            if (!isRunning) return;
            // The direction changes after 40 frames: right during frames 0 to 39, left during 40
            // to 79, and so on.
            var side = frame++ / 40 % 2 == 0;
            arena.Set(Key.D, side);
            arena.Set(Key.A, !side);
        });
        // The keys are released before the assertions, so the hunters stand still when the next
        // move is prepared.
        arena.Set(Key.D, false);
        arena.Set(Key.A, false);
        Assert.True(isOver, $"{what} never ends");
        Assert.False(enemy.isDead);
        // The move must not leave the enemy sunk into the ground or carried off above the level.
        Assert.InRange(enemy.Position.Y, arena.Player.Position.Y - 1, arena.Player.Position.Y + 12);
    }

    static void Kill(Arena arena, EnemyController enemy)
    {
        // The blow is repeated until the body is gone, because one death may not be enough and
        // helpers can appear in the meantime.
        Assert.True(arena.RunUntil(() => !enemy.Object.Shown, 20, () =>
        {
            enemy.Hurt(int.MaxValue / 2, arena.Player);   // some get up once
            KillHelpers(arena);
        }), "the body stays");

        // Shots may outlive the enemy that fired them. They get 12 seconds to disappear, so they
        // cannot disturb the next round.
        Assert.True(arena.RunUntil(() => !Shots().Any(), 12), $"still there: {string.Join(", ", Shots().Select(static shot => shot.Object.Name))}");
        Assert.DoesNotContain(arena.Bars, static bar => bar.Object.Shown);
        arena.Player.currentHp = arena.Player.GetMaxHealth();
    }

    /// <summary>Some bosses stay until the enemies they called are dead.</summary>
    static void KillHelpers(Arena arena)
    {
        // The matches are copied first, because a deadly blow may change the enemies of the arena
        // during the loop.
        foreach (var helper in arena.Enemies.Where(static enemy => enemy is { isAdditionalMonster: true, isDead: false, Object.Shown: true }).ToList())
            helper.Hurt(int.MaxValue / 2, arena.Player);
    }

    /// <summary>
    /// Hidden shots are left out, so only those still shown keep Kill waiting.
    /// </summary>
    static IEnumerable<ThrowInf> Shots() => World.Find("Shots")!.AllBelow<ThrowInf>(includeHidden: false);
}
