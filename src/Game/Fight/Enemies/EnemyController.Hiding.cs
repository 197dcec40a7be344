using Engine.Physics;

namespace Game.Fight.Enemies;

/// <summary>How assassins vanish and attack from another place.</summary>
public abstract partial class EnemyController
{
    /// <summary>Hides the health bar and makes the enemy invulnerable. The move's animation hides the figure.</summary>
    public void Vanish()
    {
        getDmgBox.IsOn = false;
        RaiseVisible(false, isQuick: true);
    }

    /// <summary>Shows the health bar and makes a living enemy vulnerable. The next animation shows the figure.</summary>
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
