/*
 * Checks how gates, portals, platforms, traps, ambushes, chests and crates act on a hunter and on
 * enemies, by playing short scenes in a simulated arena. A test makes its own Arena, puts copies
 * of prop templates near the hunter, and lets game time pass with Run, or with RunUntil, which
 * gives up after a limit and tells whether its condition came true. Input goes in as keys or
 * touches, and the results are read from positions, health and flags. Many scenes hide the arena's
 * own enemy first, so that it can't disturb the result. In the pit and mace scenes, isFreezeUpdate
 * is the sign that the hunter has been caught and is not yet put back.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Goblins;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Moves;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;
using Game.Journey.Battlefield.Spawners;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Stage;
using Game.Tests.Fight;
using Game.Tests.Shell;

namespace Game.Tests.Journey.Battlefield;

public sealed class PropTests
{
    /// <summary>
    /// Returns the root of the copy, so that callers can go on to move its children, such as the
    /// "Back" point of a pit, before any game time passes.
    /// </summary>
    static GameObject Place(string template, Vector2 at)
    {
        var prop = Assets.Copy(template);
        prop.Position = at;
        return prop;
    }

    /// <summary>
    /// The last round puts the gate far away again, so the test also fails if the loop goes on once
    /// it has been started.
    /// </summary>
    [Fact]
    public void Open_gate_is_heard_only_while_it_is_on_the_screen()
    {
        using var recorder = new SoundRecorder();
        using var arena = new Arena();
        var gate = Place("ExitGate", arena.Player.Position + new Vector2(100, 0));
        foreach (var isSeen in new[] { false, true, false })
        {
            gate.Position = arena.Player.Position + new Vector2(isSeen ? 4 : 100, 0);
            arena.Run(1);
            Assert.Equal(isSeen, recorder.Heard.Contains("portal_loop"));
        }
    }

    [Fact]
    public void Enemy_from_a_portal_beside_an_edge_stays_on_its_ledge()
    {
        using var arena = new Arena();
        // Half of the width of 10 is added to what Ground returns, which gives the right end of
        // the ledge. The portal then stands 1 unit inside that end.
        var edge = Arena.Ground(new Vector2(38, 30), new Vector2(10, 1)) + new Vector2(5, 0);
        var portal = Assets.Copy("PortalSpot").Get<PortalEnemySpawner>()!;
        portal.SetUp([new(1, 1, 1)], coolDown: 1, SpawnerType.Portal, firstSpawnTime: 0);
        portal.SetPosition(edge - new Vector2(1, 0), facing: -1);
        // The arena already has an enemy, so the new one is known by the higher count and is read
        // from the end of the list.
        var before = arena.Enemies.Count;

        portal.Spawn();
        Assert.True(arena.RunUntil(() => arena.Enemies.Count > before, 3));
        arena.Run(1);
        Assert.Equal(edge.Y, arena.Enemies[^1].Position.Y, 0.2f);
    }

    [Fact]
    public void Chests_of_all_levels_stand_on_the_ground()
    {
        using var arena = new Arena();
        // The arena's own map must not be there to answer the rays below, or a floating chest
        // could seem to stand on it.
        World.Find("Map")!.Hide();
        // Prepend puts the level itself before its parts, so a level without parts is still
        // checked.
        var levels = from chapter in SheetDataManager.Instance.chapterData.chapterInfos
                     from episode in chapter.episodes
                     from level in episode.levels
                     from part in level.subLevelInfos.Prepend(level)
                     select CampaignMapBuilder.MapNameOf(part);
        foreach (var level in levels)
        {
            var map = Assets.Copy(level);
            arena.Run(0.1);
            foreach (var chest in map.AllBelow<GoldChest>())
            {
                // The ray starts 0.5 above the chest and is 0.65 long, so it ends 0.15 below it. A
                // chest at height 2 needs a platform between 1.85 and 2.5.
                var floor = Physics.Ray(chest.Position + new Vector2(0, 0.5f), -Vector2.UnitY, 0.65f, LayerMask.Of(Layers.Platform));
                Assert.True(floor.IsHit, $"{level}: {chest.Position}");
            }
            // The map goes before the next one comes, so that its ground can't hold up a chest of
            // another level.
            map.Destroy();
            arena.Run(0.1);
        }
    }

    [Fact]
    public void Moving_platform_carries_hunter_and_enemy()
    {
        using var arena = new Arena();
        var enemy = arena.Target(5);
        var platform = Place("GlidingPlatform", new Vector2(0, 5)).Below<MovingPlatform>()!.Object;
        // Both are set down 0.2 above the platform and half a unit to either side of its middle.
        // The first second lets them land before the start is noted.
        arena.Player.Object.Position = platform.Position + new Vector2(0.5f, 0.2f);
        enemy.Object.Position = platform.Position + new Vector2(-0.5f, 0.2f);
        arena.Run(1);
        var start = platform.Position.X;

        arena.Run(4);

        // Without this check the two below would also pass on a platform that stands still.
        Assert.True(platform.Position.X > start + 2);
        Assert.Equal(0.5f, arena.Player.Position.X - platform.Position.X, 0.1f);
        Assert.Equal(-0.5f, enemy.Position.X - platform.Position.X, 0.1f);
    }

    [Fact]
    public void Combo_on_a_fast_platform_leaves_the_hunter_on_it()
    {
        using var arena = new Arena();
        var platform = StandOnPlatform(arena, end: new Vector2(20, 0), speed: 8);
        // Waits until the platform has gathered speed, as an attack begun at rest would show
        // nothing. Only the height is compared afterwards: the hunter may slide, but must not drop
        // off.
        Assert.True(arena.RunUntil(() => platform.rb.Velocity.X > 4, 5));
        arena.Set(Key.J, true);
        arena.Run(1.5);
        Assert.Equal(platform.Object.Position.Y, arena.Player.Position.Y, 0.1f);
    }

    [Fact]
    public void Hunter_stands_on_a_lift_that_rises_as_fast_as_a_jump()
    {
        using var arena = new Arena();
        var lift = StandOnPlatform(arena, end: new Vector2(0, 14), speed: 14);
        // The last argument is checked during the wait, so a single moment in the air on the way
        // up to speed 13 fails the test.
        Assert.True(arena.RunUntil(() => lift.rb.Velocity.Y > 13, 5, () => Assert.False(arena.Player.isAirborne)));
    }

    [Fact]
    public void Hunter_who_jumps_on_a_rising_lift_lands_on_it_again()
    {
        using var arena = new Arena();
        var lift = StandOnPlatform(arena, end: new Vector2(0, 8), speed: 5);
        // Tries eight jumps, at lift speeds above 0.5, 1 and so on up to 4. The limit of 9 leaves
        // the lift time to come down and rise again between them.
        for (var speed = 0.5f; speed < 4.5f; speed += 0.5f)
        {
            Assert.True(arena.RunUntil(() => lift.rb.Velocity.Y > speed, 9));
            arena.Tap(Key.Space);
            arena.Run(1);
            Assert.Equal(lift.Object.Position.Y, arena.Player.Position.Y, 0.2f);
        }
    }

    [Fact]
    public void Hunter_runs_at_full_speed_on_a_sinking_lift()
    {
        using var arena = new Arena();
        var lift = StandOnPlatform(arena, end: new Vector2(0, 8), speed: 5);
        // A negative speed means the lift is on its way down, close to its full speed of 5, when
        // the run begins.
        Assert.True(arena.RunUntil(() => lift.rb.Velocity.Y < -4.5f, 9));
        var start = arena.Player.Position.X;
        arena.Set(Key.D, true);
        arena.Run(0.2);
        Assert.Equal(0.2f * arena.Player.cInfo.movementSpeed, arena.Player.Position.X - start, 0.5f);
    }

    [Fact]
    public void Fire_on_a_lift_rises_with_it()
    {
        using var arena = new Arena();
        var lift = StandOnPlatform(arena, end: new Vector2(0, 8), speed: 5);
        var fire = Assets.Copy("FirePit").Get<FirePit_Remake>()!;
        fire.SetUp(arena.Player, lift.Object.Position, hit: null, timeAlive: 9);
        // The prop is placed at height 5, so by 10 the lift has risen far enough that a fire left
        // behind would miss the tolerance of 0.2 clearly.
        Assert.True(arena.RunUntil(() => lift.Object.Position.Y > 10, 9));
        Assert.Equal(lift.Object.Position.Y, fire.Object.Position.Y, 0.2f);
    }

    [Fact]
    public void Goblin_runs_to_a_hunter_on_the_same_fast_platform()
    {
        using var arena = new Arena();
        var platform = StandOnPlatform(arena, end: new Vector2(40, 0), speed: 8);
        // The goblin is put 5 units from the hunter, so the platform has to reach further than
        // that. A width of 20 gives 10 to either side of its middle.
        platform.Get<BoxCollider>()!.Size = new Vector2(20, 0.4f);
        var goblin = arena.Duel("GoblinSoldier", 8);
        Assert.True(arena.RunUntil(() => platform.rb.Velocity.X > 5, 9));
        goblin.SetPosition(arena.Player.Position + new Vector2(5, 0.1f), -1);
        arena.Run(0.2);
        // Read only now, so that harm done while the platform gathered speed is not taken for a
        // hit by this attack.
        var health = arena.Player.currentHp;
        Arena.Begin<GoblinSoldierAttack1>(goblin);
        Assert.True(arena.RunUntil(() => arena.Player.currentHp < health, 2), "the goblin misses");
    }

    /// <summary>Puts the hunter on a platform that moves to and fro.</summary>
    /// <param name="end">The end of its way, relative to the start.</param>
    static MovingPlatform StandOnPlatform(Arena arena, Vector2 end, float speed)
    {
        // The enemy is hidden before the hunter is moved. A test that needs an opponent brings its
        // own after this call.
        arena.Enemy.Object.Hide();
        var lift = Place("GlidingPlatform", new Vector2(0, 5));
        // The end and the speed are set before the first Run, so the platform makes its whole way
        // with them.
        lift.Find("Way/End")!.LocalPosition = end;
        var platform = lift.Below<MovingPlatform>()!;
        platform.moveSpeed = speed;
        arena.Player.Object.Position = platform.Object.Position + new Vector2(0, 0.2f);
        // Lets the hunter drop the last 0.2 units, so that callers get a platform with the hunter
        // already standing on it.
        arena.Run(0.2);
        return platform;
    }

    /// <summary>Level from 0 to 10, then up a slope, and a cliff at either end.</summary>
    [Theory]
    [InlineData(5, 5, 0)]
    [InlineData(0.2f, 0.65f, 0)]
    [InlineData(15, 15, 26.6f)]
    [InlineData(19.9f, 19.35f, 26.6f)]
    public void Portal_is_placed_on_the_ground_and_follows_its_slope(float wanted, float x, float angle)
    {
        using var arena = new Arena();
        // The slope climbs 5 over a width of 10, and the arc tangent of 0.5 is the 26.6 degrees
        // expected above. At 15 the ground is at 50 + 5 / 2 = 52.5. The portal is wanted at 0.2
        // and 19.9 in two cases, which is too near a cliff, so it has to move inwards to about
        // 0.65 and 19.35.
        new GameObject("Ground") { Position = new Vector2(0, 50) }
            .Add(new StageGround { outline = [new(0, 0), new(10, 0), new(20, 5), new(20, -5), new(0, -5)] });
        var portal = Assets.Copy("PortalSpot").Get<PortalEnemySpawner>()!;

        portal.SetPosition(new Vector2(wanted, 50 + Math.Max(0, wanted - 10) / 2), facing: -1);

        Assert.InRange(portal.Object.Position.X, x - 0.2f, x + 0.2f);
        // The height is worked out from where the portal really stands, not from where it was
        // wanted. That allows a tolerance of 0.01 here, though its place along the ground may
        // differ by 0.2.
        Assert.Equal(50 + Math.Max(0, portal.Object.Position.X - 10) / 2, portal.Object.Position.Y, 0.01f);
        Assert.Equal(angle, portal.maskObj.Object.WorldRotation, 0.1f);
    }

    [Fact]
    public void Enemy_from_a_portal_does_not_begin_in_a_wall_behind_it()
    {
        using var arena = new Arena();
        // With no enemy left, the first one found later must come from the portal.
        arena.Enemy.Clear();
        var place = arena.Player.Position - new Vector2(8, 0);
        Arena.Ground(place + new Vector2(3, 5), new Vector2(4, 5));   // begins 1 unit behind the portal
        var portal = Assets.Copy("PortalSpot").Get<PortalEnemySpawner>()!;
        portal.SetUp([new(enemyId: 1, enemyLevel: 1, amount: 1)], coolDown: 0.1f, SpawnerType.Portal, firstSpawnTime: 0);
        portal.SetPosition(place, facing: -1);
        portal.Spawn();
        Assert.True(arena.RunUntil(static () => Arena.All<EnemyController>().Count > 0, 5), "no enemy comes");
        var goblin = Arena.All<EnemyController>()[0];
        // Compares the goblin's right side, not its middle, with the wall that begins at place.X +
        // 1. A goblin 1 unit wide may thus stand at most 0.5 to the right of the portal.
        Assert.InRange(goblin.Position.X + goblin.Width / 2, place.X, place.X + 1);
    }

    [Theory]
    [InlineData("Pit", 0, 0)]
    [InlineData("Mace", 1, 3.2f)]
    public void Pits_and_maces_return_the_hunter_to_firm_ground(string hazard, float right, float above)
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var start = arena.Player.Position;
        // Moves the point of return 3 to the left and 1 up. The hunter drops the last unit, which
        // is why the end of the test expects the old height.
        Place(hazard, start + new Vector2(right, above)).Find("Back")!.Position = start + new Vector2(-3, 1);
        Assert.True(arena.RunUntil(() => arena.Player.isFreezeUpdate, 4), "the hunter is not caught");
        Assert.False(arena.Player.ChangeCharacter(), "the hunters can swap on the way back");

        arena.Run(4);
        Assert.False(arena.Player.isFreezeUpdate);
        Assert.Equal(start.X - 3, arena.Player.Position.X, 0.5f);
        Assert.Equal(start.Y, arena.Player.Position.Y, 0.1f);
    }

    /// <summary>
    /// The direction is never let go: it takes the hunter over the edge, is held while the pit
    /// carries it back, leads it to the edge again and still steers the jump at the end.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Direction_held_through_a_fall_leads_to_the_edge_and_into_a_jump(bool isTouch)
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var (player, edge) = (arena.Player, arena.Player.Position + new Vector2(0, 9));
        // A ledge 9 above the arena's ground that ends at edge.X. The pit hangs 4 below and 4
        // beyond it, in the way of the fall.
        new GameObject("Ground") { Position = edge }.Add(new StageGround { outline = [new(-20, 0), new(0, 0), new(0, -1), new(-20, -1)] });
        Place("Pit", edge + new Vector2(4, -4)).Find("Back")!.Position = edge + new Vector2(-3, 1);
        player.Position = edge - new Vector2(2, 0);

        if (isTouch) HoldStickRight(arena);
        else arena.Set(Key.D, true);
        Assert.True(arena.RunUntil(() => player.isFreezeUpdate, 3), "the hunter is not caught");
        Assert.False(player.isRunning, "the hunter runs on while it is carried, and its outfit sheds leaves");
        Assert.True(arena.RunUntil(() => !player.isFreezeUpdate, 5), "the hunter is not put back");
        arena.Run(2);
        // The hunter is put back 3 before the edge and goes on by itself, but has to halt about 1
        // short of it instead of falling in again.
        Assert.Equal(edge.X - 1, player.Position.X, 0.4f);
        Assert.Equal(edge.Y, player.Position.Y, 0.1f);

        arena.Tap(Key.Space);
        arena.Run(0.4);
        Assert.True(player.Position.X > edge.X + 1, "the hunter jumps on the spot");
    }

    /// <summary>
    /// The second finger is moved 60 to the right and not lifted, so the stick stays held after the
    /// return. The short runs in between let the game take in one touch event before the next.
    /// </summary>
    static void HoldStickRight(Arena arena)
    {
        DeviceFeed.TouchDown(0, new Vector2(900, 200));   // a touch beside all buttons shows the stick
        arena.Run(0.1);
        DeviceFeed.TouchUp(0, new Vector2(900, 200));
        arena.Run(0.5);
        DeviceFeed.TouchDown(1, new Vector2(200, 600));
        arena.Run(0.1);
        DeviceFeed.TouchMove(1, new Vector2(260, 600));
    }

    [Fact]
    public void Hunter_returned_by_a_pit_is_invulnerable_for_a_moment()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var player = arena.Player;
        Place("Pit", player.Position).Find("Back")!.Position = player.Position + new Vector2(-3, 1);
        // The second wait starts only if the first succeeds. On its own it would be true at once,
        // as the hunter is not frozen before the pit catches it.
        Assert.True(arena.RunUntil(() => player.isFreezeUpdate, 1) && arena.RunUntil(() => !player.isFreezeUpdate, 5));

        var (blade, health) = (new GameObject("Blade").Add(new TouchDamage()), player.currentHp);
        // Touching the damage box directly leaves out movement and aim, so that only the time
        // since the return decides about the harm.
        blade.TriggerEnter(player.getDmgBox);
        Assert.Equal(health, player.currentHp);
        arena.Run(2);
        blade.TriggerEnter(player.getDmgBox);
        Assert.True(player.currentHp < health);
    }

    [Fact]
    public void Light_shows_the_hunter_on_the_way_out_of_a_pit()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var (player, figure) = (arena.Player, arena.Player.Figure.anim.Object);
        Place("Pit", player.Position).Find("Back")!.Position = player.Position + new Vector2(-3, 1);
        Assert.True(arena.RunUntil(() => !figure.IsActive, 1), "the pit does not catch the hunter");

        arena.Run(0.1);
        // Single fails if no such effect is in use, and also if there are two, so a light that is
        // started twice is noticed.
        var light = HeadlessGame.All<Effecter>().Single(static effect => effect.IsUsing() && effect.par.clip == "charge-blade");
        // The light has to keep within half a unit of the hunter for as long as the figure is
        // hidden, and must be gone as soon as the figure is back.
        Assert.True(arena.RunUntil(() => figure.IsActive, 5, () => Assert.Equal(player.Position.X, light.Position.X, 0.5f)));
        Assert.False(light.IsUsing());
    }

    [Fact]
    public void Pit_does_not_shorten_the_invulnerability_after_a_revival()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var player = arena.Player;
        // The revival comes first, so its protection is already running when the pit adds its own.
        // The shorter one must not replace the longer one.
        player.Revive();
        Place("Pit", player.Position).Find("Back")!.Position = player.Position + new Vector2(-3, 1);
        Assert.True(arena.RunUntil(() => player.isFreezeUpdate, 1) && arena.RunUntil(() => !player.isFreezeUpdate, 5));
        arena.Run(1.8);
        Assert.False(player.CanBeHurt);
        arena.Run(4);
        Assert.True(player.CanBeHurt);
    }

    [Fact]
    public void Hunter_that_replaces_a_dead_one_on_the_way_out_of_a_pit_appears_at_its_end()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var player = arena.Player;
        Place("Pit", player.Position).Find("Back")!.Position = player.Position + new Vector2(-3, 1);
        Assert.True(arena.RunUntil(() => player.isFreezeUpdate, 1), "the hunter is not caught");
        arena.Run(0.5);
        // One point of health is left, so the burn of 10 kills the hunter while it is carried. The
        // other hunter has to take over within that call, as no time passes before the check, but
        // stays hidden until the way ends.
        player.SetHealth(1, player.storeCurrentHp);
        player.GetEffectHandler().ApplyEnemyBurn(arena.Enemy, burnTime: 1, burnDamage: 10);

        var other = player.animPars.Child(PlayerController.Rovo);
        Assert.Equal((PlayerController.Rovo, false), (player.currentCharacter, other.Shown));
        Assert.True(arena.RunUntil(() => !player.isFreezeUpdate, 5), "the hunters are not put back");
        Assert.True(other.Shown);
    }

    [Fact]
    public void Mace_does_not_interrupt_an_ultimate()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        arena.Tap(Key.O);
        // The ball has a safe point to send the hunter to, as a mace does, and touches it right
        // after the key that starts the ultimate.
        new GameObject("Ball").Add(new TouchDamage { safePoint = new GameObject("Back").Add(new SafePoint()) }).TriggerEnter(arena.Player.getDmgBox);
        arena.Run(0.1);
        Assert.False(arena.Player.isFreezeUpdate);
        Assert.True(arena.Player.Moves!.IsInUltimate);
    }

    /// <summary>Even a hunter who never leaves them is hurt only part of the time.</summary>
    [Theory]
    [InlineData("Spikes", 0)]
    [InlineData("FlamePipe", -2)]
    public void Spikes_and_flames_pause_long_enough_to_pass(string hazard, float right)
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var (player, place, hits) = (arena.Player, arena.Player.Position, new List<double>());
        Place(hazard, place + new Vector2(right, 0));
        // The check comes before the healing, so a loss of health since the last step is noted
        // once. Putting the hunter back on its place undoes any push, so it stays within reach of
        // the trap.
        arena.Run(10, () =>
        {
            if (player.currentHp < player.GetMaxHealth()) hits.Add(Clock.Now);
            player.currentHp = player.GetMaxHealth();
            player.SetPosition(place, 1);
        });
        // Looks at the longest pause between two hits: hits at 1, 2 and 4.5 give pauses of 1 and
        // 2.5, and 2.5 passes. Max throws on an empty list, so a trap that hits less than twice
        // fails as well.
        Assert.InRange(hits.Zip(hits.Skip(1)).Max(static pair => pair.Second - pair.First), 1.8, 4);
    }

    [Fact]
    public void Hunter_below_the_level_is_brought_back_and_a_pit_catches_an_invulnerable_one()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var start = arena.Player.Position;

        arena.Player.Object.Position = start - new Vector2(0, 80);
        arena.Run(1);
        Assert.Equal(start.Y, arena.Player.Position.Y, 0.1f);

        // With its damage box off the hunter can't be hurt, yet the pit still has to catch it.
        arena.Player.getDmgBox.IsOn = false;
        Place("Pit", start);
        arena.Run(0.5);
        Assert.True(arena.Player.isFreezeUpdate);
    }

    [Fact]
    public void Dash_into_a_pit_ends_there()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        // The pit hangs 3 to the right at the height to which the hunter is lifted next, so only a
        // dash reaches it within the 0.3 allowed.
        Place("Pit", arena.Player.Position + new Vector2(3, 8));
        arena.Player.Object.Position += new Vector2(0, 8);   // no ground below
        arena.Player.isVulnerable = false;   // damage would end the dash
        arena.Tap(Key.K);
        Assert.True(arena.RunUntil(() => arena.Player.isFreezeUpdate, 0.3), "the pit does not catch");

        var caught = arena.Player.Position;
        arena.Run(1);
        // If the dash went on after the catch, the hunter would be further than 0.3 from where it
        // was caught.
        Assert.InRange(Vector2.Distance(caught, arena.Player.Position), 0, 0.3f);
    }

    [Fact]
    public void Turning_platform_carries_the_hunter_until_it_is_steep()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var ground = arena.Player.Position.Y;
        Place("TurningPlatform", arena.Player.Position + new Vector2(0, 3));
        arena.Player.Object.Position += new Vector2(0, 4);
        arena.Run(0.7);
        // The platform is 3 above the ground and the hunter starts 1 above that, so after the drop
        // it must still be held up at about that height.
        Assert.InRange(arena.Player.Position.Y, ground + 2.5f, ground + 4);
        Assert.True(arena.RunUntil(() => arena.Player.Position.Y < ground + 0.2f, 5), "the hunter does not fall");
    }

    [Fact]
    public void Hunter_on_the_rising_end_of_a_turning_platform_stands_until_it_falls()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var platform = Place("TurningPlatform", arena.Player.Position + new Vector2(0, 5)).Below<RotatePlatform>()!.Object;
        arena.Player.Object.Position = platform.Position + new Vector2(1.5f, 0.3f);
        arena.Run(0.3);
        // During the turn the hunter must count as airborne exactly when no platform bears it, so
        // neither a false fall nor standing on air passes.
        arena.Run(3, () => Assert.Equal(arena.Player.rb.Platform is null, arena.Player.isAirborne));
        // The hunter began 1.5 beside the middle of the platform and is now 1.5 above it, as far
        // as a quarter turn would lift that end.
        Assert.Equal(platform.Position.Y + 1.5f, arena.Player.Position.Y, 0.3f);
    }

    [Fact]
    public void Mace_breaks_after_enough_hits()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var arm = Place("Mace", arena.Player.Position + new Vector2(2.2f, 3.2f)).Find("Arm")!;
        arm.Find("Ball")!.Hide();   // it would carry the hunter away
        // The 40 blows are only a limit, which keeps the test from running on if the arm never
        // breaks.
        for (var hit = 0; hit < 40 && arm.Shown; hit++)
        {
            arena.Tap(Key.J);
            arena.Run(0.3);
        }
        Assert.False(arm.Shown);
    }

    [Fact]
    public void Hidden_platforms_appear_only_near_the_hunter()
    {
        using var arena = new Arena();
        // Hidden from the start, or the first wait would be over before the area had done
        // anything.
        var platforms = new GameObject("Boards") { Shown = false };
        var area = Place("RevealArea", arena.Player.Position + new Vector2(5, 0));
        area.Get<ObjectActivator>()!.objects.Add(platforms);

        arena.Enemy.Object.Hide();
        // The key stays down through both waits, so the hunter runs into the area and out at the
        // other side.
        arena.Set(Key.D, true);
        Assert.True(arena.RunUntil(() => platforms.Shown, 1), "nothing appears");
        Assert.True(arena.RunUntil(() => !platforms.Shown, 2), "the platforms stay");
        arena.Set(Key.D, false);
    }

    [Fact]
    public void Hidden_platforms_stay_while_a_hunter_vanishes_during_a_skill()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var platforms = new GameObject("Boards") { Shown = false };
        Place("RevealArea", arena.Player.Position).Get<ObjectActivator>()!.objects.Add(platforms);
        Assert.True(arena.RunUntil(() => platforms.Shown, 1), "nothing appears");

        arena.Tap(Key.I);
        Assert.True(arena.RunUntil(() => !arena.Player.getDmgBox.IsOn, 1), "the hunter does not vanish");
        // Here the wait is meant to run out: the platforms have to last 0.25 while the damage box
        // is off, although the area might take that for the hunter leaving.
        Assert.False(arena.RunUntil(() => !platforms.Shown, 0.25), "the hunter would fall");
    }

    [Fact]
    public void Ambush_closes_its_door_until_all_its_enemies_are_dead()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var trap = Place("AmbushDoor", arena.Player.Position + new Vector2(3, 0));
        trap.Get<TriggerBattle>()!.enemies = [1, 3];
        var door = trap.Find("Door")!.Get<Collider>()!;
        arena.Run(0.2);
        Assert.False(door.IsActive);

        arena.Player.Object.Position += new Vector2(3, 0);
        // The hidden enemy of the arena still counts and is first in the list, so two newcomers
        // make three, and Skip(1) leaves it out. The hits wait until both newcomers are no longer
        // frozen.
        Assert.True(arena.RunUntil(() => arena.Enemies.Count == 3 && !arena.Enemies.Skip(1).Any(static enemy => enemy.isFreezeUpdate), 6), "no enemy comes");
        Assert.True(door is { IsActive: true, IsOn: true });
        arena.Enemies[1].Hurt(1_000_000, arena.Player);
        arena.Run(0.5);
        // One enemy is still alive, so the door must not have opened yet.
        Assert.True(door.IsOn);
        arena.Enemies[2].Hurt(1_000_000, arena.Player);
        Assert.True(arena.RunUntil(() => !door.IsOn, 1), "the door stays closed");
    }

    [Fact]
    public void Ambush_in_a_room_comes_from_both_sides()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var start = arena.Player.Position.X;
        var room = Place("AmbushRoom", arena.Player.Position);
        room.Get<TriggerBattle>()!.enemies = [1, 1];
        Collider[] doors = [room.Find("Back")!.Get<Collider>()!, room.Find("Door")!.Get<Collider>()!];

        Assert.True(arena.RunUntil(() => arena.Enemies.Count == 3, 6), "no enemy comes");
        // The entries come in a fixed order: the first enemy on the left of the hunter, the second
        // on the right.
        Assert.True(arena.Enemies[1].Position.X < start && arena.Enemies[2].Position.X > start);
        Assert.All(doors, static door => Assert.True(door is { IsActive: true, IsOn: true }));
        foreach (var enemy in arena.Enemies.Skip(1)) enemy.Hurt(1_000_000, arena.Player);
        Assert.True(arena.RunUntil(() => !doors[0].IsOn && !doors[1].IsOn, 1), "the doors stay closed");
    }

    [Theory]
    [InlineData("Spikes", 1.5f)]   // the enemy stops at the reach of its sword
    [InlineData("FlamePipe", 0.5f)]
    [InlineData("Pit", 4f)]
    public void Enemies_can_be_lured_into_traps(string hazard, float away)
    {
        using var arena = new Arena();
        // The trap has to take a twentieth of the health: an enemy with 100 must fall to 95 or
        // less. The hunter gets no input, so it does not strike the enemy itself.
        var health = arena.Enemy.currentHp * 19 / 20;
        Place(hazard, arena.Player.Position + new Vector2(away, 0));

        // The hunter's health is refilled during the wait, so that it lives on as bait until the
        // enemy has walked into the trap.
        Assert.True(arena.RunUntil(() => arena.Enemy.currentHp <= health, 10, () => arena.Player.currentHp = 1000));
    }

    [Fact]
    public void Chest_opens_once_and_a_stack_of_crates_can_be_destroyed()
    {
        using var arena = new Arena();
        arena.Enemy.Object.Hide();
        var opened = 0;
        void Count(GoldChest chest) => opened++;
        // The event is static and outlives this arena, so the handler is taken off again below.
        // Otherwise chests broken in later tests would still call it.
        GoldChest.onChestBroke += Count;
        var at = arena.Player.Position + new Vector2(1.6f, 0);
        var chest = Place("ChestWooden", at);
        var stack = Place("CratePile", at);

        // Presses the key in one frame of ten and lets it go four frames later, as single blows
        // need fresh presses. The result is not checked here, so that the handler is removed
        // before any check can fail.
        arena.RunUntil(() => !chest.Shown && !stack.Shown, 12, () =>
        {
            if (Engine.Time.Clock.Frames % 10 == 0) arena.Set(Key.J, true);
            if (Engine.Time.Clock.Frames % 10 == 4) arena.Set(Key.J, false);
        });
        GoldChest.onChestBroke -= Count;

        Assert.False(chest.Shown || stack.Shown);
        // The chest and the pile stand in the same spot and the blows go on until both are gone,
        // so this also shows that further blows don't open the chest again.
        Assert.Equal(1, opened);
    }
}
