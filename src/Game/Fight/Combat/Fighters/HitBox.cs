using Engine.Objects;
using Engine.Physics;

namespace Game.Fight.Combat.Fighters;

/// <summary>Marks an additional collider in which a fighter can be hit.</summary>
public sealed class HitBox : Component
{
    public Character character = null!;

    /// <summary>The fighter that a collider belongs to; null for objects.</summary>
    public static Character? FighterOf(Collider body) => body.Get<Character>() ?? body.Get<HitBox>()?.character;
}
