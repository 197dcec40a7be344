using Engine.Objects;
using Engine.Physics;

namespace Game.Fight.Combat.Fighters;

/// <summary>An additional collider that belongs to a fighter.</summary>
public sealed class HitBox : Component
{
    public Character character = null!;

    /// <summary>The fighter that a collider belongs to; null for objects.</summary>
    public static Character? FighterOf(Collider body) => body.Get<Character>() ?? body.Get<HitBox>()?.character;
}
