using System.Numerics;
using Engine;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Mutants;
using Game.Fight.Enemies.Projectiles;
using Game.Fight.EnemyMoves.Mutants;
using Game.Tests.Fight.Combat;

namespace Game.Tests.Fight.Enemies;

/// <summary>What mutants do beyond playing their moves.</summary>
public sealed class MutantTests : IDisposable
{
    readonly Arena arena = new();

    public MutantTests() => arena.Enemy.Clear();

    public void Dispose() => arena.Dispose();

    T Call<T>(string template, float away) where T : MutantEnemy => (T)arena.LetIn(arena.Call(template, away));

    static T[] Flying<T>() where T : ThrowInf => [.. World.Find("Shots")!.AllBelow<T>(includeHidden: false)];

    [Fact]
    public void An_assassin_who_is_interrupted_takes_the_kunai_along_and_can_be_struck_again()
    {
        var assassin = Call<MutantAssassin>("MutantAssassin", 8);
        Arena.Begin<MutantAssassinKunaiThrow>(assassin);
        Assert.True(arena.RunUntil(() => !assassin.getDmgBox.IsOn, 3), "it never vanishes");
        Assert.Single(Flying<GoblinAssassinKunai>());

        assassin.CancelAttack();
        Assert.Empty(Flying<GoblinAssassinKunai>());
        Assert.True(assassin.getDmgBox.IsOn);
    }

    [Fact]
    public void Blows_may_hold_a_turtle_up_but_its_fire_still_comes()
    {
        var mage = Call<MutantMage>("MutantMage", 3);
        Arena.Begin<MutantMageHellTurtle>(mage);
        mage.FaceCheck(arena.Player.Position.X);
        var frame = 0;
        Assert.True(arena.RunUntil(() => arena.Player.GetEffectHandler().IsBurning, 2.5, () =>
        {
            if (frame++ % 12 == 0) mage.animControl.Hold(3);
        }));
    }

    [Fact]
    public void A_gatekeeper_answers_a_hit_with_its_gate_and_lowers_it_again()
    {
        var guardian = Call<MutantGuardiant>("MutantGuardian", 3);
        guardian.CancelAttack();
        var own = guardian.cInfo.reduceDmgFront;
        guardian.FaceCheck(arena.Player.Position.X);
        guardian.Hurt(1, arena.Player);
        Assert.Equal(100, guardian.cInfo.reduceDmgFront);

        var before = guardian.currentHp;
        arena.Player.GetAttackHandler().Attack(guardian, isFinalAttack: false, isUpdate: false, hit: null);
        Assert.Equal(before, guardian.currentHp);

        Assert.True(arena.RunUntil(() => Flying<MageOrbSkill>().Length > 0, 4), "no answer follows");
        Assert.Equal(own, guardian.cInfo.reduceDmgFront);
    }

    [Fact]
    public void A_gatekeeper_beaten_out_of_its_leap_knows_when_it_has_landed()
    {
        var guardian = Call<MutantGuardiant>("MutantGuardian", 6);
        Arena.Begin<MutantGuardiantDeathJump>(guardian);
        Assert.True(arena.RunUntil(() => guardian.isAirborne, 5), "it does not leap");
        arena.Run(0.1);
        guardian.CancelAttack();
        Assert.True(guardian.isAirborne);
        Assert.True(arena.RunUntil(() => !guardian.isAirborne, 1.2), $"in the air at {guardian.Position}");
    }

    [Fact]
    public void A_gatekeeper_killed_behind_its_gate_answers_no_more()
    {
        var guardian = Call<MutantGuardiant>("MutantGuardian", 3);
        guardian.CancelAttack();
        guardian.Hurt(1, arena.Player);
        guardian.Hurt(int.MaxValue / 2, arena.Player);

        Assert.False(arena.RunUntil(() => Flying<MageOrbSkill>().Length > 0, 4));
    }

    [Fact]
    public void A_gatekeeper_sets_its_neighbour_on_fire_until_that_one_dies()
    {
        var guardian = Call<MutantGuardiant>("MutantGuardian", 12);
        var archer = Call<MutantArcher>("MutantArcher", 14);
        guardian.rb.Velocity = default;   // it may be leaping
        archer.Object.Position = guardian.Position;
        Arena.Begin<MutantGuardiantFireAura>(guardian);
        Assert.True(arena.RunUntil(() => archer.GetMutantHolder()!.isBurning, 3), "the archer does not burn");
        Assert.False(guardian.GetMutantHolder()!.isBurning);
        Assert.True(arena.RunUntil(() => archer.currentHp < archer.cInfo.hp, 2), "its own fire does not hurt");

        archer.Hurt(int.MaxValue / 2, arena.Player);
        Assert.False(archer.GetMutantHolder()!.isBurning);
    }

    [Fact]
    public void A_line_of_fire_burns_whoever_stands_behind_the_enemy_that_draws_it()
    {
        var soldier = Call<MutantSoldier>("MutantSoldier", 6);
        soldier.SetFreeze(true);
        var fire = PoolingManager.Instance!.GetEnemySlashBurn();
        fire.SetUp(soldier, burnDamage: 10, burnTime: 2, timeBetweenBurn: 0.5f);
        arena.Run(0.5);
        Assert.False(arena.Player.GetEffectHandler().IsBurning);

        soldier.Position -= new Vector2(12, 0);
        Assert.True(arena.RunUntil(() => arena.Player.GetEffectHandler().IsBurning, 0.5));
        fire.NextPhase();
        Assert.True(arena.RunUntil(() => !fire.Object.Shown, 4));
    }

    [Fact]
    public void A_bottle_sets_the_ground_alight_and_burns_who_walks_in()
    {
        var bomber = Call<MutantBomber>("MutantBomber", 7);
        Arena.Begin<MutantBomberMotolov>(bomber);
        Assert.True(arena.RunUntil(() => Flying<BomberMolotov>().Length > 0, 3));
        arena.Player.isVulnerable = false;
        Assert.True(arena.RunUntil(static () => Arena.All<EnemyFirePit>().Count > 0, 3), "nothing burns");
        arena.Player.isVulnerable = true;
        Assert.True(arena.RunUntil(() => arena.Player.GetEffectHandler().IsBurning, 2));
    }

    [Fact]
    public void Nothing_that_was_thrown_is_left_for_the_next_stage()
    {
        var king = Call<MutantBomber>("MutantBomber", 8);
        Arena.Begin<MutantBomberMotolov>(king);
        Assert.True(arena.RunUntil(() => Flying<BomberMolotov>().Length > 0, 3), "he does not throw");
        Controller.ClearSpawner();
        Assert.Empty(Flying<ThrowInf>());
    }

    [Fact]
    public void Who_burns_to_death_in_its_own_fire_falls_to_who_has_beaten_it()
    {
        var soldier = Call<MutantSoldier>("MutantSoldier", 6);
        Character? killer = null;
        void Note(Character fallen, Character? by, int skill) { if (fallen == soldier) killer = by; }
        Character.onDie += Note;
        soldier.HurtByProjectile(1, arena.Player, arena.Player.Object);
        soldier.GetMutantHolder()!.Burning(soldier);
        soldier.currentHp = 1;
        arena.RunUntil(() => killer != null, 6);
        Character.onDie -= Note;
        Assert.Same(arena.Player, killer);
        Assert.True(soldier.isShot);
    }

    [Fact]
    public void A_soldier_sets_itself_on_fire_once_when_nobody_beats_it_in_time()
    {
        arena.Run(5);
        var entered = Clock.Now;
        var soldier = Call<MutantSoldier>("MutantSoldier", 2);
        var moves = soldier.GetMutantHolder()!;
        var skill = moves.TriggeredMove<MutantBurningSkill>()!;
        skill.timeToBurn = 4;

        var (casts, was, first) = (0, false, 0.0);
        arena.Run(15, () =>
        {
            arena.Player.currentHp = arena.Player.GetMaxHealth();
            if (skill.isActivating && !was && casts++ == 0) first = Clock.Now - entered;
            was = skill.isActivating;
        });
        Assert.Equal((1, true), (casts, moves.isBurning));
        Assert.InRange(first, 4, 8);
    }
}
