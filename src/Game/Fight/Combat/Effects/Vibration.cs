using Engine.Input;
using Game.Shell.Settings;

namespace Game.Fight.Combat.Effects;

/// <summary>Vibrates the gamepad, only at a few important moments and briefly.</summary>
public static class Vibration
{
    public static void Finisher() => Vibrate(0.35f, 0.1f);   // a hunter's hit ends a combo
    public static void HeavyHit() => Vibrate(0.6f, 0.2f);   // a hunter has lost much health at once
    public static void Ultimate() => Vibrate(1, 0.4f);

    /// <summary>Vibrates when a boss shakes the picture with a power of at least 5: at landings, but not at steps.</summary>
    public static void Boss(float power)
    {
        if (power >= 5) Vibrate(0.8f, 0.3f);
    }

    static void Vibrate(float power, float seconds)
    {
        if (SettingPanel.AllowsVibration) Rumble.Begin(power, seconds);
    }
}
