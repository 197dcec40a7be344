namespace Game.Fight.Combat.Hunters;

/// <summary>The reach of a double jump, the same for both hunters. Auto-play and the map checks rely on it.</summary>
public static class DoubleJump
{
    /// <summary>Units per second: upward at the start of each jump, and to the side during both.</summary>
    public const float Speed = 30, RunSpeed = 10;

    /// <summary>Upward speed lost per second.</summary>
    public const float Gravity = 78.5f;

    /// <summary>Horizontal distance of a double jump that ends that far below its highest point.</summary>
    public static float Reach(float fall) => RunSpeed * (2 * Speed / Gravity + MathF.Sqrt(2 * fall / Gravity));
}
