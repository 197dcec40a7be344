using Engine.Time;

namespace Engine.Drawing;

/// <summary>
/// A wait until the graphics card has all textures of the picture, so that something new appears complete. It ends after a
/// while in any case: missing textures are then drawn as soon as they are loaded.
/// </summary>
public readonly struct TextureWait
{
    const double UsualSeconds = 1;

    readonly double latest;   // real time, in seconds

    TextureWait(double latest) => this.latest = latest;

    /// <summary>Begins a wait. Call it when what is about to appear is shown, if only fully transparent.</summary>
    public static TextureWait Begin(double mostSeconds = UsualSeconds)
    {
        Screen.Window.GetReady();
        return new(Clock.RealNow + mostSeconds);
    }

    /// <summary>Also true for a wait that has never begun.</summary>
    public bool IsOver => Clock.RealNow >= latest || Screen.Window.IsReady;
}
