namespace Game.Fight.Combat.Damage;

/// <summary>What a hit can do to a fighter besides damage. Tables use the numbers.</summary>
public enum BattleEffectType
{
    None, Stun, Burn, Bleed, Poison, ArmorBreak, Blast, Knockback, Knockup, Slow, AirborneKnockup, EnemyBurn, IncreaseDamage, ArmorMelt, GetHit,
}

/// <summary>One status effect that a hit carries.</summary>
public sealed class GameStatusEffect(BattleEffectType status, float duration = 0, float value = 0, float tick = 0)
{
    public readonly BattleEffectType statusEffectName = status;

    /// <summary>Seconds.</summary>
    public readonly float duration = duration;

    /// <summary>An impulse or a percentage, depending on the kind.</summary>
    public readonly float value = value;

    /// <summary>Seconds between two ticks of a burn.</summary>
    public readonly float timeDelayBetweetTwoTime = tick;
}

/// <summary>Styles of a dungeon run that other code has to know about.</summary>
public enum StyleBuffType { Piercing, MoreBuff1, TwinTactic, CommonPlay }
