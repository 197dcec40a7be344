using Engine.Drawing;
using Engine.Templates;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.Cards;

/// <summary>Whether a card has to do with bombs. Some are offered only if another is held.</summary>
public enum BuffType { Normal, Bomb }

/// <summary>How rare a card is, by its number in the table. Styles have a number, but no rarity.</summary>
public enum CardRarelity { Common, Rare, Epic, Legendary, Style = 10 }

/// <summary>Groups of similar cards. Two sounds of the same family never start at almost the same time.</summary>
public enum CardFamily { Blades, Arrows, Fire, Bombs, Swapping, Survival, Criticals, Styles }

/// <summary>Where a card's effect is drawn. Soles means at the feet, otherwise at the middle of the body.</summary>
public enum CardPlace { Target, TargetSoles, Hunter, HunterSoles, Weapon }

/// <summary>
/// A card that changes the hunters for one run. The derived class defines what it does; its numbers are in the table, its looks
/// in BuffCollection.xml. There is only one object of each card, so anything it remembers during a run must be reset in <see
/// cref="Clear"/>.
/// </summary>
public abstract class BuffCardSO : DataAsset
{
    public int id;

    [NamesDrawing] public string? iconSprite;

    public CardRarelity rarelity { get; private set; }

    /// <summary>How often the card is offered, relative to others; 0 means never.</summary>
    public int weight { get; private set; } = 1;

    /// <summary>Offered only while a bomb card is held.</summary>
    public bool special;
    public BuffType buffType;

    /// <summary>The index of the skill of Rovo's that the card needs. It is offered only if that skill is unlocked.</summary>
    public virtual int? NeededSkill => null;

    /// <summary>The values of levels 1 to 3. In styles and fire cards, which have no levels, three different settings.</summary>
    public int[] rates { get; private set; } = [0, 0, 0];

    /// <summary>
    /// Sets <see cref="weight"/>, <see cref="rates"/> and <see cref="rarelity"/> from the card's row in the table.
    /// </summary>
    public void ApplyData(int weight, int[] rates, int rarity) =>
        (this.weight, this.rates, rarelity) = (weight, rates, (CardRarelity)rarity);

    // Looks and sound

    public CardFamily family;

    /// <summary>The effect that plays when the card works; empty for cards with other visuals.</summary>
    [NamesDrawnEffect] public string effect = "";
    public CardPlace place;

    /// <summary>Scale of the effect, which also grows with the card's level.</summary>
    public float size = 1;
    public Color color = Color.White;   // of the effect

    /// <summary>The status whose colour marks the damage number of a hit on which the card is shown.</summary>
    public BattleEffectType mark;

    /// <summary>The key of the sound that plays when the card works.</summary>
    public string worksSFX => worksSoundKey ??= $"Card{id}.worksSFX";
    string? worksSoundKey;

    // Texts

    public string title => LocalizationHandler.GetText("Dungeon/CardTitle" + id);

    /// <summary>The card's text with placeholders for its numbers.</summary>
    public string Text => LocalizationHandler.GetText("Dungeon/Card" + id);

    /// <summary>The card's text with the numbers of a level, counted from 0.</summary>
    public string GetDescription(int level) => InsertNumbers(Text, level);

    /// <summary>Replaces the placeholders in a text by the numbers of a level, counted from 0.</summary>
    public string InsertNumbers(string text, int level) => string.Format(LocalizationHandler.Numbers, text, Figures(level));

    /// <summary>The numbers that fill the placeholders of the card's text, in order.</summary>
    protected virtual object[] Figures(int level) => [GetShown(level)];

    /// <summary>The placeholder of the number that is bad for the hunters; null if there is none.</summary>
    public virtual int? Drawback => null;

    /// <summary>The style CommonPlay makes this card stronger.</summary>
    public virtual bool IsSimple => false;

    /// <summary>
    /// The card's value at a level, counted from 0. A card whose value is 0 has no levels and can be taken only once.
    /// </summary>
    public virtual int GetBonus(int level) => IsSimple ? CommonPlaySO.Strengthen(rates[level]) : rates[level];

    /// <summary>The card can be taken again, which raises its level.</summary>
    public bool HasLevels => rarelity != CardRarelity.Style && GetBonus(0) != 0;

    /// <summary>
    /// The value at a level, including what other held cards add. Shown in texts, and used for damage of bombs.
    /// </summary>
    public virtual int GetShown(int level) => GetBonus(level);

    /// <summary>The value with the sign that it has in the card's text, such as "+10%".</summary>
    public string Figure(int level)
    {
        var words = Text;
        var sign = words.IndexOf("{0}") is > 0 and var at && words[at - 1] is '+' or '-' ? words.Substring(at - 1, 1) : "";
        return sign + GameUtility.Percent(GetShown(level));
    }

    // Lasting effects

    /// <summary>Applies lasting bonuses. Called at the start of every stage and whenever the held cards change.</summary>
    public virtual void ApplyBuff(PlayerController hunters, int level) { }

    /// <summary>Called once per run, when the card first takes effect.</summary>
    public virtual void ApplyOnce(PlayerController hunters, int level) { }

    /// <summary>Called when the player takes the card from the old man, but not at fountains or after side quests.</summary>
    public virtual void ApplyWhenPick(PlayerController hunters, int level) { }

    /// <summary>
    /// Called when the card is no longer held: resets what the card remembers, and removes its visuals and flags. The bonuses of
    /// all cards are cleared together, not here.
    /// </summary>
    public virtual void Clear(PlayerController hunters) { }

    /// <summary>Returns by how much the card raises the damage that the hunters take, in percent.</summary>
    public virtual int OnTakingDamage() => 0;

    // Events

    /// <summary>The hunters have hit an enemy. Returns true if the card worked and may be shown.</summary>
    /// <param name="bonus">Sum of all cards' bonuses, in percent of the hit's damage. The card adds its own.</param>
    public virtual bool OnAttack(in HunterHit hit, int level, ref int bonus) => false;

    /// <summary>
    /// Decides whether the card may be shown for a critical hit, and changes no damage. Called after <see cref="OnAttack"/>.
    /// </summary>
    public virtual bool OnCritical(in HunterHit hit) => false;

    /// <summary>Decides whether the card's effect is shown when the hunters have been hit. Changes no damage.</summary>
    public virtual bool OnHurt(PlayerController hunters) => false;

    /// <summary>The hunters have dashed. Returns true to show the card's effect.</summary>
    public virtual bool OnDash(PlayerController hunters, int level) => false;

    /// <summary>The hunters have swapped. Returns true to show the card's effect.</summary>
    public virtual bool OnSwap(PlayerController hunters, int level) => false;

    /// <summary>Skill 0, 1 or 2 has begun. Returns true to show the card's effect.</summary>
    public virtual bool OnSkill(PlayerController hunters, int skill, int level) => false;

    /// <summary>
    /// Skill 0, 1 or 2 strikes or shoots, which it may do several times. Returns true to show the card's effect.
    /// </summary>
    public virtual bool OnSkillFinished(PlayerController hunters, int skill, int level) => false;

    /// <summary>The hunters have killed an enemy. Returns true to show the card's effect.</summary>
    public virtual bool OnKill(PlayerController hunters, Character victim, int level) => false;

    /// <summary>Called every second while the hunters live. Returns true to show the card's effect.</summary>
    public virtual bool OnSecond(PlayerController hunters, int level) => false;

    /// <summary>The hunters have thrown a bomb, which the card can change. Returns true to show the card's effect.</summary>
    public virtual bool OnBomb(HandBomb bomb, int level) => false;
}

/// <summary>
/// A hit by the hunters, as cards see it. It counts for the hunter that is active when it lands, even if the other one shot the
/// arrow.
/// </summary>
/// <param name="IsFinal">The last hit of its combo or skill.</param>
/// <param name="Skill">The skill from 1 to 3, or 0 for a normal attack.</param>
public readonly record struct HunterHit(PlayerController Hunters, Character Target, bool IsFinal, int Skill)
{
    public bool IsZeduz => Hunters.currentCharacter == PlayerController.Zeduz;
    public bool IsRovo => Hunters.currentCharacter == PlayerController.Rovo;
    public bool IsSkill => Skill != 0;

    /// <summary>The last hit of a combo of normal attacks.</summary>
    public bool EndsCombo => IsFinal && !IsSkill;
}
