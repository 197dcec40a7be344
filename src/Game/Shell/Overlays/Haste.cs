using Engine.Input;
using Engine.Time;

namespace Game.Shell.Overlays;

/// <summary>Lets what plays by itself run three times as fast as soon as the player presses anything.</summary>
public sealed class Haste
{
    const int Times = 3;

    int steps;

    public bool IsOn { get; private set; }

    /// <summary>The next step of the animation is due: in the next frame, or at once.</summary>
    public async Task NextStep()
    {
        IsOn |= Devices.AnyActivity;
        if (!IsOn || ++steps % Times == 0) await Tasks.NextFrame();
    }
}
