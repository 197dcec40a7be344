using Engine.Objects;
using Game.Fight.Combat.Damage;

namespace Game.Fight.Combat.Fighters;

/// <summary>Components of a fighter that are added when first needed.</summary>
public static class CharacterExtension
{
    public static PlayerAttackHandler GetAttackHandler(this Character character) => Part<PlayerAttackHandler>(character);
    public static PlayerEffectHandler GetEffectHandler(this Character character) => Part<PlayerEffectHandler>(character);

    static T Part<T>(Character character) where T : Component, new() => character.Get<T>() ?? character.Object.Add<T>();
}
