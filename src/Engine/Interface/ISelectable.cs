using Engine.Objects;

namespace Engine.Interface;

/// <summary>An element that keys and gamepad can select and choose.</summary>
public interface ISelectable
{
    bool Selectable { get; }

    /// <summary>The main action of its screen: selected first.</summary>
    bool IsMain => false;

    /// <summary>What the selection ring surrounds, if not the element itself.</summary>
    GameObject? Ringed => null;

    /// <summary>Called by Enter, Space or the gamepad's lower button while selected.</summary>
    void Choose();

    /// <summary>Called by left (-1) or right (+1) while selected. Returns whether the element uses them itself, as a slider does.</summary>
    bool Turn(int direction) => false;
}
