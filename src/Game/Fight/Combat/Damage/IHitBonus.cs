using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Damage;

/// <summary>A part of a fighter that has a say in the hits it gives and takes, such as the cards of a dungeon run.</summary>
public interface IHitBonus
{
    /// <summary>What it adds to a hit, in percent of the attack. Skill 0 is a blow of a combo.</summary>
    int OnAttack(Character target, bool isFinal, int skill);

    /// <summary>The hit lands: lets its share be seen, and answers the colour that the number takes.</summary>
    BattleEffectType ShowHit(Character target, bool isFinal, int skill, bool isCrit);

    /// <summary>Percent of further damage that the fighter takes.</summary>
    int DamageTaken { get; }
}
