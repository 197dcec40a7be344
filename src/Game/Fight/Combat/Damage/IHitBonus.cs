using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Damage;

/// <summary>A component of a fighter that changes the hits it deals and takes, such as the cards of a dungeon run.</summary>
public interface IHitBonus
{
    /// <summary>Returns the bonus on a hit in percent of the attack. Skill 0 is an attack of a combo.</summary>
    int OnAttack(Character target, bool isFinal, int skill);

    /// <summary>Called when the hit lands, to show its effects. Returns the status that colours the damage number.</summary>
    BattleEffectType ShowHit(Character target, bool isFinal, int skill, bool isCrit);

    /// <summary>Additional damage that the fighter takes, in percent.</summary>
    int DamageTaken { get; }
}
