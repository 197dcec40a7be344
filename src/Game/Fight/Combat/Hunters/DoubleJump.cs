namespace Game.Fight.Combat.Hunters;

/// <summary>What any hunter's two jumps can do, for whoever looks for ways on a stage.</summary>
public static class DoubleJump
{
    /// <summary>Upward when each of them begins, and to the side while it lasts.</summary>
    public const float Speed = 30, RunSpeed = 10;

    /// <summary>So much of the speed upward goes each second.</summary>
    public const float Gravity = 78.5f;

    /// <summary>How far away one comes down that deep below the top.</summary>
    public static float Reach(float fall) => RunSpeed * (2 * Speed / Gravity + MathF.Sqrt(2 * fall / Gravity));
}
