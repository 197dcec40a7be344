/*
 * Checks attacks, projectiles and movement of single enemies, each test in an arena that it
 * creates and disposes itself; the two tests of throwing speed need no arena. Arena.Duel provides
 * an enemy at a given distance from the hunter. A test then starts a certain attack with
 * Arena.Begin, launches a projectile from PoolingManager, or calls SetFreeze(false) to let the
 * enemy act by itself. Run and RunUntil advance time, and their callback often holds the hunter in
 * place frame by frame. Arena.Ground takes the middle of the top surface, then the full width and
 * height.
 */
using System.Numerics;
using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bosses;
using Game.Fight.Enemies.Goblins;
using Game.Fight.Enemies.Ogres;
using Game.Fight.Enemies.Projectiles;
using Game.Journey.Battlefield.Maps;

namespace Game.Tests.Fight.Enemies;

/// <summary>Rules for the attacks of single goblins.</summary>
public sealed class GoblinTests
{
    /// <summary>A platform above the ground, and a place under it.</summary>
    static readonly Vector2 platform = new(8.5f, 0.4f), below = new(8.6f, -3.4f);

    [Theory]
    [InlineData(10, 0, 45, 1)]
    [InlineData(6, 2, 60, 5)]
    [InlineData(12, -3, 25, 2)]
    public void Thrown_object_lands_at_its_target(float x, float y, float angle, float gravityScale)
    {
        var speed = Math3d.GetSpeedWithAngleNew(Vector2.Zero, new Vector2(x, y), angle, gravityScale);

        // Replays the throw with the usual formula for a falling body. For a target 10 units away
        // at the same height and 45 degrees, the speed is about 9.9, so the object flies 1.43
        // seconds at 7 units per second and is back at height 0.
        var velocity = speed * Math3d.Direction(float.DegreesToRadians(angle), facing: 1);
        var time = x / velocity.X;
        Assert.Equal(y, velocity.Y * time - 9.81f * gravityScale * time * time / 2, 3);
    }

    /// <summary>
    /// No speed solves these two: straight above, there is no horizontal distance to cover, and at
    /// 45 degrees even a straight line is only 3 high after 3 units, far below 50. The range also
    /// rules out infinity and NaN.
    /// </summary>
    [Theory]
    [InlineData(0, 5)]     // straight above
    [InlineData(3, 50)]    // above the line of fire
    public void Throw_at_an_unreachable_target_has_a_limited_speed(float x, float y) =>
        Assert.InRange(Math3d.GetSpeedWithAngleNew(Vector2.Zero, new Vector2(x, y), 45, 1), 0, 100);

    [Fact]
    public void Mage_beside_a_hunter_attacks_despite_a_low_platform()
    {
        using var arena = new Arena();
        arena.Enemy.Clear();
        arena.Player.Position = arena.Player.Position with { X = 5 };
        new GameObject("Platform") { Position = arena.Player.Position + new Vector2(2, 1.7f) }.Add(new StagePlatform());
        var mage = arena.WaitForEntrance(arena.Spawn("MutantMage", 2.5f));
        Assert.True(arena.RunUntil(() => mage.attackHolder!.isActivating, 3), $"the mage only walks, {mage.GetDistance()} away");
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0.5f, false)]
    public void Hidden_giant_comes_back_beside_a_wall_but_not_inside_it(float fromWall, bool isMoved)
    {
        using var arena = new Arena();
        var giant = arena.Duel("GiantAssassin", 4);
        var start = giant.Position.X;
        Arena.Ground(giant.Position + new Vector2(6, 4), new Vector2(2, 4));   // the wall
        // The near face of the wall is 5 units from the start. One unit before it the giant has
        // room and must stand exactly there; half a unit before it the move is refused and its
        // position must not change at all.
        giant.MoveWhileHidden(start + 5 - fromWall);
        Assert.Equal(isMoved ? start + 5 - fromWall : start, giant.Position.X);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Fire_orb_flies_to_where_the_hunter_stood(bool hasPassed)
    {
        using var arena = new Arena();
        var mage = arena.Duel("GoblinMage", away: 8);
        Arena.Begin<GoblinMageAttack1>(mage);

        arena.Run(0.7);
        // The hunter is moved to the other side of the mage after the attack has begun, so the orb
        // can miss only if it keeps to the old target.
        if (hasPassed) arena.Player.Position = mage.Position + new Vector2(5, 0);
        arena.RunUntil(() => arena.Player.currentHp < arena.Player.GetMaxHealth(), 1.2);

        // The wait above may simply run out, so health decides: it must be full if the hunter has
        // passed, and reduced if not.
        Assert.Equal(hasPassed, arena.Player.currentHp == arena.Player.GetMaxHealth());
    }

    [Theory]
    [InlineData(1.5f, true)]
    [InlineData(12, false)]
    public void Dying_bomber_hurts_a_hunter_nearby_and_dies_once(float away, bool isHurt)
    {
        using var arena = new Arena();
        var bomber = arena.Duel("GoblinBomber", away);
        var deaths = 0;
        void Count(Character fallen, Character? killer, int skill) { if (fallen == bomber) deaths++; }
        Character.onDie += Count;

        // Far more damage than any health here, yet half of the maximum, so that even doubling it
        // does not overflow an int.
        bomber.Hurt(int.MaxValue / 2, arena.Player);
        Assert.True(arena.RunUntil(() => !bomber.Object.Shown, 5));
        // Leaves time for a second death to be reported, which the count below would show.
        arena.Run(3);
        Character.onDie -= Count;

        Assert.Equal(isHurt, arena.Player.currentHp < arena.Player.GetMaxHealth());
        Assert.Equal(1, deaths);
    }

    [Fact]
    public void Arrow_of_a_dead_archer_hits_only_the_ground()
    {
        using var arena = new Arena();
        var archer = arena.Duel("GoblinArcher", 6);
        var health = arena.Player.currentHp;
        var arrow = PoolingManager.Instance!.GetGoblinArrow();
        arrow.SetUp(archer, archer.Object, archer.Object, hit: null, isBig: false);

        // The arrow is already in flight when its archer dies, so the death must neither leave it
        // active for good nor let it hurt the hunter.
        archer.Dead();
        arena.Run(3);

        Assert.Equal((true, health), (arrow.isDeactive, arena.Player.currentHp));
    }

    /// <summary>All archers share their arrows, but not the speed of these.</summary>
    [Fact]
    public void Arrow_meets_the_chest_whatever_the_speed_of_its_last_flight()
    {
        using var arena = new Arena();
        var archer = arena.Duel("GoblinArcher", 11);
        // The speeds alternate so that the second and third flights each follow one at a different
        // speed; a value left over in a reused arrow would then spoil the aim.
        foreach (var speed in new[] { 22, 14, 22 })
        {
            var arrow = PoolingManager.Instance!.GetGoblinArrow();
            arrow.SetUp(archer, archer.Object, archer.Object, new ComboHit(0, [], speed), isBig: false);
            var end = arrow.Position;
            // The callback keeps the last position seen in flight, which is compared with a height
            // of 1.4 above the hunter's feet, give or take 0.5.
            Assert.True(arena.RunUntil(() => arrow.isDeactive, 3, () => end = arrow.Position));
            Assert.Equal(1.4f, end.Y - arena.Player.Position.Y, 0.5f);
        }
    }

    [Fact]
    public void Fireball_of_a_dead_mage_does_no_damage()
    {
        using var arena = new Arena();
        var mage = arena.Duel("GoblinMage", 6);
        var health = arena.Player.currentHp;
        var ball = PoolingManager.Instance!.GetMageOrbSkill();
        ball.SetUp(mage, new ComboHit(100, [], 9), arena.Player.GetMidPos(), mage.middlePointTrans!);

        mage.Dead();
        arena.Run(3);

        Assert.Equal((true, health), (ball.isDeactive, arena.Player.currentHp));
    }

    [Fact]
    public void Small_bomb_of_a_dead_bomber_shows_no_ring_and_does_no_damage()
    {
        using var arena = new Arena();
        var bomber = arena.Duel("GiantBomber", 8);
        var health = arena.Player.currentHp;
        var bomb = PoolingManager.Instance!.GetBomberBouncingBomb();
        bomb.SetUp(arena.Player.Object, 0.5f, new ComboHit(100, [], 0), bomber, angle: 20);

        var rings = 0;
        bomber.Dead();
        arena.Run(5, () =>
        {
            // Carries the hunter along with the bomb while it is active, so that full health at
            // the end cannot be due to distance from the blast.
            if (!bomb.isDeactive) arena.Player.Position = bomb.Object.Position;
            // Adds up over all frames, so a ring that is visible for a single frame is enough to
            // fail.
            rings += Arena.All<Effecter>().Count(static one => one.Object.Name == "mark-ground");
        });

        Assert.Equal((true, health, 0), (bomb.isDeactive, arena.Player.currentHp, rings));
    }

    [Fact]
    public void Ring_of_a_small_bomb_is_where_it_explodes()
    {
        using var arena = new Arena();
        var bomber = arena.Duel("GiantBomber", 8);
        var bomb = PoolingManager.Instance!.GetBomberBouncingBomb();
        bomb.SetUp(bomber.Object, -2, new ComboHit(100, [], 0), bomber, angle: 20);

        var (ring, end) = (Vector2.Zero, Vector2.Zero);
        Assert.True(arena.RunUntil(() => bomb.isDeactive, 9, () =>
        {
            end = bomb.Position;
            // Keeps the last ring seen, because it may be gone in the frame in which the bomb
            // ends. Without any ring the position stays at zero.
            if (Arena.All<Effecter>().Find(static one => one.Object.Name == "mark-ground") is { } shown) ring = shown.Position;
        }));
        Assert.Equal(end.X, ring.X, 0.1f);
    }

    [Fact]
    public void Dying_bomber_below_a_hunter_does_not_keep_turning()
    {
        using var arena = new Arena();
        var bomber = arena.Duel("GoblinBomber", 4);
        // The bomber stands just 0.1 to the right of the hunter held above it, so a tiny step to
        // the left already puts the hunter on its other side.
        bomber.Position = below;
        bomber.Hurt(int.MaxValue / 2, arena.Player);

        var (turns, facing) = (0, bomber.GetFacing());
        arena.Run(3, () =>
        {
            arena.Player.Position = platform;
            if (bomber.GetFacing() != facing) turns++;
            facing = bomber.GetFacing();
        });
        Assert.InRange(turns, 0, 2);
    }

    [Fact]
    public void Bomb_reaches_a_hunter_on_higher_ground()
    {
        using var arena = new Arena();
        var bomber = arena.Duel("GoblinBomber", 5);
        var top = arena.Player.Position + new Vector2(0, 3);
        Arena.Ground(top, new Vector2(2, 0.2f));
        Arena.Begin<GoblinBomberComboNormal>(bomber);
        // The hunter is put back on the high ground in each frame, so a hit has to reach that
        // height.
        Assert.True(arena.RunUntil(() => arena.Player.currentHp < arena.Player.GetMaxHealth(), 4, () => arena.Player.Position = top));
    }

    [Fact]
    public void Bomb_ignores_the_height_of_a_jumping_hunter()
    {
        using var arena = new Arena();
        var bomber = arena.Duel("GoblinBomber", 5);
        // Launches a bomb and returns how steeply it starts. Normalizing removes the speed, so (3,
        // 4) and (6, 8) both give 0.8. The velocity is read right after SetUp, so no frame has to
        // pass between the two launches.
        float Rise()
        {
            var bomb = PoolingManager.Instance!.GetBomberNormalBomb();
            bomb.SetUp(bomber, bomber.Object, hit: null, angle: 20);
            return Vector2.Normalize(bomb.rb.Velocity).Y;
        }
        var usual = Rise();
        arena.Player.Position += new Vector2(0, 4);
        Assert.Equal(usual, Rise(), 0.01f);
    }

    [Fact]
    public void Ring_marks_the_ground_where_meteors_land()
    {
        using var arena = new Arena();
        var mage = arena.Duel("GiantMage", 6);
        var ground = arena.Player.Position;
        var platform = Arena.Ground(ground + new Vector2(0, 4), new Vector2(4, 0.3f), isOneWay: true);
        // Gives the ring a moment to follow the ground, then reads its height. Single also fails
        // if there is no ring or more than one.
        float RingHeight()
        {
            arena.Run(0.1);
            return Arena.All<Effecter>().Single(static one => one.Object.Name == "mark-ground").Position.Y;
        }
        PoolingManager.Instance!.GetMeteorRainArea().Active(mage, hit: null, platform.X, totalTime: 1, timeDelayFirstTime: 0.3f);
        Assert.Equal(platform.Y, RingHeight(), 0.1f);

        // The platform reaches 2 units to each side, so a shift of 9 takes it clear of the
        // meteors, and the ring has to drop to the ground below.
        World.Find("Ground")!.Position += new Vector2(9, 0);   // the platform glides away
        Assert.Equal(ground.Y, RingHeight(), 0.1f);
    }

    [Fact]
    public void Meteors_and_their_ring_end_with_the_mage()
    {
        using var arena = new Arena();
        var mage = arena.Duel("GiantMage", 6);
        var health = arena.Player.currentHp;
        PoolingManager.Instance!.GetMeteorRainArea().Active(mage, new ComboHit(100, [], 0), arena.Player.Position.X, totalTime: 3, timeDelayFirstTime: 0.3f);
        arena.Run(0.8);
        // Without meteors in the air at this point, the checks after the mage's death would prove
        // nothing.
        Assert.NotEmpty(Arena.All<MageOrbSkill>());   // the first ones are in the air

        mage.Dead();
        arena.Run(0.1);
        Assert.DoesNotContain(Arena.All<Effecter>(), static one => one.Object.Name == "mark-ground");
        // Longer than the rest of the 3 seconds of rain, so neither falling meteors nor new ones
        // may hurt the hunter.
        arena.Run(4);
        Assert.Equal(health, arena.Player.currentHp);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void Samurai_sends_shock_waves_to_both_sides_in_his_second_act(bool isInSecondAct, int waves)
    {
        using var arena = new Arena();
        var samurai = (EnemyGoblinSamurai)arena.Duel("GoblinSamurai", away: 6);
        samurai.isInSecondAct = isInSecondAct;
        Arena.Begin<GoblinSamuraiAttack2>(samurai);

        // Stops in the frame in which the first wave appears, so in the second act both waves must
        // exist by then.
        Assert.True(arena.RunUntil(() => Waves() > 0, 2));
        Assert.Equal(waves, Waves());
    }

    [Fact]
    public void Ogre_charge_started_in_slow_motion_continues_at_full_speed()
    {
        using var arena = new Arena();
        var ogre = arena.Duel("GoblinOgreGuardian", away: 12);
        Arena.Begin<GoblinOgreGuardAttack1>(ogre);
        // The charge begins in slow motion and the clock returns to normal once the ogre moves
        // toward the hunter, on its left. A speed fixed during the slow frames would then differ
        // from the expected 10.
        Clock.Scale = 0.12f;
        Assert.True(arena.RunUntil(() => ogre.rb.Velocity.X < 0, 10));
        Clock.Scale = 1;
        arena.Run(0.2);
        Assert.Equal(-10, ogre.rb.Velocity.X, 0.5f);
    }

    [Fact]
    public void Ogre_stuck_between_two_walls_ends_its_leap()
    {
        using var arena = new Arena();
        var ogre = arena.Duel("GoblinOgreGuardian", away: 8);
        // The walls are 2 wide with their middles 1.75 to each side, which leaves a gap of 1.5
        // around the ogre, 2 deep.
        foreach (var side in new[] { -1.75f, 1.75f }) Arena.Ground(ogre.Position + new Vector2(side, 2), new Vector2(2, 2));
        Arena.Begin<GoblinOgreGuardAttack2>(ogre);

        Assert.True(arena.RunUntil(() => ogre.isAirborne, 3));
        Assert.True(arena.RunUntil(() => !ogre.isAirborne, 1.5), $"still leaping at {ogre.Position}");
    }

    [Theory]
    [InlineData("GiantBomber")]
    [InlineData("MutantGuardian")]
    public void Enemy_beside_the_hunter_goes_on_although_its_attacks_miss(string template)
    {
        using var arena = new Arena();
        var enemy = arena.Duel(template, away: 2);
        enemy.SetFreeze(false);
        // The hunter cannot be hurt, so the enemy has to start four attacks in a row without the
        // success of any.
        arena.Player.isVulnerable = false;
        for (var attack = 1; attack <= 4; attack++)
        {
            var last = enemy.lastAttackTime;
            Assert.True(arena.RunUntil(() => enemy.lastAttackTime > last, 8), $"no attack {attack}, {enemy.Position - arena.Player.Position} from the hunter");
        }
    }

    [Fact]
    public void Ogre_thrown_onto_a_narrow_post_gets_up()
    {
        using var arena = new Arena();
        var ogre = arena.Duel("GoblinOgreGuardian", away: 8);
        // The post is 0.9 wide, and the ogre starts one unit above its top.
        ogre.Position = Arena.Ground(ogre.Position + new Vector2(0, 2), new Vector2(0.9f, 2)) + Vector2.UnitY;
        ogre.isAirborne = true;
        ogre.SetFreeze(false);
        // A force of 0 knocks the ogre down without throwing it sideways, so it comes down on the
        // post.
        ogre.GetEffectHandler().ApplyKnockback(arena.Player, force: 0);
        Assert.True(arena.RunUntil(() => !ogre.isCC, 5), "still down");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(6)]
    public void Ogre_thrown_into_a_notch_gets_up(float steepness)
    {
        using var arena = new Arena();
        var ogre = arena.Duel("GoblinOgreGuardian", away: 8);
        var bottom = ogre.Position;
        foreach (var side in new[] { -1, 1 })
        {
            // Half of a V-shaped notch, 6 deep, with the ogre dropped from one unit above its rim.
            // At steepness 1 the side rises at 45 degrees and the rim is 6 from the middle; at 6
            // the rim is only 1 away, so the notch is 2 wide at the top.
            Vector2[] corners = [new(0, 0), new(side * 6 / steepness, 6), new(side * 12, 6), new(side * 12, 0)];
            // Mirroring the corners reverses their direction, so those of the right half are
            // turned round; both outlines then run counterclockwise.
            new GameObject("Ground") { Position = bottom }.Add(new StageGround { outline = [.. side < 0 ? corners : corners.Reverse()] });
        }
        (ogre.Position, ogre.isAirborne) = (bottom + new Vector2(0, 7), true);
        ogre.SetFreeze(false);
        ogre.GetEffectHandler().ApplyKnockback(arena.Player, force: 0);
        Assert.True(arena.RunUntil(() => !ogre.isCC, 5), $"still down at {ogre.Position - bottom}");
    }

    [Fact]
    public void Enemy_on_a_peak_leaps_to_higher_ground()
    {
        using var arena = new Arena();
        var goblin = arena.Duel("GoblinSoldier", away: 8);
        // A post 0.2 wide and 1 high is the peak. The higher ground begins 2 units away toward the
        // hunter, with its top 3 above the peak.
        goblin.Position = Arena.Ground(goblin.Position + Vector2.UnitY, new Vector2(0.2f, 1));
        var high = Arena.Ground(arena.Player.Position + new Vector2(2, 4), new Vector2(8, 0.5f));
        goblin.SetFreeze(false);
        Assert.True(arena.RunUntil(() => goblin.Position.Y > high.Y, 6, () => arena.Player.Position = high), $"still at {goblin.Position}");
    }

    [Theory]
    [InlineData("GoblinOgreWarrior", 0.9f, 0.4f, false)]   // so wide that it rests on the end of the ground
    [InlineData("GoblinSoldier", 0.6f, 0.2f, true)]   // above a platform, but still held by the ground beside it
    public void Enemy_held_by_the_end_of_solid_ground_gets_down(string template, float x, float beyond, bool hasPlatform)
    {
        using var arena = new Arena();
        var enemy = arena.Duel(template, away: 8);
        // x shifts the whole layout, so it changes where the ground ends in the world but no
        // distance within the scene.
        var end = new Vector2(38 + x, 30);
        Arena.Ground(end - new Vector2(7, 0), new Vector2(14, 1));
        Arena.Ground(end - new Vector2(0, 4), new Vector2(40, 1));
        if (hasPlatform) Arena.Ground(end + new Vector2(7, 0), new Vector2(14, 0.2f), isOneWay: true);
        enemy.Position = end + new Vector2(beyond, 0.1f);
        enemy.SetFreeze(false);
        // The hunter waits on the floor 4 below, past the end if there is a platform there,
        // otherwise back under the solid ground. Falling more than 2 counts as getting down.
        var hunter = end + new Vector2(hasPlatform ? 2 : -3, -4);
        Assert.True(arena.RunUntil(() => enemy.Position.Y < end.Y - 2, 4, () => arena.Player.Position = hunter), $"still at {enemy.Position - end}");
    }

    [Fact]
    public void Giant_hanging_on_a_post_crosses_it_to_reach_the_hunter()
    {
        using var arena = new Arena();
        var giant = arena.Duel("GiantWarrior", away: 8);
        var post = Arena.Ground(new Vector2(38, 30), new Vector2(1.4f, 4));
        Arena.Ground(post - new Vector2(0, 4), new Vector2(40, 1));
        // The post reaches 0.7 to each side, so the giant's middle is 0.7 beyond its right edge.
        // The hunter is on the floor to the left, which means that the giant must first cross the
        // post.
        giant.Position = post + new Vector2(1.4f, 0.1f);
        giant.SetFreeze(false);
        var hunter = post - new Vector2(8, 4);
        Assert.True(arena.RunUntil(() => giant.Position.X < post.X - 2, 4, () => arena.Player.Position = hunter), $"still at {giant.Position - post}");
    }

    [Fact]
    public void Giant_whose_leap_has_failed_below_an_overhang_leaps_on_toward_the_hunter()
    {
        using var arena = new Arena();
        var giant = arena.Duel("GiantWarrior", away: 8);
        Arena.Ground(new Vector2(38, 30), new Vector2(40, 1));
        // The overhang spans 36.3 to 39.9 with its underside at 36.5. The giant starts to its left
        // and the hunter is held to its right, 4.2 above the floor, so the way up leads below the
        // overhang.
        Arena.Ground(new Vector2(38.1f, 38.2f), new Vector2(3.6f, 1.7f));
        var hunter = Arena.Ground(new Vector2(41, 34.2f), new Vector2(2, 0.3f), isOneWay: true);
        giant.Position = new Vector2(34, 30.1f);
        giant.SetFreeze(false);
        Assert.True(arena.RunUntil(() => giant.attackHolder!.isAttacking, 8, () => arena.Player.Position = hunter), $"still at {giant.Position}");
    }

    [Fact]
    public void Giant_on_a_platform_beside_a_hanging_block_gets_down()
    {
        using var arena = new Arena();
        var giant = arena.Duel("GiantGuardiant", away: 8);
        Arena.Ground(new Vector2(38, 30), new Vector2(40, 1));
        // The block ends at 39.7 and the platform begins at 39.8, with the block's underside 2.3
        // above it. The hunter waits on the floor at the far side of the block.
        Arena.Ground(new Vector2(38, 38.2f), new Vector2(3.4f, 1.7f));
        giant.Position = Arena.Ground(new Vector2(40.9f, 34.2f), new Vector2(2.2f, 0.3f), isOneWay: true) + new Vector2(0.3f, 0.1f);
        giant.SetFreeze(false);
        Assert.True(arena.RunUntil(() => giant.Position.Y < 31, 5, () => arena.Player.Position = new Vector2(31, 30)), $"still at {giant.Position}");
    }

    [Theory]
    [InlineData("MutantGuardian")]
    [InlineData("GiantMage")]   // so wide that it touches the cart, and only reaches the platform with a higher leap
    public void Enemy_below_a_cart_on_a_platform_leaps_up_beside_it(string template)
    {
        using var arena = new Arena();
        var enemy = arena.Duel(template, away: 8);
        Arena.Ground(new Vector2(38, 30), new Vector2(40, 1));
        Arena.Ground(new Vector2(34.5f, 34), new Vector2(17, 0.3f), isOneWay: true);
        Arena.Ground(new Vector2(39.6f, 35.7f), new Vector2(2.3f, 1.7f));   // the cart
        enemy.Position = new Vector2(39, 30.1f);
        enemy.SetFreeze(false);
        // The cart ends at 40.75 and the platform at 43, which leaves 2.25 to land on, with the
        // hunter in it. The enemy starts right below the cart.
        var hunter = new Vector2(41.35f, 34);
        // Asks for both height and a landing, since a leap that merely passes the platform would
        // meet the height alone.
        var isUp = arena.RunUntil(() => enemy is { isAirborne: false, Position.Y: > 33.9f }, 6, () => arena.Player.Position = hunter);
        Assert.True(isUp, $"still at {enemy.Position}");
    }

    [Fact]
    public void Giant_climbs_a_step_below_a_platform()
    {
        using var arena = new Arena();
        var giant = arena.Duel("GiantWarrior", away: 8);
        Arena.Ground(new Vector2(38, 30), new Vector2(40, 1));
        // The step starts at 39 and is 2.2 high. The platform over its edge has its underside at
        // 34.4, so there is 2.2 of room between the two.
        Arena.Ground(new Vector2(49, 32.2f), new Vector2(20, 2.2f));
        Arena.Ground(new Vector2(40.5f, 34.7f), new Vector2(2.5f, 0.3f), isOneWay: true);
        giant.Position = new Vector2(35, 30.1f);
        giant.SetFreeze(false);
        Assert.True(arena.RunUntil(() => giant.Position.Y > 32, 6, () => arena.Player.Position = new Vector2(51, 32.2f)), $"still at {giant.Position}");
    }

    /// <summary>Its way up begins below the block, which would stop the leap.</summary>
    [Fact]
    public void Giant_does_not_pace_below_a_hanging_block_forever()
    {
        using var arena = new Arena();
        var giant = arena.Duel("GiantWarrior", away: 8);
        Arena.Ground(new Vector2(38, 30), new Vector2(40, 1));
        // This lower step spans 32.9 to 36.1 and is 2.6 high. The hunter's platform lies between
        // it and the hanging block, and the giant starts at 46, on the far side of the block.
        Arena.Ground(new Vector2(34.5f, 32.6f), new Vector2(3.2f, 2.6f));
        Arena.Ground(new Vector2(40.8f, 35.5f), new Vector2(3.6f, 1.5f));   // the block
        var hunter = Arena.Ground(new Vector2(37.9f, 35.4f), new Vector2(2.3f, 0.3f), isOneWay: true);
        giant.Position = new Vector2(46, 30.1f);
        giant.SetFreeze(false);
        Assert.True(arena.RunUntil(() => giant.attackHolder!.isAttacking, 12, () => arena.Player.Position = hunter), $"still at {giant.Position}");
    }

    /// <summary>
    /// Counts the waves below the object named Shots, which must therefore exist from the first
    /// call on.
    /// </summary>
    static int Waves() => World.Find("Shots")!.AllBelow<HeavyStompWave>().Count;
}
