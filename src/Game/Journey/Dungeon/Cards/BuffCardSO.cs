using Engine.Drawing;
using Engine.Templates;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Journey.Dungeon.Cards;

public enum BuffType { Normal, Bomb }

public enum CardRarelity { Common, Rare, Epic, Legendary, Style = 10 }

/// <summary>Cards that play alike. Each family has one voice: two of it do not sound at once.</summary>
public enum CardFamily { Blades, Arrows, Fire, Bombs, Swapping, Survival, Criticals, Styles }

/// <summary>Where a card shows that it works.</summary>
public enum CardPlace { Target, TargetSoles, Hunter, HunterSoles, Weapon }

/// <summary>
/// A card that changes the hunters for one run. Its kind says what it does and when; the numbers stand in the table, its
/// look beside its name in the collection. What a card remembers while a run lasts begins anew with <see cref="Clear"/>,
/// for there is one object of each.
/// </summary>
public abstract class BuffCardSO : DataAsset
{
    public int id;

    /// <summary>The name of its picture.</summary>
    [NamesDrawing] public string? iconSprite;

    public CardRarelity rarelity { get; private set; }

    /// <summary>The card's share in the draw; 0 is never drawn.</summary>
    public int weight { get; private set; } = 1;

    /// <summary>Offered only while a bomb card is held.</summary>
    public bool special;
    public BuffType buffType;

    /// <summary>Rovo's skill, from 0, without which the card does nothing.</summary>
    public virtual int? NeededSkill => null;

    /// <summary>The values of levels 1 to 3, or the card's own three numbers.</summary>
    public int[] rates { get; private set; } = [0, 0, 0];

    public void ApplyData(int weight, int[] rates, int rarity) =>
        (this.weight, this.rates, rarelity) = (weight, rates, (CardRarelity)rarity);

    // How it shows itself

    public CardFamily family;

    /// <summary>The drawn effect that plays when the card works; none for cards that are seen otherwise.</summary>
    [NamesDrawnEffect] public string effect = "";
    public CardPlace place;
    public float size = 1;
    public Color color = Color.White;

    /// <summary>The colour of the number that it has made larger.</summary>
    public BattleEffectType mark;

    /// <summary>What it sounds like when it works.</summary>
    public string worksSFX => moment ??= $"Card{id}.worksSFX";
    string? moment;

    // What it says

    public string title => LocalizationHandler.GetText("Dungeon/CardTitle" + id);

    /// <summary>Its text with the numbers of a level, counted from 0.</summary>
    public string GetDescription(int level) =>
        string.Format(LocalizationHandler.Numbers, LocalizationHandler.GetText("Dungeon/Card" + id), Figures(level));

    /// <summary>The numbers that its text names, in their order.</summary>
    protected virtual object[] Figures(int level) => [GetShown(level)];

    /// <summary>It counts for more in simple hands.</summary>
    public virtual bool IsSimple => false;

    /// <summary>Its value at a level; 0 for a card without levels, which is taken only once.</summary>
    public virtual int GetBonus(int level) => IsSimple ? CommonPlaySO.Strengthen(rates[level]) : rates[level];

    /// <summary>Taken again it comes a level higher.</summary>
    public bool HasLevels => rarelity != CardRarelity.Style && GetBonus(0) != 0;

    /// <summary>The value as it works just now, with what other cards in the hunters' hands add.</summary>
    public virtual int GetShown(int level) => GetBonus(level);

    /// <summary>The value alone, with the sign that its text gives it: +10%.</summary>
    public string Figure(int level)
    {
        var words = LocalizationHandler.GetText("Dungeon/Card" + id);
        var sign = words.IndexOf("{0}") is > 0 and var at && words[at - 1] is '+' or '-' ? words.Substring(at - 1, 1) : "";
        return sign + GameUtility.Percent(GetShown(level));
    }

    // What it gives while it is held

    /// <summary>Lasting bonuses, applied at every stage.</summary>
    public virtual void ApplyBuff(PlayerController hunters, int level) { }

    /// <summary>What happens once per run.</summary>
    public virtual void ApplyOnce(PlayerController hunters, int level) { }

    /// <summary>What happens when the old man has just handed it over.</summary>
    public virtual void ApplyWhenPick(PlayerController hunters, int level) { }

    /// <summary>It is held no more: takes back what lasts and forgets what it remembered.</summary>
    public virtual void Clear(PlayerController hunters) { }

    /// <summary>Percent of further damage that the hunters take.</summary>
    public virtual int OnTakingDamage() => 0;

    // When it works. Each answers whether it has done something that should be seen

    /// <summary>The hunters' hit lands; the bonus is in percent of their attack.</summary>
    public virtual bool OnAttack(in HunterHit hit, int level, ref int bonus) => false;

    /// <summary>That hit is a critical one.</summary>
    public virtual bool OnCritical(in HunterHit hit) => false;

    public virtual bool OnHurt(PlayerController hunters) => false;
    public virtual bool OnDash(PlayerController hunters, int level) => false;
    public virtual bool OnSwap(PlayerController hunters, int level) => false;

    /// <summary>Skill 0, 1 or 2 begins.</summary>
    public virtual bool OnSkill(PlayerController hunters, int skill, int level) => false;

    /// <summary>Its strike has landed.</summary>
    public virtual bool OnSkillFinished(PlayerController hunters, int skill, int level) => false;
    public virtual bool OnKill(PlayerController hunters, Character victim, int level) => false;

    /// <summary>Comes every second while they live.</summary>
    public virtual bool OnSecond(PlayerController hunters, int level) => false;

    /// <summary>A bomb has left the hunters' hands.</summary>
    public virtual bool OnBomb(HandBomb bomb, int level) => false;
}

/// <summary>A hit of the hunters on its way through their cards. Skill 0 is a blow of a combo.</summary>
public readonly record struct HunterHit(PlayerController Hunters, Character Target, bool IsFinal, int Skill)
{
    public bool IsZeduz => Hunters.currentCharacter == PlayerController.Zeduz;
    public bool IsRovo => Hunters.currentCharacter == PlayerController.Rovo;
    public bool IsSkill => Skill != 0;
    public bool EndsCombo => IsFinal && !IsSkill;
}
