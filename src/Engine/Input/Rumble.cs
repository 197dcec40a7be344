using Engine.Time;

namespace Engine.Input;

/// <summary>Rumble of the player's pad. The game starts it, and the program passes <see cref="Strength"/> on to the pad.</summary>
public static class Rumble
{
    static float strength;
    static double until;

    /// <summary>True if a pad that can rumble is connected.</summary>
    public static bool IsPossible { get; set; }

    /// <summary>From 0 (off) to 1 (the pad's full strength). Off while the game is paused or the player uses another device.</summary>
    public static float Strength => Clock.RealNow < until && Clock.Scale > 0 && Devices.LastUsed == Device.Pad ? strength : 0;

    /// <summary>Starts a rumble, unless a stronger one is still running.</summary>
    public static void Begin(float power, float seconds)
    {
        if (power >= Strength) (strength, until) = (power, Clock.RealNow + seconds);
    }

    internal static void Reset() => until = 0;
}
