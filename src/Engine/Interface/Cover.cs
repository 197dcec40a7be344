using Engine.Objects;

namespace Engine.Interface;

/// <summary>Keeps taps and keys away from everything that lies under its rectangle: behind popups, over the screen while it waits.</summary>
public sealed class Cover : Component, IPointerClick
{
    /// <summary>Operations run by a tap on it, see <see cref="Call"/>: "Close" for popups that close beside their panel.</summary>
    [Calls] public string tap = "";

    public void OnPointerClick(Pointer? pointer) => Call.Run(this, tap);
}
