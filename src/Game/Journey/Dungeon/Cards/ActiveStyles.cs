using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;
using Game.Fight.Hunters.ScreenControls;
using Game.Shell;

namespace Game.Journey.Dungeon.Cards;

// Styles that act during a fight

/// <summary>The hunters deal more damage and swap every few seconds; the player cannot swap them.</summary>
public sealed class TwinTacticSO : StyleCard
{
    const int CountedSeconds = 3;   // the last seconds before a swap, in which the card is shown

    int seconds;   // since the card last swapped the hunters

    protected override object[] Figures(int level) => [rates[1], rates[0]];
    protected override StyleBuffType? Flag => StyleBuffType.TwinTactic;

    public override void ApplyBuff(PlayerController hunters, int level)
    {
        base.ApplyBuff(hunters, level);
        hunters.statBonusHandler.bonusAtkDamage += rates[1];
        OnScreenKeyHandler.Instance?.SetLockControl([ControlAction.Switch]);
    }

    /// <summary>Swaps when the time is up, or as soon after that as possible. Returns true in the three seconds before.</summary>
    public override bool OnSecond(PlayerController hunters, int level)
    {
        if (++seconds >= rates[0] && hunters.ChangeCharacter()) seconds = 0;
        return seconds < rates[0] && seconds >= rates[0] - CountedSeconds;
    }

    public override void Clear(PlayerController hunters)
    {
        base.Clear(hunters);
        seconds = 0;
        OnScreenKeyHandler.Instance?.SetLockControl([]);
    }
}

/// <summary>
/// Every kill raises the hunters' damage and brightens their aura, until the next stage. Their health and defence are lower.
/// </summary>
public sealed class AggressiveSO : StyleCard
{
    public override bool MakesVulnerable => true;
    const int MaxBonus = 440;   // limit for the bonus from kills, in percent of a hit's damage

    int gained;   // bonus from the kills on this stage, in percent of a hit's damage
    Effecter? aura;

    protected override object[] Figures(int level) => [rates[2], rates[0]];

    /// <summary>Lowers health and defence, and resets the bonus from kills.</summary>
    public override void ApplyBuff(PlayerController hunters, int level)
    {
        hunters.statBonusHandler.bonusMaxHealth += rates[0];
        hunters.statBonusHandler.bonusDefence += rates[1];
        ResetKillBonus();
    }

    public override bool OnKill(PlayerController hunters, Character victim, int level)
    {
        gained = Math.Min(MaxBonus, gained + rates[2]);
        aura ??= EffectManager.Instance?.Glow("aura-zeduz", hunters.Object, 0.8f);
        if (aura != null) aura.par.color = color.WithAlpha(0.3f + 0.7f * gained / MaxBonus);
        return true;
    }

    public override bool OnAttack(in HunterHit hit, int level, ref int bonus)
    {
        bonus += gained;
        return false;   // shown at kills
    }

    public override void Clear(PlayerController hunters) => ResetKillBonus();

    void ResetKillBonus()
    {
        gained = 0;
        aura?.ImediatelyStop();
        aura = null;
    }
}

/// <summary>
/// The active hunter heals every second that it stands still in a fight, as long as it has less than a share of its health.
/// </summary>
public sealed class StandingStillSO : StyleCard
{
    const float StillSpeed = 0.01f;   // units per second: on a slope, the speed of a standing hunter is not exactly 0

    protected override object[] Figures(int level) => [rates[0], rates[1]];

    /// <summary>Always null: both numbers are about the healing.</summary>
    public override int? Drawback => null;

    public override void ApplyBuff(PlayerController hunters, int level) => hunters.statBonusHandler.bonusMaxHealth += rates[2];

    public override bool OnSecond(PlayerController hunters, int level)
    {
        if (!hunters.isAction || Math.Abs(hunters.rb.Velocity.X) > StillSpeed) return false;
        if (hunters.currentHp >= (long)hunters.GetMaxHealth() * rates[1] / 100) return false;
        hunters.Heal((int)((long)hunters.GetMaxHealth() * rates[0] / 100));
        return true;
    }
}
