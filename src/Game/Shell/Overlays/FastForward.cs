using Engine.Input;
using Engine.Time;

namespace Game.Shell.Overlays;

/// <summary>Runs an automatic animation three times as fast once the player has pressed anything.</summary>
public sealed class FastForward
{
    const int Speed = 3;

    int stepsSincePress;   // since the player pressed something; only every third one waits

    /// <summary>The player has pressed something.</summary>
    public bool IsOn { get; private set; }

    /// <summary>
    /// Waits one frame before the animation's next step. Once the player has pressed anything, waits only at every third
    /// step.
    /// </summary>
    public async Task NextStep()
    {
        IsOn |= Devices.AnyActivity;
        if (!IsOn || ++stepsSincePress % Speed == 0) await Tasks.NextFrame();
    }
}
