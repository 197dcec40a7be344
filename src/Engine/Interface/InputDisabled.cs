using Engine.Objects;

namespace Engine.Interface;

/// <summary>Everything below its object ignores presses and keys, and so does everything behind it.</summary>
public sealed class InputDisabled : Component;
