namespace Game.Fight.Combat.Damage;

/// <summary>
/// What a hit or card can do to a fighter besides damage. Also colours damage numbers. Tables use the values as numbers. Stun,
/// Bleed, Poison and Slow have no effect yet.
/// </summary>
public enum BattleEffectType
{
    None,
    Stun,
    Burn,   // of a hunter's hit: deals part of the hunter's attack with every tick
    Bleed,   // only colours the damage of a card
    Poison,
    ArmorBreak,   // less defence, by a card of Zeduz
    Blast,   // only colours the damage of explosions and some cards
    Knockback,   // pushes the fighter back and to the ground
    Knockup,   // throws the fighter into the air
    Slow,
    AirborneKnockup,   // keeps a thrown fighter in the air
    EnemyBurn,   // of an enemy's hit: takes part of the victim's own health, more with each hit
    IncreaseDamage,   // marks the hunters while a card makes their hits stronger, for a card that adds to that
    ArmorMelt,   // less defence, by another card than ArmorBreak
    GetHit,   // staggers the fighter regardless of its poise
}

/// <summary>One status effect that a hit carries.</summary>
public sealed class GameStatusEffect(BattleEffectType status, float duration = 0, float value = 0, float tick = 0)
{
    public readonly BattleEffectType statusEffectName = status;

    /// <summary>Seconds that a burn by a hunter lasts. Other kinds ignore it.</summary>
    public readonly float duration = duration;

    /// <summary>Burns by hunters: percent of the attack per tick. Throws: impulse or upward speed. Others ignore it.</summary>
    public readonly float value = value;

    /// <summary>Seconds between two ticks of a burn by a hunter.</summary>
    public readonly float timeDelayBetweetTwoTime = tick;
}

/// <summary>Styles of a dungeon run that other code has to know about.</summary>
public enum StyleBuffType
{
    Piercing,   // arrows pierce enemies
    MoreBuff1,   // the player may take two cards of an offer
    TwinTactic,   // the player cannot swap the hunters
    CommonPlay,   // simple cards are stronger
}
