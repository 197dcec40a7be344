/*
 * Simulates fights between spawned enemies and a hunter whose health is refilled each frame, and
 * judges the enemies by whom they hit, where they end up and how they move. A typical case builds
 * terrain around corner, spawns enemies, advances time through Run and then reads hits, which
 * Count fills from the static event Character.onHit. xUnit creates a new instance for each test
 * case, so the arena and the tally start fresh. Hits stages one chosen move at a chosen distance.
 */
using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Moves;

namespace Game.Tests.Fight.Enemies;

/// <summary>Single enemies are dangerous, and several take turns, so that players can see attacks coming.</summary>
public sealed class FairnessTests : IDisposable
{
    /// <summary>Level ground as far as any shot flies, with a wall behind the hunters.</summary>
    static readonly Vector2 corner = new(59, -3.4f);

    readonly Arena arena = new();
    readonly Dictionary<Character, int> hits = [];

    public FairnessTests()
    {
        arena.Enemy.Clear();
        arena.Player.Object.Position = corner;
        Character.onHit += Count;
    }

    public void Dispose()
    {
        // The event is static, so without this it would keep the instance alive and go on calling
        // Count during the fights of later tests.
        Character.onHit -= Count;
        arena.Dispose();
    }

    void Count(Character victim, Character? attacker, bool isFirst)
    {
        if (victim == arena.Player && attacker != null) hits[attacker] = hits.GetValueOrDefault(attacker) + 1;
    }

    /// <summary>
    /// Refills the hunter's health in each frame, so that damage does not add up over long runs.
    /// The refill comes before eachFrame, which many tests use to hold the hunter in one place.
    /// </summary>
    void Run(double seconds, Action? eachFrame = null) => arena.Run(seconds, () =>
    {
        arena.Player.currentHp = arena.Player.GetMaxHealth();
        eachFrame?.Invoke();
    });

    [Fact]
    public void Every_move_hits_a_motionless_hunter_at_any_distance_it_is_used_from()
    {
        arena.Player.canNotGetCC = true;
        // Misses are collected instead of asserted one by one, so that a single run names each
        // failing enemy, move and distance.
        var misses = new List<string>();
        foreach (var kind in SheetDataManager.Instance.enemyAttackHolder.listEnemyAttackDatas.Select(static one => one.enemyName))
        {
            var enemy = arena.Spawn(kind, -8);
            Run(4);
            var moves = enemy.Moves!;
            enemy.SetFreeze(true);
            arena.RunUntil(() => !moves.isActivating, 6);   // some moves cannot be cancelled
            // Each move is tried from where the reach of the one before it ends, which takes the
            // list to be in order of rising range. With ranges 2 and 6, the first move starts from
            // 0.5, 1.25 and 1.9, the second from 2.1, 4.05 and 5.9.
            var nearest = 0.5f;
            foreach (var move in moves.listAttacks)
            {
                foreach (var away in new[] { nearest, (nearest + move.range) / 2, move.range - 0.1f })
                    if (!Hits(enemy, move, away)) misses.Add($"{kind} with {move.attackName} from {away:0.0}");
                nearest = move.range + 0.1f;
                // The smaller of the two limits decides, less 0.1 to stay inside it: a reach of 9
                // under a maximum of 7 gives 6.9. Moves with a rateAttack of 100 or more skip this
                // check.
                var farthest = Math.Min(((EnemyMove)move).randomReach, moves.maxRangeAttack) - 0.1f;
                if (((EnemyMove)move).rateAttack < 100 && !Hits(enemy, move, farthest))
                    misses.Add($"{kind} with {move.attackName} as a surprise from {farthest:0.0}");
            }
            enemy.Hide();
            Run(0.5);
        }
        Assert.True(misses.Count == 0, string.Join("\n", misses));
    }

    /// <summary>
    /// Places the enemy to the left of the hunter, starts the move and waits up to 6 seconds, in 60
    /// steps of 0.1, for the first hit by this enemy. It clears the tally, so earlier counts are
    /// lost.
    /// </summary>
    bool Hits(EnemyController enemy, AttackScriptableObject move, float away)
    {
        var moves = enemy.Moves!;
        enemy.CancelAttack();
        // Keeps the enemy from acting by itself; the move started by Begin below runs all the
        // same.
        enemy.SetFreeze(true);
        enemy.rb.Velocity = Vector2.Zero;
        enemy.Object.Position = corner - new Vector2(away, 0);
        arena.Player.Object.Position = corner;
        Run(0.1);
        enemy.FaceCheck(corner.X);
        // Cleared only after the short settling time, so that a late hit of an earlier attack is
        // not credited to this move.
        hits.Clear();
        moves.Begin(enemy, move);
        for (var tenths = 0; tenths < 60 && !hits.ContainsKey(enemy); tenths++) Run(0.1);
        return hits.ContainsKey(enemy);
    }

    [Fact]
    public void Six_enemies_keep_apart_and_take_turns_to_attack()
    {
        arena.Player.Object.Position = corner - new Vector2(12, 0);
        var crowd = Enumerable.Range(0, 6).Select(i => arena.Spawn("GoblinSoldier", i % 2 == 0 ? 5 + i : -5 - i)).ToList();
        Run(6);
        var (frames, close, striking) = (0, 0, 0);
        Run(20, () =>
        {
            frames++;
            striking += crowd.Count(static one => one.IsMidAttack);
            // Compares each enemy with those after it in the list, so that a pair counts once; six
            // enemies make 15 pairs.
            foreach (var (i, one) in crowd.Index())
                close += crowd.Skip(i + 1).Count(other => Math.Abs(one.Position.X - other.Position.X) < 0.5f);
        });

        // These are averages per frame: a single pair that stood together for the whole 20 seconds
        // would give 1 and fail.
        Assert.InRange((double)close / frames, 0, 0.3);
        Assert.InRange((double)striking / frames, 1, 2.5);
        // At least four hits each, including those of the first six seconds, since the tally is
        // not cleared in between.
        Assert.All(crowd, one => Assert.True(hits.GetValueOrDefault(one) > 3, "an enemy never has a turn"));
    }

    /// <summary>Their neighbours push them out of reach again and again.</summary>
    [Fact]
    public void Enemies_in_a_crowd_do_not_twitch_between_standing_and_running()
    {
        const int ShortRun = 10;   // frames

        var crowd = Enumerable.Range(3, 6).Select(away => arena.Spawn("GoblinSoldier", -away)).ToArray();
        Run(8);
        var (ran, twitches) = (new int[crowd.Length], 0);   // frames that each one has been running
        Run(30, () =>
        {
            for (var i = 0; i < crowd.Length; i++)
            {
                var isRunning = crowd[i].animControl.CurrentTrack!.Name == "run";
                // A twitch is a run that ends after 1 to 9 frames: three running frames and then a
                // standing one add a twitch, while a run of 10 frames or more passes as real
                // movement.
                if (!isRunning && ran[i] is > 0 and < ShortRun) twitches++;
                ran[i] = isRunning ? ran[i] + 1 : 0;
            }
        });
        Assert.InRange(twitches, 0, 5);
    }

    [Fact]
    public void Archers_behind_another_one_at_an_edge_shoot_too()
    {
        Arena.Ground(corner + new Vector2(-15.5f, 3), new Vector2(9, 3));   // ends 11 units from the hunters, who are in range from 12
        arena.Player.canNotGetCC = true;
        // The bank reaches from 20 to 11 units away, so only its last unit is in range. The first
        // archer already stands there at 11.5, and the other two have to come closer behind it.
        var row = new[] { -11.5f, -13, -15 }.Select(away => arena.Spawn("GoblinArcher", away)).ToList();
        foreach (var archer in row) archer.Object.Position += new Vector2(0, 3.1f);
        Run(15);
        Assert.All(row, archer => Assert.True(hits.ContainsKey(archer), $"an archer only walks, at {archer.Position - corner}"));
    }

    [Fact]
    public void Giants_behind_another_one_on_a_hill_attack_too()
    {
        var hill = new GameObject("Hill") { Layer = Layers.Platform, Position = corner - new Vector2(4, 0) };
        // Points are relative to the hill: its slope rises from the hunter's feet to 3.4 at 5
        // units away, and a plateau follows up to 20 units. The giants start above the plateau.
        hill.Add(new PolygonCollider { Points = [new(4, -0.5f), new(-1, 3.4f), new(-16, 3.4f), new(-16, -0.5f)] });
        arena.Player.canNotGetCC = true;
        var row = new[] { -6f, -9, -12 }.Select(away => arena.Spawn("GiantWarrior", away)).ToList();
        foreach (var giant in row) giant.Object.Position += new Vector2(0, 3.5f);
        Run(15, () => arena.Player.Position = corner);
        Assert.All(row, giant => Assert.True(hits.ContainsKey(giant), $"a giant never hits, at {giant.Position - corner}"));
    }

    [Fact]
    public void Mage_whose_fire_ends_at_a_step_climbs_it()
    {
        Arena.Ground(corner + new Vector2(-3, 2.5f), new Vector2(6, 2.5f));
        arena.Player.canNotGetCC = true;
        var mage = arena.Spawn("GoblinMage", -7.9f);
        Run(15, () => arena.Player.Object.Position = corner + new Vector2(-5.5f, 2.6f));
        Assert.True(hits.ContainsKey(mage), $"the mage stays at {mage.Position - corner}");
    }

    [Fact]
    public void Ogre_leaps_through_a_platform_above_the_hunter()
    {
        Arena.Ground(corner + new Vector2(-3, 4), new Vector2(8, 0.3f), isOneWay: true);
        var ogre = arena.Spawn("GoblinOgreGuardian", -8);
        Run(3);
        // The platform ends 7 units to the left of the hunter, so a leap from 9 starts outside it,
        // and one that rises above it has to come down through it.
        Assert.True(Hits(ogre, ogre.Moves!.listAttacks[1], 9), $"the ogre lands at {ogre.Position - corner}");
    }

    [Fact]
    public void Ogre_interrupted_in_a_leap_lands_on_a_platform()
    {
        Arena.Ground(corner + new Vector2(-1, 2), new Vector2(12, 0.3f), isOneWay: true);
        var ogre = arena.Spawn("GoblinOgreGuardian", -9);
        Run(3);
        ogre.CancelAttack();
        ogre.SetFreeze(true);
        ogre.Moves!.Begin(ogre, ogre.Moves.listAttacks[1]);
        // The top of the platform is at 2, so at 3 the ogre is above it and can land on it once
        // the leap is cancelled.
        arena.RunUntil(() => ogre.Position.Y > corner.Y + 3, 6);
        ogre.CancelAttack();
        Run(1);
        Assert.Equal(2, ogre.Position.Y - corner.Y, 0.1f);
    }

    /// <summary>
    /// Coordinates are absolute here, not relative to corner: first the place where the hunter is
    /// held, then the start of the enemy.
    /// </summary>
    [Theory]
    [InlineData(8.5f, 0.4f, 14, -3.4f)]     // up to a platform
    [InlineData(8.5f, -3.4f, 8.5f, 0.4f)]   // down through it
    [InlineData(-6, 1.4f, 4, -3.4f)]        // up to a ledge
    [InlineData(-6, -3.4f, -6, 1.4f)]       // round its edge
    public void Melee_enemy_follows_the_hunter_to_other_platforms(float x, float y, float fromX, float fromY)
    {
        arena.Player.canNotGetCC = true;
        var goblin = arena.Spawn("GoblinSoldier", 0);
        goblin.Object.Position = new Vector2(fromX, fromY);
        Run(10, () => arena.Player.Object.Position = new Vector2(x, y));
        Assert.True(hits.ContainsKey(goblin), $"the enemy stands at {goblin.Position}");
    }

    [Fact]
    public void Broad_giant_climbs_a_step()
    {
        Arena.Ground(corner + new Vector2(-3, 3.5f), new Vector2(6, 7));
        var giant = arena.Spawn("GiantGuardiant", -7.2f);
        Run(15, () => arena.Player.Object.Position = corner + new Vector2(-5.2f, 3.6f));
        Assert.True(hits.ContainsKey(giant), $"the enemy stands at {giant.Position}");
    }

    [Theory]
    [InlineData("GoblinSoldier", 14)]
    [InlineData("GiantSoldier", 14)]
    [InlineData("GoblinSoldier", 38)]   // too far for the pathfinder at first
    public void Enemy_gets_out_of_a_pit_to_a_hunter_above(string kind, float away)
    {
        Arena.Ground(corner + new Vector2(-25, 3.5f), new Vector2(30, 3.5f));
        Arena.Ground(corner + new Vector2(-2, 3.5f), new Vector2(6, 3.5f));   // the pit between them is five units wide
        arena.Player.canNotGetCC = true;
        // This is the middle of the pit, whose walls are 3.5 high. The hunter is held on the left
        // block, 30.5 units from here in the farthest case.
        var enemy = arena.Spawn(kind, -7.5f);
        Run(15, () => arena.Player.Object.Position = corner + new Vector2(-away, 3.6f));
        Assert.True(hits.ContainsKey(enemy), $"the enemy stands at {enemy.Position}");
    }

    [Fact]
    public void Ogre_below_an_overhang_steps_back_before_it_jumps_up()
    {
        // The underside of this slab is at 4.8 - 1.6 = 3.2, and its edge is 6 units from corner.
        // The ogre starts 0.3 outside that edge, so a body wider than 0.6 strikes the slab when it
        // leaps straight up.
        Arena.Ground(corner + new Vector2(-3, 4.8f), new Vector2(6, 1.6f));
        arena.Player.canNotGetCC = true;
        var ogre = arena.Spawn("GoblinOgreWarrior", -6.3f);
        Run(10, () => arena.Player.Object.Position = corner + new Vector2(-2, 4.9f));
        Assert.True(hits.ContainsKey(ogre), $"the enemy stands at {ogre.Position}");
    }

    [Fact]
    public void Ogre_on_a_bank_jumps_onto_a_leaf_beside_it()
    {
        // The leaf begins where the bank ends and lies one unit higher. From its other end, the
        // hunter's post is 1.5 across and 3.5 up.
        Arena.Ground(corner + new Vector2(-11.5f, 3), new Vector2(6, 3));   // the bank
        Arena.Ground(corner + new Vector2(-6, 4), new Vector2(5, 0.3f), isOneWay: true);   // the leaf
        Arena.Ground(corner + new Vector2(-1, 7.5f), new Vector2(2, 7.5f));   // where the hunters stand
        arena.Player.canNotGetCC = true;
        var ogre = arena.Spawn("GoblinOgreWarrior", -12);
        ogre.Object.Position += new Vector2(0, 3.1f);
        Run(15, () => arena.Player.Object.Position = corner + new Vector2(-1, 7.6f));
        Assert.True(hits.ContainsKey(ogre), $"the enemy stands at {ogre.Position}");
    }

    [Fact]
    public void Enemy_that_lands_beside_a_hunter_stays_on_a_sloping_platform()
    {
        var middle = corner + new Vector2(-5, 4);
        var slope = new GameObject("Slope") { Layer = Layers.Platform, Position = middle };
        slope.Add(new PolygonCollider { Points = [new(-4, -1.2f), new(4, 1.2f), new(4, 0.9f), new(-4, -1.5f)], IsOneWay = true });
        var giant = arena.Spawn("GiantSoldier", -5);
        // Both are held at one point first; then the giant is let go while the hunter stays, so
        // that any push between them moves the giant.
        Run(4, () => arena.Player.Position = giant.Object.Position = middle + new Vector2(0, 0.5f));
        Run(0.5, () => arena.Player.Position = middle + new Vector2(0, 0.1f));
        // The slope lies within 1.5 of its middle, whereas the ground is 4 below it.
        Assert.InRange(giant.Position.Y, middle.Y - 1.5f, middle.Y + 1.5f);
    }

    [Fact]
    public void Archer_moves_when_a_beam_stops_its_arrows()
    {
        Arena.Ground(corner + new Vector2(-5.5f, 2.3f), new Vector2(1, 0.5f));
        arena.Player.canNotGetCC = true;
        var archer = arena.Spawn("GoblinArcher", -11);
        Run(15);
        Assert.True(hits.ContainsKey(archer), $"the enemy stands at {archer.Position}");
    }

    [Fact]
    public void Enemy_outside_the_walls_of_a_fight_is_brought_back()
    {
        var goblin = arena.Spawn("GoblinSoldier", -8);
        Run(4);
        Crowd.FenceIn(corner.X - 20, corner.X + 1);
        goblin.Object.Position = corner - new Vector2(24, 0);
        Run(0.5);
        // Opened before the assertion, which would throw on failure and leave the fence in place.
        Crowd.OpenFence();
        Assert.InRange(goblin.Position.X, corner.X - 20, corner.X + 1);
    }
}
