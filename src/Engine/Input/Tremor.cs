using Engine.Time;

namespace Engine.Input;

/// <summary>Lets the pad in hand tremble. The game begins it, the program passes <see cref="Strength"/> on to the pad.</summary>
public static class Tremor
{
    static float strength;
    static double until;

    /// <summary>A pad that can tremble is plugged in.</summary>
    public static bool IsPossible { get; set; }

    /// <summary>0 at rest, 1 as strong as the pad can. Who has put the pad aside, or made a pause, is left in peace.</summary>
    public static float Strength => Clock.RealNow < until && Clock.Scale > 0 && Devices.LastUsed == Device.Pad ? strength : 0;

    /// <summary>A weaker one does not end a stronger one.</summary>
    public static void Begin(float power, float seconds)
    {
        if (power >= Strength) (strength, until) = (power, Clock.RealNow + seconds);
    }

    internal static void Reset() => until = 0;
}
