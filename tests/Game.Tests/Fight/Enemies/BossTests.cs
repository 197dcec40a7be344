/*
 * Lets single bosses fight the hunters in an Arena and checks the moves and rules that are special
 * to them: second acts, waves, shells, thrown goblins and called helpers. Meet usually replaces
 * the first enemy of the arena with the boss, and RunUntil then advances the fight until a
 * condition holds or the seconds run out. Its callback often refills the health of the hunter, so
 * that he outlives the wait. Some tests launch a move directly instead of waiting for the boss to
 * choose it. Handlers added to the static Character.onDie are removed again, because the event
 * outlives the arena.
 */
using System.Numerics;
using Engine.Input;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bosses;
using Game.Fight.Enemies.Mutants;
using Game.Fight.Enemies.Projectiles;

namespace Game.Tests.Fight.Enemies;

public sealed class BossTests
{
    [Theory, InlineData("GoblinSamurai"), InlineData("FemaleSamurai"), InlineData("CannonApe")]
    public void Boss_hits_back_under_constant_attacks(string template)
    {
        using var arena = new Arena();
        var boss = Meet<BossEnemy>(arena, template, away: 2.5f);
        var hits = 0;

        arena.Set(Key.J, true);
        var strikesBack = arena.RunUntil(() => hits >= 5, seconds: 45, () =>
        {
            // The wound must be counted before the health is refilled, or it would go unseen.
            // Several wounds within one step count as one hit.
            if (arena.Player.currentHp < arena.Player.GetMaxHealth()) hits++;
            arena.Player.currentHp = arena.Player.GetMaxHealth();
            boss.currentHp = boss.GetMaxHealth();
        });
        arena.Set(Key.J, false);

        Assert.True(strikesBack, $"only {hits} hits");
    }

    [Fact]
    public void Boss_roars_at_half_health_and_attacks_more_often_afterwards()
    {
        using var arena = new Arena();
        var boss = Meet<BossEnemy>(arena, "FemaleSamurai");
        arena.WaitForEntrance(boss);

        // One point below half, for example 499 of 1000. The health is set directly, so the boss
        // has to notice the threshold himself.
        boss.currentHp = boss.GetMaxHealth() / 2 - 1;
        Assert.True(arena.RunUntil(() => boss.isInSecondAct && boss.RestFactor < 1, 6));
        Assert.True(arena.RunUntil(() => boss.attackHolder!.isAttacking, 10), "the boss never attacks again");
    }

    [Fact]
    public void Samurai_sends_waves_along_the_ground_only_at_hunters_who_stand_there()
    {
        using var arena = new Arena();
        var samurai = arena.Duel("GoblinSamurai", away: 5);
        var wave = samurai.Moves!.listAttacks.OfType<GoblinSamuraiAttack2>().Single();
        Assert.True(SendsWaves());

        // The hunter is put on a platform 2 above the ground, so he is still in range but no
        // longer stands on the ground the wave follows.
        arena.Player.Position = Arena.Ground(arena.Player.Position + new Vector2(0, 2), new Vector2(3, 0.3f), isOneWay: true);
        arena.Run(0.5);
        Assert.False(SendsWaves());

        // One choice may fall on another attack, so the samurai chooses 20 times. No time passes
        // in between, which is why the previous attack is cancelled first and the wave is checked
        // right after the choice.
        bool SendsWaves()
        {
            var waves = 0;
            for (var attacks = 0; attacks < 20; attacks++)
            {
                samurai.CancelAttack();
                samurai.Moves.AttackWithRange(samurai, distance: 5);
                if (wave.isActivating) waves++;
            }
            return waves > 0;
        }
    }

    /// <summary>The roof returns and so hits twice, but it flies over a hunter close to the samurai.</summary>
    [Theory, InlineData(9, 2), InlineData(3, 0)]
    public void Samurai_gets_up_once_and_then_throws_his_roof(float away, int hitsByRoof)
    {
        using var arena = new Arena();
        var samurai = Meet<EnemyGoblinSamurai>(arena, "GoblinSamurai", away);
        var (deaths, hits, health) = (0, 0, arena.Player.currentHp);
        // The event reports other fighters as well, so only deaths of the samurai are counted.
        void Count(Character fallen, Character? by, int skill) { if (fallen == samurai) deaths++; }
        Character.onDie += Count;
        arena.WaitForEntrance(samurai);

        samurai.Hurt(int.MaxValue / 2, arena.Player);
        // This wait is meant to time out: for 2 seconds no death may be reported while he lies
        // there and cannot be hurt.
        Assert.False(arena.RunUntil(() => !samurai.CanBeHurt && deaths > 0, 2), "his first death is counted");
        Assert.True(arena.RunUntil(() => samurai.isInSecondAct && samurai.CanBeHurt, 8), "the samurai does not get up");
        // He gets up with roughly half his health: of 1000 points, between 400 and 600.
        Assert.InRange(samurai.currentHp, samurai.GetMaxHealth() * 2 / 5, samurai.GetMaxHealth() * 3 / 5);

        var moves = (BossHolder)samurai.attackHolder!;
        // CountWounds runs only during this wait, so wounds from before the throw do not count as
        // hits by the roof.
        Assert.True(arena.RunUntil(() => moves.TriggeredMove<GoblinSamuraiRoofThrow>()!.isRest, 10, CountWounds), "the roof does not come back");
        Assert.Equal(hitsByRoof, hits);

        // The second deadly blow is final. A total of one death afterwards shows that the first
        // was not reported late either.
        samurai.Hurt(int.MaxValue / 2, arena.Player);
        Assert.True(arena.RunUntil(() => !samurai.Object.Shown, 10));
        Character.onDie -= Count;
        Assert.Equal(1, deaths);

        void CountWounds()
        {
            if (arena.Player.currentHp < health) hits++;
            arena.Player.currentHp = health;
        }
    }

    /// <summary>While he lies there, others may defeat the hunters. The banner would then cover the defeat.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Samurai_that_gets_up_is_announced_unless_the_hunters_have_lost(bool haveLost)
    {
        using var arena = new Arena();
        var samurai = Meet<EnemyGoblinSamurai>(arena, "GoblinSamurai");
        arena.WaitForEntrance(samurai);
        samurai.Hurt(int.MaxValue / 2, arena.Player);
        if (haveLost) GameController.Current!.Abandon();
        Assert.True(arena.RunUntil(() => samurai.isInSecondAct, 8));
        arena.Run(0.1);
        // The pattern is also false when there is no panel at all, so after a defeat the panel may
        // be either missing or hidden.
        Assert.Equal(!haveLost, RankCongratPanel.Instance is { Object.Shown: true });
    }

    [Fact]
    public void Wave_of_the_crimson_blade_passes_below_a_low_platform()
    {
        using var arena = new Arena();
        var boss = Meet<FemaleSamurai>(arena, "FemaleSamurai");
        arena.WaitForEntrance(boss);
        // The boss is held in place and turned to the hunter, because the wave is launched by hand
        // below and has to start under the platform in his direction.
        boss.SetFreeze(true);
        boss.FaceCheck(arena.Player.Position.X);
        Arena.Ground(boss.Position + new Vector2(0, 2), new Vector2(6, 0.4f), isOneWay: true);
        var health = arena.Player.currentHp;

        boss.InitXDead(new ComboHit(100, [], 13));
        Assert.True(arena.RunUntil(() => arena.Player.currentHp < health, 1));
    }

    [Fact]
    public void Ape_calls_at_most_three_goblins_and_replaces_dead_ones()
    {
        using var arena = new Arena();
        var ape = Meet<KingKong>(arena, "CannonApe");

        Assert.True(arena.RunUntil(() => ape.ChildrenAlive == 3, 20, KeepAlive));
        // Reaching three is not enough: the ape gets 25 more seconds in which he could call a
        // fourth.
        arena.Run(25, KeepAlive);
        Assert.Equal(3, ape.ChildrenAlive);

        // The copy is needed because a dying goblin may change the list while it is being walked
        // through.
        foreach (var goblin in ape.listChildren.ToList()) goblin.Hurt(int.MaxValue / 2, arena.Player);
        Assert.True(arena.RunUntil(() => ape.ChildrenAlive > 0, 40, KeepAlive), "dead goblins are not replaced");
        // A goblin that was listed twice would make the distinct list shorter and fail here.
        Assert.Equal(ape.listChildren.Distinct(), ape.listChildren);

        void KeepAlive() => arena.Player.currentHp = arena.Player.GetMaxHealth();
    }

    [Fact]
    public void Goblins_of_the_ape_fall_with_him()
    {
        using var arena = new Arena();
        var ape = Meet<KingKong>(arena, "CannonApe");
        Assert.True(arena.RunUntil(() => ape.ChildrenAlive > 1, 20, () => arena.Player.currentHp = arena.Player.GetMaxHealth()));
        ape.Hurt(int.MaxValue / 2, arena.Player);
        // The arena does not run after the blow, so the goblins have to fall within the same call.
        Assert.Equal(0, ape.ChildrenAlive);
    }

    [Fact]
    public void Key_that_clears_the_sandbox_also_removes_the_goblins_of_the_ape_and_his_health_bar()
    {
        using var arena = new Arena();
        var ape = Meet<KingKong>(arena, "CannonApe");
        Assert.True(arena.RunUntil(() => ape.ChildrenAlive > 0, 20, () => arena.Player.currentHp = arena.Player.GetMaxHealth()));
        arena.Tap(Key.Delete);
        Assert.Empty(Arena.All<EnemyController>());
        // The enemies must be gone at once, but the health bar gets a moment to disappear.
        arena.Run(1.1);
        Assert.False(arena.Display<BossHealthBar>("BossBar").Object.Shown);
    }

    [Fact]
    public void Shell_of_a_dead_ape_does_no_damage()
    {
        using var arena = new Arena();
        var ape = Meet<KingKong>(arena, "CannonApe");
        arena.WaitForEntrance(ape);
        ape.InitBombNormal(new ComboHit(100, [], 12), radius: 4);
        var shell = HeadlessGame.All<TripleCannon>().Single();
        var health = arena.Player.currentHp;

        // The ape dies while his shell is still in the air. The shell has to finish its flight,
        // and only its damage is dropped.
        ape.Dead();
        Assert.True(arena.RunUntil(() => shell.isDeactive, 5), "the shell does not land");
        Assert.Equal(health, arena.Player.currentHp);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Ring_shows_where_a_shell_at_a_jumping_hunter_lands(bool hasRoof)
    {
        using var arena = new Arena();
        var ape = Meet<KingKong>(arena, "CannonApe");
        arena.WaitForEntrance(ape);
        arena.Player.Position += new Vector2(0, 4);
        var hunter = arena.Player.Position;
        if (hasRoof) Arena.Ground(hunter + new Vector2(0, 4), new Vector2(6, 0.3f), isOneWay: true);

        ape.InitBombNormal(new ComboHit(100, [], 12), radius: 2);
        var shell = HeadlessGame.All<TripleCannon>().Single();
        // The place of the ring is read before the shell flies, so it is a prediction that the
        // landing has to confirm.
        var ring = HeadlessGame.All<Effecter>().Single(static effect => effect.par.clip == "mark-ground").Position;
        var end = shell.Position;
        // The callback keeps the latest position of the shell, so the last one remains when it is
        // deactivated.
        arena.RunUntil(() => shell.isDeactive, 5, () => end = shell.Position);

        Assert.InRange(Vector2.Distance(end, ring), 0, 1);
        // Without a roof the ring lies within 0.5 of the hunter sideways. A roof can stop the
        // shell on its slanting way down, so up to 3 are allowed there.
        Assert.InRange(Math.Abs(ring.X - hunter.X), 0, hasRoof ? 3 : 0.5f);
    }

    [Fact]
    public void Ring_of_a_shell_lies_on_the_edge_that_the_shell_hits()
    {
        using var arena = new Arena();
        var ape = Meet<KingKong>(arena, "CannonApe");
        arena.WaitForEntrance(ape);
        var hunter = arena.Player.Position += new Vector2(0, 3);
        var side = Math.Sign(ape.Position.X - hunter.X);
        // The platform is 4 wide and shifted by 1.9 away from the ape, so it reaches only 0.1
        // beyond the hunter. With the hunter at 0 and the ape on the right, it spans -3.9 to 0.1.
        Arena.Ground(hunter + new Vector2(-1.9f * side, 0), new Vector2(4, 0.3f));

        ape.InitBombNormal(hit: null, radius: 2);
        Assert.Equal(hunter.Y, HeadlessGame.All<Effecter>().Single(static effect => effect.par.clip == "mark-ground").Position.Y, 0.1f);
    }

    [Fact]
    public void Bomb_king_runs_from_a_close_hunter_but_still_throws()
    {
        using var arena = new Arena();
        var king = Meet<MutantBomber>(arena, "MutantBomber");
        arena.WaitForEntrance(king);

        Assert.True(arena.RunUntil(() => king.isMoving, 6, StayClose), "the king does not run");
        Assert.True(arena.RunUntil(() => king.attackHolder!.isActivating, 3, StayClose), "the king never throws");

        // The hunter is moved along with the king, so running never gains him any distance and he
        // has to throw with the hunter beside him.
        void StayClose()
        {
            arena.Player.currentHp = arena.Player.GetMaxHealth();
            arena.Player.Object.Position = king.Object.Position - new Vector2(1, 0);
        }
    }

    [Fact]
    public void Bomb_king_throws_his_goblins_near_and_far()
    {
        using var arena = new Arena();
        var king = Meet<MutantBomber>(arena, "MutantBomber");
        arena.WaitForEntrance(king);
        foreach (var speed in new[] { 9, 12 })
        {
            king.InitSummoningBomb(new ComboHit(0, [], speed), bombAngle: 20);
            // The bomb from the first round may still exist, so the last one in the list is taken.
            // Its speed must be that of the hit, 9 or 12.
            Assert.Equal(speed, HeadlessGame.All<BomberSummoningBomb>()[^1].rb.Velocity.Length(), 0.1f);
        }
    }

    [Fact]
    public void Death_of_the_bomb_king_counts_once_after_his_goblins_are_dead()
    {
        using var arena = new Arena();
        var king = Meet<MutantBomber>(arena, "MutantBomber");
        var deaths = 0;
        void Count(Character fallen, Character? by, int skill) { if (fallen == king) deaths++; }
        Character.onDie += Count;

        Assert.True(arena.RunUntil(() => king.listChildren.Count == 3, 20, KeepAlive));
        king.GetEffectHandler().BreakArmour(50, 20, BattleEffectType.ArmorBreak);
        king.Hurt(int.MaxValue / 2, arena.Player);
        // With his three goblins alive, the king must not be reported dead for 8 seconds after the
        // deadly blow.
        arena.Run(8, KeepAlive);
        Assert.Equal(0, deaths);
        Assert.Empty(EffectManager.Instance!.Object.AllBelow<StatusSign>());   // he is no longer visible

        foreach (var goblin in king.listChildren.ToList()) goblin.Hurt(int.MaxValue / 2, arena.Player);
        Assert.True(arena.RunUntil(() => !king.Object.Shown, 10, KeepAlive));
        // Six more seconds give a second report of the same death time to show up.
        arena.Run(6);
        Character.onDie -= Count;
        Assert.Equal(1, deaths);

        void KeepAlive() => arena.Player.currentHp = arena.Player.GetMaxHealth();
    }

    /// <summary>Spawns a boss as the only enemy.</summary>
    static T Meet<T>(Arena arena, string boss, float away = 8) where T : BossEnemy
    {
        arena.Enemy.Clear();
        // The cast fails at once if the template creates a boss of another class than the test
        // expects.
        return (T)arena.Spawn(boss, away, isBoss: true);
    }
}
