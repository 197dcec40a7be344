using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Panels;

/// <summary>
/// Delays the input of a panel that opens in the middle of a fight, so that it is seen first. Taps, keys and the back key
/// are ignored for some time, and then until the player has let go of all controls.
/// </summary>
public sealed class InputDelay : Component, IFrame
{
    const double ReleasedSeconds = 0.25;   // all controls must be free for so long; repeated presses have shorter pauses
    const double MostExtraSeconds = 2.5;   // ends the wait for a worn stick, which never rests, or for a key that stays held

    /// <summary>How long input is ignored in any case, in seconds: until everything on the panel has appeared.</summary>
    public float seconds = 1.5f;

    InputDisabled? inputDisabled;
    double releasedSince;   // real time, in seconds
    bool isWaiting;

    protected override void OnEnabled()
    {
        inputDisabled ??= Get<InputDisabled>() ?? Object.Add<InputDisabled>();
        inputDisabled.IsOn = isWaiting = true;
        releasedSince = Clock.RealNow;
    }

    public void Frame()
    {
        if (!isWaiting) return;
        var (now, shownAt) = (Clock.RealNow, Get<Panel>()!.ShownAt);
        if (Devices.AnyActivity) releasedSince = now;
        if (now - shownAt < seconds || now - releasedSince < ReleasedSeconds && now - shownAt < seconds + MostExtraSeconds) return;

        isWaiting = false;
        if (Get<Panel>() is { IsClosing: true }) return;
        inputDisabled!.IsOn = false;
        if (Devices.LastUsed is Device.Keys or Device.Pad) Selection.UseKeys();
    }
}
