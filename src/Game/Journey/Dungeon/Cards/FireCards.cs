using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.Cards;

/// <summary>
/// A card that sets enemies on fire. Its three numbers are the damage in percent of attack, the duration in seconds, and the seconds
/// between two burns.
/// </summary>
public abstract class FireCard : BuffCardSO
{
    /// <summary>Always 0: fire cards have no levels.</summary>
    public override int GetBonus(int level) => 0;

    /// <summary>The total damage of a fire, whose first burn comes at once, and its duration.</summary>
    protected override object[] Figures(int level) => [rates[0] * (1 + rates[1] / rates[2]), rates[1]];
}

/// <summary>A dash on the ground leaves a line of fire.</summary>
public sealed class FireSlash_SO : FireCard
{
    public override bool OnDash(PlayerController hunters, int level)
    {
        if (hunters.isAirborne) return false;
        PoolingManager.Instance?.GetEnemySlashBurn()
            .SetUp(hunters, rates[0], rates[1], rates[2], static one => one is PlayerController { isDashing: true, isAirborne: false });
        return true;
    }
}

/// <summary>Rovo's hits set enemies on fire.</summary>
public sealed class Ignite_SO : FireCard
{
    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (!hit.IsRovo) return false;
        var burns = hit.Target.GetEffectHandler();
        var before = burns.burnCount;
        burns.ApplyBurnDamage(hit.Hunters, rates[1], rates[2], rates[0]);
        return burns.burnCount > before;
    }
}
