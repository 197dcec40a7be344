using System.Numerics;
using Engine;
using Engine.Time;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.Cards;

// Cards that make certain hits stronger

/// <summary>Zeduz deals more damage for every fire on his target.</summary>
public sealed class Melt_SO : BuffCardSO
{
    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        var fires = hit.IsZeduz ? hit.Target.GetEffectHandler().burnCount : 0;
        bonus += fires * rates[level];
        return fires > 0;
    }
}

/// <summary>The last shot of Rovo's combo deals more damage and explodes.</summary>
public sealed class BlastFire_SO : BuffCardSO
{
    const float Radius = 2;   // of the explosion, in units

    readonly Blast blast = new();

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (!hit.IsRovo || !hit.EndsCombo) return false;
        bonus += rates[level];
        blast.Burst(hit.Hunters, hit.Target.Position, Radius, (int)((long)hit.Hunters.cInfo.attack * rates[level] / 100));
        return true;
    }
}

/// <summary>
/// The first hit within ten seconds after a dash deals more damage; until then the weapon glows. A dash also counts as a damage
/// boost of one second for other cards.
/// </summary>
public sealed class PowerSwing_SO : BuffCardSO
{
    const float Seconds = 10;   // after a dash, in which a hit is boosted

    double boostEnds;   // game time at which the boost ends; 0 once it is used
    Effecter? glow;

    /// <summary>Boosts the next hit and lights up the weapon.</summary>
    public override bool OnDash(PlayerController hunters, int level)
    {
        boostEnds = Clock.Now + Seconds;
        hunters.GetEffectHandler().ApplySilently(BattleEffectType.IncreaseDamage, 1);
        LightUpWeapon(hunters);
        return false;   // shown at that hit
    }

    /// <summary>Lights up the other hunter's weapon instead.</summary>
    public override bool OnSwap(PlayerController hunters, int level)
    {
        if (glow is not null) LightUpWeapon(hunters);
        return false;
    }

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        StopGlow();
        if (Clock.Now >= boostEnds) return false;
        boostEnds = 0;
        bonus += rates[level];
        return true;
    }

    /// <summary>Ends the glow when the time for a boosted hit is over.</summary>
    public override bool OnSecond(PlayerController hunters, int level)
    {
        if (Clock.Now >= boostEnds) StopGlow();
        return false;
    }

    public override void Clear(PlayerController hunters)
    {
        boostEnds = 0;
        StopGlow();
    }

    void LightUpWeapon(PlayerController hunters)
    {
        StopGlow();
        glow = EffectManager.Instance?.Glow(hunters.isRanger ? "charge-bow" : "charge-blade", hunters.WeaponPoint, 0.7f);
    }

    void StopGlow()
    {
        glow?.ImediatelyStop();
        glow = null;
    }
}

/// <summary>Hits deal more damage for 3 s after a swap, and while any other damage boost is active.</summary>
public sealed class Tagteam_SO : BuffCardSO
{
    const float Seconds = 3;   // how long the boost lasts after a swap

    public override bool OnSwap(PlayerController hunters, int level)
    {
        if (EffectManager.Instance is not { } effects) return false;
        var aura = effects.Glow(hunters.currentCharacter == PlayerController.Zeduz ? "aura-zeduz" : "wind-rovo", hunters.Object, 0.6f);
        hunters.GetEffectHandler().RemoveEffect(BattleEffectType.IncreaseDamage);   // a shorter boost must not replace this one
        hunters.GetEffectHandler().ApplyEffect(BattleEffectType.IncreaseDamage, aura, Seconds);
        return true;
    }

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (!hit.Hunters.GetEffectHandler().IsEffectApplied(BattleEffectType.IncreaseDamage)) return false;
        bonus += rates[level];
        return true;
    }
}

/// <summary>Rovo deals more damage to near targets.</summary>
public sealed class CloseQuarter_SO : BuffCardSO
{
    const float ShortRange = 7;   // units

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (!hit.IsRovo || Vector2.Distance(hit.Hunters.Position, hit.Target.Position) > ShortRange) return false;
        bonus += rates[level];
        return true;
    }
}

/// <summary>Some of Rovo's hits deal double damage.</summary>
public sealed class MightyEnergy_SO : BuffCardSO
{
    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (!hit.IsRovo || Dice.Range(0, 100) >= rates[level]) return false;
        bonus += 100;
        return true;
    }
}

/// <summary>
/// The last hit of Zeduz's combo deals more damage, and counts as a damage boost of one second for other cards.
/// </summary>
public sealed class StrongWill_SO : BuffCardSO
{
    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (!hit.IsZeduz || !hit.EndsCombo) return false;
        hit.Hunters.GetEffectHandler().ApplySilently(BattleEffectType.IncreaseDamage, 1);
        bonus += rates[level];
        return true;
    }
}

// Cards that weaken armour

/// <summary>
/// Weakens an enemy's armour by a percentage. All the hunters' hits on that enemy also deal half that percentage more damage.
/// </summary>
public abstract class ArmourCard : BuffCardSO
{
    protected override object[] Figures(int level) => [rates[level], BonusOn(rates[level])];

    /// <summary>Additional damage to an enemy with weakened armour. Both are percentages.</summary>
    public static int BonusOn(int brokenArmour) => brokenArmour / 2;
}

/// <summary>Zeduz's hits weaken armour.</summary>
public sealed class Armorbreaker_SO : ArmourCard
{
    const float Seconds = 8;   // how long the armour stays weak

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus) =>
        hit.IsZeduz && hit.Target.GetEffectHandler().BreakArmour(rates[level], Seconds, BattleEffectType.ArmorBreak);
}

/// <summary>Rovo's first hit after she begins her first skill weakens armour.</summary>
public sealed class ArmorMelt_SO : ArmourCard
{
    const float Seconds = 10;   // how long the armour stays weak

    bool isReady;   // the next hit weakens armour

    public override int? NeededSkill => 0;

    /// <summary>Notes whether the next hit weakens armour.</summary>
    public override bool OnSkill(PlayerController hunters, int skill, int level)
    {
        isReady = skill == NeededSkill && hunters.currentCharacter == PlayerController.Rovo;
        return false;   // shown at that hit
    }

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (!isReady || !hit.IsRovo) return false;
        isReady = false;
        return hit.Target.GetEffectHandler().BreakArmour(rates[level], Seconds, BattleEffectType.ArmorMelt);
    }

    public override void Clear(PlayerController hunters) => isReady = false;
}
