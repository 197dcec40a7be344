namespace Engine.Drawing;

/// <summary>A drawn animation. A length of 0 seconds means that its sprites are loose pieces for particles instead.</summary>
public sealed record EffectClip(string Name, Sprite[] Sprites, float Seconds, bool Loops, bool Additive)
{
    /// <summary>How far the lowest frame reaches below the origin, in drawing units.</summary>
    public float Depth { get; } = Sprites.Max(static frame => frame.TrimOffset.Y + frame.TrimSize.Y - frame.Pivot.Y);

    /// <summary>Returns the frame at that time since the start. A clip that does not loop stays on its last frame.</summary>
    public Sprite At(float seconds)
    {
        if (Seconds <= 0) return Sprites[0];
        var frame = (int)(seconds / Seconds * Sprites.Length);
        return Sprites[Loops ? frame % Sprites.Length : Math.Min(frame, Sprites.Length - 1)];
    }
}
