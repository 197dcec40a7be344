using Engine.Physics;

namespace Game.Fight.Enemies;

/// <summary>How assassins vanish and attack from another place.</summary>
public abstract partial class EnemyController
{
    /// <summary>Makes the enemy and its health bar invisible, and the enemy invulnerable. It stays on the ground.</summary>
    public void Vanish()
    {
        getDmgBox.IsOn = false;
        RaiseVisible(false, isQuick: true);
    }

    /// <summary>Makes the enemy and its health bar visible, and the enemy vulnerable unless it is dead.</summary>
    public void Reappear()
    {
        if (!isDead) getDmgBox.IsOn = true;
        RaiseVisible(true, isQuick: true);
    }

    /// <summary>Moves a hidden enemy sideways to that position, unless there is ground or a wall.</summary>
    public void MoveWhileHidden(float x)
    {
        var there = Object.Position with { X = x };
        if (Physics.FirstInCircle(there + GetMidPos() - Object.Position, 0.3f, groundLayer) == null) Object.Position = there;
    }
}
