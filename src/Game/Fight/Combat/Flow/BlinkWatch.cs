using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Hunters;

namespace Game.Fight.Combat.Flow;

/// <summary>Notices hunters who blink from one side of an area to the other without touching it. Ask it in every physics step.</summary>
sealed class BlinkWatch
{
    const float Chest = 1.5f, LongestBlink = 10;

    /// <summary>A blink ends so high above the ground.</summary>
    const float Drop = 2;

    /// <summary>The hunters' X in the last step.</summary>
    float? before;

    public void Clear() => before = null;

    public bool HaveCrossed(Collider collider)
    {
        if (PlayerController.Instance is not { } hunters) return false;
        var (at, area) = (hunters.Position + new Vector2(0, Chest), collider.Bounds);
        var hasPassed = before < area.Min.X && at.X > area.Max.X || before > area.Max.X && at.X < area.Min.X;
        var isBlink = hasPassed && Math.Abs(at.X - before!.Value) < LongestBlink;
        before = at.X;
        return isBlink && at.Y > area.Min.Y && at.Y < area.Max.Y + Drop;
    }
}
