using Engine.Physics;

namespace Game.Fight.Enemies;

/// <summary>What assassins do: they are gone, and strike from somewhere else.</summary>
public abstract partial class EnemyController
{
    /// <summary>While its animation hides it, nobody can touch it; its feet stay on the ground.</summary>
    public void Vanish()
    {
        getDmgBox.IsOn = false;
        RaiseVisible(false, isQuick: true);
    }

    public void Reappear()
    {
        if (!isDead) getDmgBox.IsOn = true;
        RaiseVisible(true, isQuick: true);
    }

    /// <summary>Goes somewhere else while nobody sees it, unless the ground is in the way there.</summary>
    public void SlipTo(float x)
    {
        var there = Object.Position with { X = x };
        if (Physics.FirstInCircle(there + GetMidPos() - Object.Position, 0.3f, groundLayer) == null) Object.Position = there;
    }
}
