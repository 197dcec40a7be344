using Engine.Objects;
using Engine.Physics;

namespace Game.Fight.Combat.Fighters;

/// <summary>A further collider whose hits count for a fighter.</summary>
public sealed class HitBox : Component
{
    public Character character = null!;

    /// <summary>Whose body that is; null for things.</summary>
    public static Character? FighterOf(Collider body) => body.Get<Character>() ?? body.Get<HitBox>()?.character;
}
