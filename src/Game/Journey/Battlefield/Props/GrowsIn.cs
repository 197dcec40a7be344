using System.Numerics;
using Engine.Objects;
using Engine.Time;

namespace Game.Journey.Battlefield.Props;

/// <summary>Lets its object grow when it is shown.</summary>
public sealed class GrowsIn : Component
{
    public float seconds = 0.3f;   // of growing, and of shrinking

    /// <summary>How strongly the object grows beyond its usual size before it settles: 1.7 is a tenth of that size.</summary>
    const float Overshoot = 1.7f;

    protected override void OnEnabled() => StartRoutine(Resize(0, 1));

    /// <summary>Shrinks the object, then hides it.</summary>
    public void Shrink()
    {
        if (Object.IsActive) StartRoutine(Resize(1, 0));
    }

    /// <summary>Lets the object grow to its usual size (1) or shrink (0). After shrinking it is hidden.</summary>
    IEnumerator<Wait> Resize(float from, float to)
    {
        for (var t = 0f; t < 1; t += Clock.FrameSeconds / seconds)
        {
            var size = Math.Max(0.01f, Ease(from + (to - from) * t));
            Object.Scale = new Vector2(size, size);
            yield return Wait.Frame;
        }
        Object.Scale = Vector2.One;
        if (to == 0) Object.Hide();
    }

    /// <summary>The size at a time from 0 to 1 of the growing.</summary>
    static float Ease(float t) => 1 + (Overshoot + 1) * MathF.Pow(t - 1, 3) + Overshoot * MathF.Pow(t - 1, 2);
}
