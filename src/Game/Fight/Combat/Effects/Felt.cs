using Engine.Input;
using Game.Shell.Settings;

namespace Game.Fight.Combat.Effects;

/// <summary>Vibrates the gamepad, only at a few important moments and briefly.</summary>
public static class Felt
{
    public static void Finisher() => Tremble(0.35f, 0.1f);
    public static void HardBlow() => Tremble(0.6f, 0.2f);
    public static void Ultimate() => Tremble(1, 0.4f);

    /// <summary>Vibrates when a boss shakes the picture with a power of at least 5: at landings, but not at steps.</summary>
    public static void Boss(float power)
    {
        if (power >= 5) Tremble(0.8f, 0.3f);
    }

    static void Tremble(float power, float seconds)
    {
        if (SettingPanel.Vibrates) Rumble.Begin(power, seconds);
    }
}
