using Engine.Input;
using Game.Shell.Settings;

namespace Game.Fight.Combat.Effects;

/// <summary>What a player feels in the pad: few moments and short ones, or nobody would notice them any more.</summary>
public static class Felt
{
    public static void Finisher() => Tremble(0.35f, 0.1f);
    public static void HardBlow() => Tremble(0.6f, 0.2f);
    public static void Ultimate() => Tremble(1, 0.4f);

    /// <summary>A boss shakes the picture with that power: his steps are only seen, a landing is felt.</summary>
    public static void Boss(float power)
    {
        if (power >= 5) Tremble(0.8f, 0.3f);
    }

    static void Tremble(float power, float seconds)
    {
        if (SettingPanel.Vibrates) Rumble.Begin(power, seconds);
    }
}
