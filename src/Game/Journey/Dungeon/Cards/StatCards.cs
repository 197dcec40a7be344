using Engine.Time;
using Game.Fight.Combat.Damage;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.Cards;

/// <summary>A card that raises one of the hunters' stats.</summary>
public abstract class StatCard : BuffCardSO
{
    public override void ApplyBuff(PlayerController hunters, int level) => Raise(hunters.statBonusHandler, GetBonus(level));

    /// <summary>Adds the card's value, in percent, to the hunters' bonus for its stat.</summary>
    protected abstract void Raise(StatBonusHandler bonus, int percent);
}

/// <summary>A card that raises a stat, and that the style CommonPlay makes stronger.</summary>
public abstract class SimpleStatCard : StatCard
{
    public override bool IsSimple => true;
}

/// <summary>Both hunters deal more damage.</summary>
public sealed class GrowAttack_SO : SimpleStatCard
{
    /// <summary>The card's effect is shown only at the first hit after a pause of this length.</summary>
    const float SecondsBetweenCombos = 0.8f;

    double lastHit;   // game time

    protected override void Raise(StatBonusHandler bonus, int percent) => bonus.bonusAtkDamage += percent;

    /// <summary>Changes no damage: only decides when the card's effect is shown.</summary>
    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        var begins = Clock.Now - lastHit > SecondsBetweenCombos;
        lastHit = Clock.Now;
        return begins;
    }
}

/// <summary>Both hunters have more defence.</summary>
public sealed class GrowDef_SO : SimpleStatCard
{
    protected override void Raise(StatBonusHandler bonus, int percent) => bonus.bonusDefence += percent;

    /// <summary>Always returns true: only shows the card's effect when the hunters are hit.</summary>
    public override bool OnHurt(PlayerController hunters) => true;
}

/// <summary>Both hunters have more health. When the card is taken from the old man, they also heal.</summary>
public sealed class GrowHP_SO : SimpleStatCard
{
    protected override void Raise(StatBonusHandler bonus, int percent) => bonus.bonusMaxHealth += percent;

    /// <summary>Heals both hunters by the added health.</summary>
    public override void ApplyWhenPick(PlayerController hunters, int level)
    {
        hunters.Heal((int)((long)hunters.GetMaxHealth() * GetBonus(level) / 100));
        hunters.HealOther((int)((long)hunters.GetOtherMaxHealth() * GetBonus(level) / 100));
    }

    /// <summary>Shows the card's effect only when less than a third of the health is left.</summary>
    public override bool OnHurt(PlayerController hunters) => hunters.currentHp * 3 < hunters.GetMaxHealth();
}

/// <summary>Critical hits deal more damage.</summary>
public sealed class GrowCritDamage_SO : SimpleStatCard
{
    protected override void Raise(StatBonusHandler bonus, int percent) => bonus.bonusCritDamage += percent;
    public override bool OnCritical(in HunterHit hit) => true;
}

/// <summary>Both hunters land critical hits more often.</summary>
public sealed class IncreaseCriticalRate_SO : SimpleStatCard
{
    protected override void Raise(StatBonusHandler bonus, int percent) => bonus.bonusCritRate += percent;
    public override bool OnCritical(in HunterHit hit) => true;
}

/// <summary>Zeduz lands critical hits more often.</summary>
public sealed class Executioner_SO : StatCard
{
    protected override void Raise(StatBonusHandler bonus, int percent) => bonus.bonusMeleeCritRate += percent;
    public override bool OnCritical(in HunterHit hit) => hit.IsZeduz;
}

/// <summary>Zeduz deals more damage.</summary>
public sealed class MeleeMaster_SO : StatCard
{
    protected override void Raise(StatBonusHandler bonus, int percent) => bonus.bonusMeleeAtkDamage += percent;

    /// <summary>Changes no damage: only shows the card's effect at Zeduz's normal attacks.</summary>
    public override bool OnAttack(in HunterHit hit, int level, ref int bonus) => hit.IsZeduz && !hit.IsSkill;
}

/// <summary>Shortens the cooldowns of skills.</summary>
public sealed class SpellCaster_SO : StatCard
{
    protected override void Raise(StatBonusHandler bonus, int percent) => bonus.coolDownTimeDecreaseBonus += percent;

    /// <summary>Changes no cooldown: only shows the card's effect.</summary>
    public override bool OnSkillFinished(PlayerController hunters, int skill, int level) => true;
}

/// <summary>Fountains heal more.</summary>
public sealed class Blessing_SO : StatCard
{
    protected override void Raise(StatBonusHandler bonus, int percent) => bonus.healthCheckPointBonus += percent;
}

/// <summary>Heals with every tenth kill.</summary>
public sealed class SoulCollector_SO : BuffCardSO
{
    readonly KillCount kills = new();

    public override bool OnKill(PlayerController hunters, Fight.Combat.Fighters.Character victim, int level) => kills.Heal(hunters, rates[level]);
    public override void Clear(PlayerController hunters) => kills.Clear();
}

/// <summary>Counts kills for cards that heal with every tenth one.</summary>
sealed class KillCount
{
    const int KillsPerHeal = 10;

    int kills;   // since the last healing

    /// <summary>Counts a kill. Every tenth one heals a percentage of the maximum health and returns true.</summary>
    public bool Heal(PlayerController hunters, int percent)
    {
        if (++kills < KillsPerHeal) return false;
        kills = 0;
        hunters.Heal((int)((long)hunters.GetMaxHealth() * percent / 100));
        return true;
    }

    public void Clear() => kills = 0;
}
