/*
 * Puts single mutants into a simulated fight and checks how they handle interrupted attacks,
 * blocking, fire, thrown weapons and credit for a kill. xUnit builds a new instance of the class
 * for each test, so no arena is shared between tests. A test usually spawns its mutant with Spawn,
 * which waits for the entrance, forces one move with Arena.Begin and lets time pass until a
 * condition holds or a limit in seconds is reached. What is in the air is then read from the shots
 * through Flying.
 */
using System.Numerics;
using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Moves;
using Game.Fight.Enemies.Mutants;
using Game.Fight.Enemies.Projectiles;
using Game.Journey.Battlefield.Maps;

namespace Game.Tests.Fight.Enemies;

/// <summary>Special behaviour of mutants.</summary>
public sealed class MutantTests : IDisposable
{
    readonly Arena arena = new();

    /// <summary>
    /// Runs before each test, so the arena's own enemy is cleared before a mutant is spawned.
    /// </summary>
    public MutantTests() => arena.Enemy.Clear();

    public void Dispose() => arena.Dispose();

    /// <summary>
    /// Waits for the entrance, so a test may begin a move at once. The cast fails the test if the
    /// template holds another class than T.
    /// </summary>
    T Spawn<T>(string template, float away) where T : MutantEnemy => (T)arena.WaitForEntrance(arena.Spawn(template, away));

    /// <summary>
    /// Hidden shots are left out, so a shot counts only while it is shown. With ThrowInf itself as
    /// T, shots of all derived kinds are found.
    /// </summary>
    static T[] Flying<T>() where T : ThrowInf => [.. World.Find("Shots")!.AllBelow<T>(includeHidden: false)];

    [Fact]
    public void Interrupted_assassin_loses_its_kunai_and_can_be_hit_again()
    {
        var assassin = Spawn<MutantAssassin>("MutantAssassin", 8);
        Arena.Begin<MutantAssassinKunaiThrow>(assassin);
        Assert.True(arena.RunUntil(() => !assassin.getDmgBox.IsOn, 3), "the assassin never vanishes");
        Assert.Single(Flying<GoblinAssassinKunai>());

        // No frame runs between this call and the two checks, so cancelling itself must remove the
        // kunai and switch the damage box on again.
        assassin.CancelAttack();
        Assert.Empty(Flying<GoblinAssassinKunai>());
        Assert.True(assassin.getDmgBox.IsOn);
    }

    [Fact]
    public void Mage_finishes_its_turtle_attack_despite_constant_hit_stops()
    {
        var mage = Spawn<MutantMage>("MutantMage", 3);
        Arena.Begin<MutantMageHellTurtle>(mage);
        mage.FaceCheck(arena.Player.Position.X);
        var frame = 0;
        Assert.True(arena.RunUntil(() => arena.Player.GetEffectHandler().IsBurning, 2.5, () =>
        {
            // The counter rises on each call, so holds come at frames 0, 12, 24 and so on, about
            // 13 in the 150 frames of 2.5 seconds. An attack that started over at each hold would
            // not burn the player in time.
            if (frame++ % 12 == 0) mage.animControl.Hold(3);
        }));
    }

    /// <summary>Raised hands are above it, and high arcs end at it.</summary>
    [Fact]
    public void Platform_overhead_does_not_protect_hunters_from_throws()
    {
        arena.Player.canNotGetCC = true;
        // The platform is centred 4 to the right and is 10 wide, so it spans -1 to 9 and covers
        // both the hunter at 0 and an enemy at 8.
        Arena.Ground(arena.Player.Position + new Vector2(4, 4), new Vector2(10, 0.3f), isOneWay: true);
        // All three throws are tried before the one assertion, so a failure shows which of them
        // missed.
        var (axe, mace) = (Hits<MutantGuardiantAxeThrow>("MutantGuardian"), Hits<MaceThrow>("MutantWarrior"));
        Assert.Equal((true, true, true), (axe, mace, Hits<MutantWarriorFireSpit>("MutantWarrior")));

        bool Hits<TMove>(string template) where TMove : EnemyMove
        {
            var enemy = arena.Duel(template, away: 8);
            // Health is filled up for each throw, so damage from the one before cannot count as a
            // hit.
            var health = arena.Player.currentHp = arena.Player.cInfo.hp = Arena.Sturdy;
            Arena.Begin<TMove>(enemy);
            return arena.RunUntil(() => arena.Player.currentHp < health, 3, () => enemy.rb.Velocity = default);   // the ogre would also run into the hunter
        }
    }

    [Fact]
    public void Hit_gatekeeper_blocks_then_strikes_back_and_lowers_its_gate()
    {
        var guardian = Spawn<MutantGuardiant>("MutantGuardian", 3);
        guardian.CancelAttack();
        var own = guardian.cInfo.reduceDmgFront;
        // The reduction works on hits from the front, so the guardian has to face the hunter
        // before it is hit.
        guardian.FaceCheck(arena.Player.Position.X);
        guardian.Hurt(1, arena.Player);
        Assert.Equal(100, guardian.cInfo.reduceDmgFront);

        var before = guardian.currentHp;
        arena.Player.GetAttackHandler().Attack(guardian, isFinalAttack: false, isUpdate: false, hit: null);
        Assert.Equal(before, guardian.currentHp);

        Assert.True(arena.RunUntil(() => Flying<MageOrbSkill>().Length > 0, 4), "no counterattack follows");
        // The block ends with the counterattack: once an orb is in the air, the reduction must be
        // back at the value read before the first hit.
        Assert.Equal(own, guardian.cInfo.reduceDmgFront);
    }

    [Fact]
    public void Gatekeeper_interrupted_in_its_leap_notices_its_landing()
    {
        var guardian = Spawn<MutantGuardiant>("MutantGuardian", 6);
        Arena.Begin<MutantGuardiantDeathJump>(guardian);
        Assert.True(arena.RunUntil(() => guardian.isAirborne, 5), "the gatekeeper does not leap");
        arena.Run(0.1);
        // Cancelling the leap must not end the airborne state; only the landing may do so, and it
        // has to be noticed within 1.2 seconds.
        guardian.CancelAttack();
        Assert.True(guardian.isAirborne);
        Assert.True(arena.RunUntil(() => !guardian.isAirborne, 1.2), $"in the air at {guardian.Position}");
    }

    [Fact]
    public void Gatekeeper_killed_while_blocking_does_not_strike_back()
    {
        var guardian = Spawn<MutantGuardiant>("MutantGuardian", 3);
        guardian.CancelAttack();
        guardian.Hurt(1, arena.Player);
        guardian.Hurt(int.MaxValue / 2, arena.Player);

        // Waits the same 4 seconds in which a living guardian has to strike back.
        Assert.False(arena.RunUntil(() => Flying<MageOrbSkill>().Length > 0, 4));
    }

    [Fact]
    public void Gatekeeper_sets_another_mutant_on_fire_until_it_dies()
    {
        var guardian = Spawn<MutantGuardiant>("MutantGuardian", 12);
        var archer = Spawn<MutantArcher>("MutantArcher", 14);
        guardian.rb.Velocity = default;   // it may be leaping
        // In the guardian's own place the archer is within the aura, whatever its reach.
        archer.Object.Position = guardian.Position;
        Arena.Begin<MutantGuardiantFireAura>(guardian);
        Assert.True(arena.RunUntil(() => archer.GetMutantHolder()!.isBurning, 3), "the archer does not burn");
        Assert.False(guardian.GetMutantHolder()!.isBurning);
        Assert.True(arena.RunUntil(() => archer.currentHp < archer.cInfo.hp, 2), "its own fire does not hurt");

        archer.Hurt(int.MaxValue / 2, arena.Player);
        // Checked without running a frame, so death itself has to put the fire out.
        Assert.False(archer.GetMutantHolder()!.isBurning);
    }

    [Fact]
    public void Hunter_beside_a_mutant_can_get_away_when_it_catches_fire()
    {
        var archer = Spawn<MutantArcher>("MutantArcher", 1);
        archer.CancelAttack();
        // A frozen archer does not attack, so a loss of health can only come from its fire.
        archer.SetFreeze(true);
        var health = arena.Player.currentHp;
        archer.GetMutantHolder()!.Burning(archer);
        // The fire must spare the hunter for 0.4 seconds and hurt within the next 0.3, thus
        // between 0.4 and 0.7 seconds after it began.
        arena.Run(0.4);
        Assert.Equal(health, arena.Player.currentHp);
        Assert.True(arena.RunUntil(() => arena.Player.currentHp < health, 0.3), "the fire does not hurt");
    }

    [Fact]
    public void Line_of_fire_burns_a_hunter_behind_the_enemy_that_draws_it()
    {
        var soldier = Spawn<MutantSoldier>("MutantSoldier", 6);
        soldier.SetFreeze(true);
        var fire = PoolingManager.Instance!.GetEnemySlashBurn();
        fire.SetUp(soldier, burnDamage: 10, burnTime: 2, timeBetweenBurn: 0.5f);
        arena.Run(0.5);
        Assert.False(arena.Player.GetEffectHandler().IsBurning);

        // Takes the soldier from 6 on the right to 6 on the left, so the line it has drawn now
        // runs across the hunter at 0.
        soldier.Position -= new Vector2(12, 0);
        Assert.True(arena.RunUntil(() => arena.Player.GetEffectHandler().IsBurning, 0.5));
        fire.NextPhase();
        Assert.True(arena.RunUntil(() => !fire.Object.Shown, 4));
    }

    [Fact]
    public void Thrown_bottle_sets_the_ground_on_fire()
    {
        var bomber = Spawn<MutantBomber>("MutantBomber", 7);
        Arena.Begin<MutantBomberMotolov>(bomber);
        Assert.True(arena.RunUntil(() => Flying<BomberMolotov>().Length > 0, 3));
        // Keeps the bottle itself from hurting the hunter, so the burning seen later comes from
        // the ground.
        arena.Player.isVulnerable = false;
        Assert.True(arena.RunUntil(static () => Arena.All<EnemyFirePit>().Count > 0, 3), "nothing burns");
        arena.Player.isVulnerable = true;
        Assert.True(arena.RunUntil(() => arena.Player.GetEffectHandler().IsBurning, 2));
    }

    [Fact]
    public void Burning_ground_goes_out_with_the_death_of_its_enemy()
    {
        var soldier = Spawn<MutantSoldier>("MutantSoldier", 7);
        soldier.SetFreeze(true);
        var place = arena.Player.Position + new Vector2(3, 0);
        PoolingManager.Instance!.GetEnemyFirePit().SetUp(soldier, place, new ComboHit(100, [], 0), aliveTime: 5);
        arena.Run(0.5);
        var health = arena.Player.currentHp;

        soldier.Dead();
        arena.Run(0.1);
        // The pit was set up for 5 seconds, and only 0.6 have passed. Without the soldier's death
        // it would still burn during the 1.5 seconds the hunter now stands in it.
        arena.Player.Position = place;
        arena.Run(1.5);

        Assert.Equal(health, arena.Player.currentHp);
        Assert.Empty(Arena.All<EnemyFirePit>());
    }

    [Fact]
    public void Ogre_runs_on_below_a_platform_at_chest_height()
    {
        var ogre = Spawn<MutantWarrior>("MutantWarrior", 6);
        // The platform hangs 3 in front of the ogre, halfway to the hunter, and just above the
        // middle of its body.
        new GameObject("Platform") { Position = ogre.GetMidPos() + new Vector2(-3, 0.1f) }.Add(new StagePlatform());
        ogre.FaceCheck(arena.Player.Position.X);
        Arena.Begin<MutantWarriorMadSmash>(ogre);
        Assert.True(arena.RunUntil(() => arena.Player.currentHp < arena.Player.GetMaxHealth(), 3), $"the ogre stays {ogre.GetDistance()} away");
    }

    [Fact]
    public void Archer_comes_closer_after_two_shots_in_vain()
    {
        var archer = Spawn<MutantArcher>("MutantArcher", 9.5f);
        arena.Player.isVulnerable = false;
        // The archer has to keep its distance for 3 seconds while its shots do nothing, and come
        // closer than 6 within the following 9.
        Assert.False(arena.RunUntil(() => archer.GetDistance() < 6, 3), "the archer does not shoot first");
        Assert.True(arena.RunUntil(() => archer.GetDistance() < 6, 9), $"the archer stays {archer.GetDistance()} away");
    }

    [Fact]
    public void Thrown_objects_are_removed_before_the_next_stage()
    {
        var king = Spawn<MutantBomber>("MutantBomber", 8);
        Arena.Begin<MutantBomberMotolov>(king);
        Assert.True(arena.RunUntil(() => Flying<BomberMolotov>().Length > 0, 3), "the king does not throw");
        Controller.ClearSpawner();
        // Searches for the base class, so a thrown object of another kind would fail the test too.
        Assert.Empty(Flying<ThrowInf>());
    }

    [Fact]
    public void Mutant_killed_by_its_own_fire_counts_for_the_last_attacker()
    {
        var soldier = Spawn<MutantSoldier>("MutantSoldier", 6);
        Character? killer = null;
        void Record(Character fallen, Character? by, int skill) { if (fallen == soldier) killer = by; }
        // The event is static and outlives the arena. The handler is therefore taken off before
        // the assertions, as a failing one would skip that step.
        Character.onDie += Record;
        soldier.HurtByProjectile(1, arena.Player, arena.Player.Object);
        soldier.GetMutantHolder()!.Burning(soldier);
        // The projectile has made the player the last attacker; with 1 health left, the next
        // damage from the fire kills.
        soldier.currentHp = 1;
        arena.RunUntil(() => killer != null, 6);
        Character.onDie -= Record;
        Assert.Same(arena.Player, killer);
        Assert.True(soldier.wasHitByBow);
    }

    [Fact]
    public void Soldier_sets_itself_on_fire_once_if_it_survives_long_enough()
    {
        // Lets the clock move on first, so a skill that counted from zero instead of from the
        // soldier's entry would start too early.
        arena.Run(5);
        var entered = Clock.Now;
        var soldier = Spawn<MutantSoldier>("MutantSoldier", 2);
        var moves = soldier.GetMutantHolder()!;
        var skill = moves.TriggeredMove<MutantBurningSkill>()!;
        skill.timeToBurn = 4;

        var (casts, was, first) = (0, false, 0.0);
        arena.Run(15, () =>
        {
            arena.Player.currentHp = arena.Player.GetMaxHealth();
            // Counts only changes from inactive to active: false, true, true, false, true makes
            // two casts. The old value of casts is compared, so only the first cast sets the time.
            if (skill.isActivating && !was && casts++ == 0) first = Clock.Now - entered;
            was = skill.isActivating;
        });
        Assert.Equal((1, true), (casts, moves.isBurning));
        Assert.InRange(first, 4, 8);
    }
}
