using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Panels;

/// <summary>
/// Lets a panel that comes in the heat of a fight be seen before it answers. Neither taps nor keys nor the way back count
/// until it has been up for a while and the hands have let go of everything.
/// </summary>
public sealed class Breather : Component, IFrame
{
    const double Quiet = 0.25;   // hands that hammer a key let go of it for less
    const double Longest = 2.5;  // a worn stick never rests, and a key that is still held chooses nothing

    /// <summary>Until everything on the panel has been shown.</summary>
    public float seconds = 1.5f;

    InputDisabled? inputDisabled;
    double shownAt, quietSince;
    bool isWaiting;

    protected override void OnEnabled()
    {
        inputDisabled ??= Get<InputDisabled>() ?? Object.Add<InputDisabled>();
        inputDisabled.IsOn = isWaiting = true;
        shownAt = quietSince = Clock.RealNow;
    }

    public void Frame()
    {
        if (!isWaiting) return;
        var now = Clock.RealNow;
        if (Devices.AnyActivity) quietSince = now;
        if (now - shownAt < seconds || now - quietSince < Quiet && now - shownAt < seconds + Longest) return;

        isWaiting = false;
        if (Get<Panel>() is { IsClosing: true }) return;
        inputDisabled!.IsOn = false;
        if (Devices.LastUsed is Device.Keys or Device.Pad) Selection.UseKeys();
    }
}
