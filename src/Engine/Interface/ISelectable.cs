using Engine.Objects;

namespace Engine.Interface;

/// <summary>What keys and pad can select and choose, as the pointer can press it.</summary>
public interface ISelectable
{
    bool Selectable { get; }
    bool IsMain => false;

    /// <summary>What the ring goes round, if not the whole element.</summary>
    GameObject? Ringed => null;

    /// <summary>Enter, Space or the pad's lower button.</summary>
    void Choose();

    /// <summary>Left (-1) or right (+1) while selected; answers whether it means something here, as in a slider.</summary>
    bool Turn(int direction) => false;
}
