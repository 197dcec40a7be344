using Engine.Input;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Bosses;
using Game.Fight.Enemies.Mutants;
using Game.Fight.EnemyMoves.Bosses;
using Game.Tests.Fight.Combat;

namespace Game.Tests.Fight.Enemies;

public sealed class BossTests
{
    [Theory, InlineData("GoblinSamurai"), InlineData("FemaleSamurai"), InlineData("CannonApe")]
    public void Strikes_back_however_fast_the_blows_come(string template)
    {
        using var arena = new Arena();
        var boss = Meet<BossEnemy>(arena, template, away: 2.5f);
        var wounds = 0;

        arena.Set(Key.J, true);
        var strikesBack = arena.RunUntil(() => wounds >= 5, seconds: 45, () =>
        {
            if (arena.Player.currentHp < arena.Player.GetMaxHealth()) wounds++;
            arena.Player.currentHp = arena.Player.GetMaxHealth();
            boss.currentHp = boss.GetMaxHealth();
        });
        arena.Set(Key.J, false);

        Assert.True(strikesBack, $"only {wounds} wounds");
    }

    [Fact]
    public void Roars_at_half_its_health_and_rests_less_from_then_on()
    {
        using var arena = new Arena();
        var boss = Meet<BossEnemy>(arena, "FemaleSamurai");
        arena.LetIn(boss);

        boss.currentHp = boss.GetMaxHealth() / 2 - 1;
        Assert.True(arena.RunUntil(() => boss.isInSecondAct && boss.RestFactor < 1, 6));
        Assert.True(arena.RunUntil(() => boss.attackHolder!.isAttacking, 10), "it never strikes again");
    }

    /// <summary>The roof comes back, so it strikes twice. It flies over whoever dares to stay close.</summary>
    [Theory, InlineData(9, 2), InlineData(3, 0)]
    public void The_samurai_falls_twice_and_throws_his_roof_in_between(float away, int blows)
    {
        using var arena = new Arena();
        var samurai = Meet<EnemyGoblinSamurai>(arena, "GoblinSamurai", away);
        var (deaths, wounds, health) = (0, 0, arena.Player.currentHp);
        void Count(Character fallen, Character? by, int skill) { if (fallen == samurai) deaths++; }
        Character.onDie += Count;
        arena.LetIn(samurai);

        samurai.Hurt(int.MaxValue / 2, arena.Player);
        Assert.False(arena.RunUntil(() => !samurai.CanBeHurt && deaths > 0, 2), "his first fall counts");
        Assert.True(arena.RunUntil(() => samurai.isInSecondAct && samurai.CanBeHurt, 8), "he does not get up");
        Assert.InRange(samurai.currentHp, samurai.GetMaxHealth() * 2 / 5, samurai.GetMaxHealth() * 3 / 5);

        var moves = (BossHolder)samurai.attackHolder!;
        Assert.True(arena.RunUntil(() => moves.TriggeredMove<GoblinSamuraiRoofThrow>()!.isRest, 10, CountWounds), "the roof does not come back");
        Assert.Equal(blows, wounds);

        samurai.Hurt(int.MaxValue / 2, arena.Player);
        Assert.True(arena.RunUntil(() => !samurai.Object.Shown, 10));
        Character.onDie -= Count;
        Assert.Equal(1, deaths);

        void CountWounds()
        {
            if (arena.Player.currentHp < health) wounds++;
            arena.Player.currentHp = health;
        }
    }

    [Fact]
    public void The_apes_goblins_step_out_where_they_land_and_leave_no_room_for_more()
    {
        using var arena = new Arena();
        var ape = Meet<KingKong>(arena, "CannonApe");

        Assert.True(arena.RunUntil(() => ape.ChildrenAlive == 3, 20, KeepAlive));
        arena.Run(25, KeepAlive);
        Assert.Equal(3, ape.ChildrenAlive);

        foreach (var goblin in ape.listChildren.ToList()) goblin.Hurt(int.MaxValue / 2, arena.Player);
        Assert.True(arena.RunUntil(() => ape.ChildrenAlive > 0, 40, KeepAlive), "nobody comes for the fallen");
        Assert.Equal(ape.listChildren.Distinct(), ape.listChildren);

        void KeepAlive() => arena.Player.currentHp = arena.Player.GetMaxHealth();
    }

    [Fact]
    public void The_bomb_king_runs_from_who_comes_close_but_not_for_ever()
    {
        using var arena = new Arena();
        var king = Meet<MutantBomber>(arena, "MutantBomber");
        arena.LetIn(king);

        Assert.True(arena.RunUntil(() => king.isMoving, 6, Cling), "he does not run");
        Assert.True(arena.RunUntil(() => king.attackHolder!.isActivating, 3, Cling), "he never throws");

        void Cling()
        {
            arena.Player.currentHp = arena.Player.GetMaxHealth();
            arena.Player.Object.Position = king.Object.Position - new System.Numerics.Vector2(1, 0);
        }
    }

    [Fact]
    public void The_bomb_kings_death_counts_once_and_not_before_his_goblins_are_gone()
    {
        using var arena = new Arena();
        var king = Meet<MutantBomber>(arena, "MutantBomber");
        var deaths = 0;
        void Count(Character fallen, Character? by, int skill) { if (fallen == king) deaths++; }
        Character.onDie += Count;

        Assert.True(arena.RunUntil(() => king.listChildren.Count == 3, 20, KeepAlive));
        king.Hurt(int.MaxValue / 2, arena.Player);
        arena.Run(8, KeepAlive);
        Assert.Equal(0, deaths);

        foreach (var goblin in king.listChildren.ToList()) goblin.Hurt(int.MaxValue / 2, arena.Player);
        Assert.True(arena.RunUntil(() => !king.Object.Shown, 10, KeepAlive));
        arena.Run(6);
        Character.onDie -= Count;
        Assert.Equal(1, deaths);

        void KeepAlive() => arena.Player.currentHp = arena.Player.GetMaxHealth();
    }

    /// <summary>The boss and nobody else.</summary>
    static T Meet<T>(Arena arena, string boss, float away = 8) where T : BossEnemy
    {
        arena.Enemy.Clear();
        return (T)arena.Call(boss, away, isBoss: true);
    }
}
