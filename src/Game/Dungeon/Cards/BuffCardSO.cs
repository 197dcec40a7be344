using System.Globalization;
using Engine.Templates;
using Game.Combat.Damage;
using Game.Combat.Fighters;
using Game.Data.Localization;

namespace Game.Dungeon.Cards;

public enum BuffType { Normal, Bomb }

public enum CardRarelity { Common, Rare, Epic, Legendary, Style = 10 }

/// <summary>
/// A card that changes the hunters for one run. What it remembers while a run lasts begins anew with <see cref="Clear"/>,
/// for there is one object of each card.
/// </summary>
public class BuffCardSO : DataAsset
{
    public int id;

    /// <summary>The name of its picture.</summary>
    public string? iconSprite;

    public CardRarelity rarelity;

    /// <summary>The card's share in the draw; 0 is never drawn.</summary>
    public int weight = 1;

    /// <summary>Offered only while a bomb card is held.</summary>
    public bool special;
    public BuffType buffType;

    /// <summary>The values of levels 1 to 3, or the card's own three numbers.</summary>
    public int[] rates = [0, 0, 0];

    public virtual void ApplyData(int weight, int[] rates, int rarity) =>
        (this.weight, this.rates, rarelity) = (weight, rates, (CardRarelity)rarity);

    // What it says

    public string title => LocalizationHandler.GetText("Dungeon/CardTitle" + id);

    /// <summary>Its text with the numbers of a level, counted from 0.</summary>
    public string GetDescription(int level) =>
        string.Format(CultureInfo.InvariantCulture, LocalizationHandler.GetText("Dungeon/Card" + id), Figures(level));

    /// <summary>The numbers that its text names, in their order.</summary>
    protected virtual object[] Figures(int level) => [GetBonus(level) / (float)Float()];

    /// <summary>Its value at a level; 0 for a card without levels, which is taken only once.</summary>
    public virtual int GetBonus(int level) => rates[level];

    /// <summary>What to divide the value by before it is shown.</summary>
    public virtual int Float() => 1;

    // What it does while it is held; the plain card does nothing

    /// <summary>Lasting bonuses, applied at every stage.</summary>
    public virtual void ApplyBuff(Character character, int level) { }

    /// <summary>What happens once per run.</summary>
    public virtual void ApplyOnce(Character character, int level) { }

    /// <summary>What happens when the old man has just handed it over.</summary>
    public virtual void ApplyWhenPick(Character character, int level) { }

    /// <summary>The run is over: lets go of everything it listened to and remembered.</summary>
    public virtual void Clear() { }

    /// <summary>Answers a hit dealt by its holder: marks for both and a bonus in percent of the attack. False: no answer.</summary>
    public virtual bool OnAttack(Character character, Character target, int level, bool isFinalAttack,
        out BattleEffectType effectOnTarget, out BattleEffectType effectOnSelf, out int bonusDamage)
    {
        (effectOnTarget, effectOnSelf, bonusDamage) = (BattleEffectType.None, BattleEffectType.None, 0);
        return false;
    }

    /// <summary>The same for cards that care which skill struck; asked when the other gave no answer.</summary>
    public virtual bool OnAttack(Character character, Character target, int level, bool isFinalAttack, int skill,
        out BattleEffectType effectOnTarget, out BattleEffectType effectOnSelf, out int bonusDamage)
    {
        (effectOnTarget, effectOnSelf, bonusDamage) = (BattleEffectType.None, BattleEffectType.None, 0);
        return false;
    }

    /// <summary>Percent of further damage that its holder takes.</summary>
    public virtual void OnTakingDamage(Character attacker, ref int damage) => damage = 0;
}
