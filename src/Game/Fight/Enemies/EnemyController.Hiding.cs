using System.Numerics;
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

    /// <summary>Moves a hidden enemy sideways to that position, unless its body would be inside ground or a wall there.</summary>
    public void MoveWhileHidden(float x)
    {
        var movement = new Vector2(x - Object.Position.X, 0);
        var body = solidBody.Bounds;
        foreach (var ground in Physics.OverlapBox(body.Min + movement + new Vector2(0, Margin), body.Max + movement, groundLayer))
            if (!ground.IsOneWay) return;
        Object.Position += movement;
    }
}
