using Engine.Objects;
using Game.Fight.Combat.Damage;

namespace Game.Fight.Combat.Fighters;

/// <summary>Components of a fighter that are added when first needed.</summary>
public static class CharacterExtension
{
    /// <summary>The part that turns the fighter's hits into damage. Added if it is missing.</summary>
    public static PlayerAttackHandler GetAttackHandler(this Character character) => Part<PlayerAttackHandler>(character);

    /// <summary>The part that holds the status effects on the fighter. Added if it is missing.</summary>
    public static PlayerEffectHandler GetEffectHandler(this Character character) => Part<PlayerEffectHandler>(character);

    static T Part<T>(Character character) where T : Component, new() => character.Get<T>() ?? character.Object.Add<T>();
}
