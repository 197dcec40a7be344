using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Damage;

/// <summary>A component of a fighter that changes the hits it deals and takes, such as the cards of a dungeon run.</summary>
public interface IHitBonus
{
    /// <summary>Returns the bonus on a hit, in percent of its damage. May also trigger effects that a hit causes.</summary>
    /// <param name="isFinal">The hit ends a combo.</param>
    /// <param name="skill">The skill that hits, from 1 to 3, or 0 for an attack.</param>
    int OnAttack(Character target, bool isFinal, int skill);

    /// <summary>Called when the hit lands, to show its effects. Returns the status that colours the damage number.</summary>
    BattleEffectType ShowHit(Character target, bool isFinal, int skill, bool isCrit);

    /// <summary>Additional damage that the fighter takes, in percent.</summary>
    int DamageTaken { get; }
}
