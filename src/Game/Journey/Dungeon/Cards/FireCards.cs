using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies;

namespace Game.Journey.Dungeon.Cards;

/// <summary>Enemies burn by this card, so that others can live on fires.</summary>
interface ILightsFires;

/// <summary>A dash leaves a line of fire. Its three numbers: percent of attack, seconds, seconds between two burns.</summary>
public sealed class FireSlash_SO : BuffCardSO, ILightsFires
{
    public override int GetBonus(int level) => 0;
    protected override object[] Figures(int level) => [rates[0] / rates[2]];

    public override bool OnDash(PlayerController hunters, int level)
    {
        if (hunters.isAirborne) return false;
        PoolingManager.Instance?.Take<FireLine>(nameof(FireLine)).SetUp(hunters, this);
        return true;
    }
}

/// <summary>Rovo's hits burn, with the same three numbers.</summary>
public sealed class Ignite_SO : BuffCardSO, ILightsFires
{
    public override int GetBonus(int level) => 0;
    protected override object[] Figures(int level) => [rates[0] / rates[2]];

    public override bool OnAttack(in Blow blow, int level, ref int bonus)
    {
        if (!blow.IsRovo) return false;
        var burns = blow.Target.GetEffectHandler();
        var before = burns.burnCount;
        burns.ApplyBurnDamage(blow.Hunters, rates[1], rates[2], rates[0]);
        return burns.burnCount > before;
    }
}
