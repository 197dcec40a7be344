/*
 * Checks that the animation of an enemy or boss fits its movement: no running in the air, no
 * walking on the spot and no sliding feet. Each test builds its own arena, brings an actor into a
 * situation such as a leap, a hit or a walk out of a portal, and runs a few frames so that the
 * track can change. It then reads the name of the current track, or compares the distance covered
 * with the ground speed of the pose.
 */
using System.Numerics;
using Engine.Objects;
using Engine.Templates;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Maps;

namespace Game.Tests.Fight.Enemies;

/// <summary>Figures of enemies show what these do.</summary>
public sealed class PoseTests
{
    [Fact]
    public void Leaping_enemy_runs_only_on_the_ground()
    {
        using var arena = new Arena();
        var goblin = arena.Duel("GoblinSoldier", away: 8);
        var high = Arena.Ground(arena.Player.Position + new Vector2(2, 4), new Vector2(8, 0.5f));
        goblin.SetFreeze(false);

        Assert.True(arena.RunUntil(() => goblin.isAirborne, 6, HoldHunter), "no leap");
        arena.Run(0.1, HoldHunter);
        Assert.Equal("jump/falling", goblin.animControl.CurrentTrack!.Name);

        // Both conditions must hold in the same frame, so a landing without a run does not count.
        Assert.True(arena.RunUntil(() => goblin is { isAirborne: false, isMoving: true }, 2, HoldHunter), "no landing");
        arena.Run(0.1, HoldHunter);
        Assert.Equal("run", goblin.animControl.CurrentTrack!.Name);

        // Puts the hunter back onto the platform each frame, 3 left of its middle and 1 from its
        // edge, so the goblin has to leap to get there.
        void HoldHunter() => arena.Player.Position = high + new Vector2(-3, 0);
    }

    [Fact]
    public void Enemy_thrown_up_into_a_platform_does_not_land_below_it()
    {
        using var arena = new Arena();
        var goblin = arena.Duel("GoblinSoldier", away: 4);
        goblin.SetFreeze(false);
        // Ground returns the middle of the top, so subtracting the thickness of 0.3 puts the
        // goblin right at the underside.
        goblin.Position = Arena.Ground(goblin.Position + new Vector2(0, 4), new Vector2(6, 0.3f), isOneWay: true) - new Vector2(0, 0.3f);
        goblin.isAirborne = true;
        goblin.GetEffectHandler().ApplyKnockup(arena.Player, force: 0);

        arena.Run(0.2);
        Assert.StartsWith("knock_up/", goblin.animControl.CurrentTrack!.Name);
        // The end track belongs to a landing. Playing it here would mean that the platform
        // overhead was taken for ground.
        Assert.NotEqual("knock_up/end", goblin.animControl.CurrentTrack.Name);
    }

    [Fact]
    public void Enemy_hit_on_its_way_out_of_a_portal_does_not_walk_on_the_spot()
    {
        using var arena = new Arena();
        var goblin = arena.Duel("GoblinSoldier", away: 4);
        goblin.Enter(goblin.Position, -1, 1, SpawnerType.Portal);
        arena.Run(0.2);
        goblin.Hurt(1, arena.Player, cantGetHit: true);
        arena.Player.isCC = true;   // so that the goblin waits

        arena.Run(0.2);
        Assert.Equal("idle/fight", goblin.animControl.CurrentTrack!.Name);
    }

    [Fact]
    public void Enemy_stops_when_the_hunters_have_fallen()
    {
        using var arena = new Arena();
        var goblin = arena.Duel("GoblinSoldier", away: 9);
        arena.Player.SetHealth(1, 0);
        goblin.SetFreeze(false);
        // The goblin must be moving first, or its standing still later would prove nothing.
        Assert.True(arena.RunUntil(() => goblin.isMoving, 2));
        arena.Player.Hurt(Arena.Sturdy, goblin);

        arena.Run(0.2);
        Assert.Equal((true, "idle/fight", 0), (arena.Player.isDead, goblin.animControl.CurrentTrack!.Name, goblin.rb.Velocity.X));
    }

    [Theory]
    [InlineData("ApeArrival")]
    [InlineData("BombKingArrival")]
    [InlineData("CrimsonArrival")]
    [InlineData("SamuraiArrival")]
    public void Boss_in_a_cut_scene_moves_at_the_pace_of_its_steps(string scene)
    {
        using var arena = new Arena();
        var actor = Assets.Copy(scene).Get<CutSceneActions>()!.actor;
        actor.Object.Parent!.Show();
        var (distance, stepped) = (0f, 0f);
        for (var frame = 0; frame < 18 * 60; frame++)
        {
            var (x, pose, time) = (actor.Position.X, actor.Animation.Current, actor.Animation.Current?.Time);
            arena.Frame();
            var moved = Math.Abs(actor.Position.X - x);
            // Skips frames that say nothing about the pace: hardly any movement, a change of pose,
            // or a pose whose time did not advance, as when a loop starts over.
            if (moved < 0.01f || pose != actor.Animation.Current || !(pose!.Time > time)) continue;
            distance += moved;
            // Time played times ground speed is the distance the feet cover: 0.02 seconds at a
            // speed of 5 make 0.1.
            stepped += (pose.Time - time.Value) * pose.GroundSpeed;
        }
        // A ratio of 1 means that the feet do not slide. An actor that never moved gives 0 / 0,
        // which is NaN and fails the range too.
        Assert.InRange(stepped / distance, 0.8f, 1.2f);
    }

    [Fact]
    public void Enemy_from_a_portal_does_not_walk_against_a_wall()
    {
        using var arena = new Arena();
        var goblin = arena.Duel("GoblinSoldier", away: 8);
        // The wall is 1 wide and centred 1.5 ahead, so its near side is 1 from the goblin's
        // position and blocks the way out.
        Arena.Ground(goblin.Position + new Vector2(-1.5f, 4), new Vector2(1, 4));
        goblin.Enter(goblin.Position, -1, 1, SpawnerType.Portal);
        Assert.True(arena.RunUntil(() => !goblin.isFreezeUpdate, 0.9));
    }

    [Fact]
    public void Enemy_from_a_portal_on_a_slope_walks_all_the_way_out()
    {
        using var arena = new Arena();
        var goblin = arena.Duel("GoblinSoldier", away: 8);
        new GameObject("Slope") { Position = new Vector2(0, 30) }.Add(new StageGround { outline = [new(-5, -4), new(10, 6), new(10, -9), new(-5, -9)] });
        // The slope rises 10 over a width of 15, so its surface at x = 0 lies at -4 + 5 * 2 / 3,
        // about -0.67. The goblin starts just above that.
        goblin.Enter(new Vector2(0, -0.6f + 30), 1, 1, SpawnerType.Portal);
        Assert.True(arena.RunUntil(() => !goblin.isFreezeUpdate, 4));
        Assert.InRange(goblin.Position.X, 2.5f, 3);
    }

    [Fact]
    public void Enemy_walks_out_of_a_portal_at_the_pace_of_its_steps()
    {
        using var arena = new Arena();
        var goblin = arena.Duel("GoblinSoldier", away: 8);
        goblin.Enter(goblin.Position, -1, 1, SpawnerType.Portal);
        // Leaves out the start of the walk, so the following half second measures a steady speed.
        arena.Run(0.2);
        var start = goblin.Position.X;
        arena.Run(0.5);

        var steps = goblin.animControl.anim.Animation;
        Assert.Equal((start - goblin.Position.X) / 0.5f, steps.WalkingSpeed, 0.2f);
        Assert.Equal(steps.WalkingSpeed, steps.Current!.GroundSpeed, 0.2f);
    }
}
