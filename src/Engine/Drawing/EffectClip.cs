namespace Engine.Drawing;

/// <summary>Frames that are shown one after the other. A length of 0 means loose pieces for particles, not an animation.</summary>
public sealed record EffectClip(string Name, Sprite[] Sprites, float Seconds, bool Loops, bool Additive)
{
    /// <summary>How far its lowest frame reaches below its origin, in drawing units.</summary>
    public float Depth { get; } = Sprites.Max(static frame => frame.TrimOffset.Y + frame.TrimSize.Y - frame.Pivot.Y);

    /// <summary>The frame at a time since the start; a clip that does not loop stays on its last one.</summary>
    public Sprite At(float seconds)
    {
        if (Seconds <= 0) return Sprites[0];
        var frame = (int)(seconds / Seconds * Sprites.Length);
        return Sprites[Loops ? frame % Sprites.Length : Math.Min(frame, Sprites.Length - 1)];
    }
}
