/*
 * Holds the attack key against each boss for 20 simulated seconds and requires that it still
 * wounds the hunter at least five times.
 */
using Engine.Input;
using Game.Tests.Combat;

namespace Game.Tests.Enemies;

public sealed class BossTests
{
    [Theory, InlineData("GoblinSamurai"), InlineData("FemaleSamurai"), InlineData("CannonApe")]
    public void Strikes_back_however_fast_the_blows_come(string template)
    {
        using var arena = new Arena();
        arena.Enemy.Clear();
        var boss = arena.Call(template, away: 2.5f, isBoss: true);
        var wounds = 0;

        arena.Set(Key.J, true);
        arena.RunUntil(static () => false, seconds: 20, () =>
        {
            // Hits that land between two calls count as one wound; refilling both healths keeps
            // the fight going.
            if (arena.Player.currentHp < arena.Player.GetMaxHealth()) wounds++;
            arena.Player.currentHp = arena.Player.GetMaxHealth();
            boss.currentHp = boss.GetMaxHealth();
        });
        arena.Set(Key.J, false);

        Assert.True(wounds >= 5, $"{wounds} wounds in 20 seconds");
    }
}
