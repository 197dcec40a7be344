using Engine.Objects;

namespace Engine.Interface;

/// <summary>Keeps presses and keys away from everything behind its rectangle: behind a popup, or the whole screen while the game waits.</summary>
public sealed class InputBlocker : Component, IPointerClick
{
    /// <summary>Methods run by a click on the blocker, see <see cref="Call"/>: "Close" for popups that a click outside closes.</summary>
    [Calls] public string tap = "";

    public void OnPointerClick(Pointer? pointer) => Call.Run(this, tap);
}
