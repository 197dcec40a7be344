using Engine.Objects;

namespace Game.Fight.Combat.Fighters;

/// <summary>A further collider whose hits count for a fighter.</summary>
public sealed class HitBox : Component
{
    public Character character = null!;
}
