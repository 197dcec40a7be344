using Engine.Templates;
using Game.Combat.Damage;
using Game.Combat.Fighters;

namespace Game.Dungeon;

public enum BuffType { Normal, Bomb }

public enum CardRarelity { Common, Rare, Epic, Legendary, Style = 10 }

/// <summary>A card that changes the hunters for one run.</summary>
public class BuffCardSO : DataAsset
{
    public int id;
    public string title = "", description = "";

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

    // What a held card does; the plain card does nothing

    /// <summary>Lasting bonuses, applied at every stage.</summary>
    public virtual void ApplyBuff(Character character, int level) { }

    /// <summary>What happens once per run.</summary>
    public virtual void ApplyOnce(Character character, int level) { }

    /// <summary>The run is over: lets go of everything it listened to.</summary>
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
