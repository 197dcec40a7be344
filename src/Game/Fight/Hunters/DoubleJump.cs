namespace Game.Fight.Hunters;

/// <summary>The reach of a double jump, the same for both hunters. Auto-play and the map checks rely on it.</summary>
public static class DoubleJump
{
    public const float Speed = 30;   // upward at the start of each of the two jumps, in units per second
    public const float RunSpeed = 10;   // to the side during both jumps, in units per second
    public const float Gravity = 78.5f;   // upward speed lost per second, in units per second

    /// <summary>Horizontal distance in units of a double jump that ends that far below its highest point.</summary>
    public static float Reach(float fall) => RunSpeed * (2 * Speed / Gravity + MathF.Sqrt(2 * fall / Gravity));
}
