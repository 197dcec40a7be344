using System.Globalization;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.Cards;

/// <summary>A rule for a whole run, chosen at its start. Has no levels: its three values mean different things.</summary>
public abstract class StyleCard : BuffCardSO
{
    /// <summary>Always 1: styles have neither levels nor a single value.</summary>
    public override int GetBonus(int level) => 1;

    /// <summary>The last of a style's numbers says what the player pays for the others.</summary>
    public override int? Drawback => Figures(0).Length - 1;

    /// <summary>The hunters survive less with this style. After a defeat, the old man advises against it.</summary>
    public virtual bool MakesVulnerable => false;

    /// <summary>A flag that is set on the hunters while the style is active, for code outside the cards.</summary>
    protected virtual StyleBuffType? Flag => null;

    /// <summary>Sets the style's flag, if it has one.</summary>
    public override void ApplyBuff(PlayerController hunters, int level)
    {
        if (Flag is { } flag) hunters.GetEffectHandler().ApplyEffect(flag);
    }

    /// <summary>Removes the style's flag, if it has one.</summary>
    public override void Clear(PlayerController hunters)
    {
        if (Flag is { } flag) hunters.GetEffectHandler().RemoveEffect(flag);
    }
}

/// <summary>A run without special rules.</summary>
public sealed class DefaultStyleSO : StyleCard
{
    protected override object[] Figures(int level) => [];
}

/// <summary>The hunters deal more damage and take more damage.</summary>
public sealed class AllInSO : StyleCard
{
    public override bool MakesVulnerable => true;
    protected override object[] Figures(int level) => [rates[1], rates[0]];
    public override int OnTakingDamage() => rates[0];
    public override bool OnHurt(PlayerController hunters) => true;

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        bonus += rates[1];
        return false;   // shown when the hunters are hit
    }
}

/// <summary>The last hit of a combo deals more damage, the others less. Every tenth kill heals.</summary>
public sealed class FinalAttackSO : StyleCard
{
    readonly KillCount kills = new();

    protected override object[] Figures(int level) => [rates[1], rates[2], rates[0]];

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (hit.EndsCombo) bonus += rates[1];
        else if (!hit.IsSkill) bonus += rates[0];
        return hit.EndsCombo;
    }

    public override bool OnKill(PlayerController hunters, Character victim, int level)
    {
        kills.Heal(hunters, rates[2]);
        return false;   // shown at the last hit of a combo
    }

    public override void Clear(PlayerController hunters) => kills.Clear();
}

/// <summary>One hunter's skills are stronger and ready sooner, but its normal attacks are weaker.</summary>
public sealed class PowerSkillSO : StyleCard
{
    public int characterId;   // the hunter: 0 is Zeduz, 1 is Rovo

    protected override object[] Figures(int level) => [rates[1], rates[2], rates[0]];

    public override void ApplyBuff(PlayerController hunters, int level)
    {
        ref var faster = ref hunters.statBonusHandler.coolDownTimeDecreaseBonusZeduz;
        if (characterId == PlayerController.Rovo) faster = ref hunters.statBonusHandler.coolDownTimeDecreaseBonusRovo;
        faster += rates[2];
    }

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (hit.Hunters.currentCharacter != characterId) return false;
        bonus += hit.IsSkill ? rates[1] : rates[0];
        return hit.IsSkill;
    }
}

/// <summary>The player may take two cards instead of one, but attack, health and defence are lower.</summary>
public sealed class MoreBuffSO : StyleCard
{
    public override bool MakesVulnerable => true;
    protected override object[] Figures(int level) => [rates[2]];
    protected override StyleBuffType? Flag => StyleBuffType.MoreBuff1;

    public override void ApplyBuff(PlayerController hunters, int level)
    {
        base.ApplyBuff(hunters, level);
        hunters.statBonusHandler.bonusMaxHealth += rates[0];
        hunters.statBonusHandler.bonusDefence += rates[1];
        hunters.statBonusHandler.bonusAtkDamage += rates[2];
    }
}

/// <summary>Common cards are offered more often, and simple ones are stronger. Rovo deals less damage.</summary>
public sealed class CommonPlaySO : StyleCard
{
    const int RovosDamageLoss = 30;   // percent of a hit's damage

    /// <summary>Added to the weight of each common card when cards are drawn.</summary>
    public const int ExtraCommonWeight = 15;

    protected override object[] Figures(int level) => [rates[0], RovosDamageLoss];
    protected override StyleBuffType? Flag => StyleBuffType.CommonPlay;

    /// <summary>Returns the value of a simple card, raised if the hunters hold this style.</summary>
    public static int Strengthen(int value)
    {
        if (PlayerController.Instance is { } hunters)
            foreach (var held in hunters.GetBuffHandler().currentBuffs)
                if (held.buffCard is CommonPlaySO style) return value * (100 + style.rates[0]) / 100;
        return value;
    }

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (hit.IsRovo) bonus -= RovosDamageLoss;
        return false;
    }
}

/// <summary>The run begins with little health, but fountains heal more and hits deal more damage.</summary>
public sealed class FountainFocusSO : StyleCard
{
    public override bool MakesVulnerable => true;
    protected override object[] Figures(int level) => [rates[1], rates[2], rates[0]];

    public override void ApplyOnce(PlayerController hunters, int level)
    {
        hunters.SetHealth((int)((long)hunters.GetMaxHealth() * rates[0] / 100), (int)((long)hunters.GetOtherMaxHealth() * rates[0] / 100));
    }

    public override void ApplyBuff(PlayerController hunters, int level) => hunters.statBonusHandler.healthCheckPointBonus += rates[2];

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        bonus += rates[1];
        return false;
    }
}

/// <summary>Arrows pierce enemies, but Rovo deals less damage.</summary>
public sealed class KillKillStyleSO : StyleCard
{
    protected override object[] Figures(int level) => [(-rates[0]).ToString("+0;-0", CultureInfo.InvariantCulture)];
    protected override StyleBuffType? Flag => StyleBuffType.Piercing;

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        if (!hit.IsRovo) return false;
        bonus -= rates[0];
        return true;
    }
}
