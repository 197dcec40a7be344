using Engine.Objects;

namespace Engine.Interface;

/// <summary>Its object, everything below it and everything behind it ignore presses and keys.</summary>
public sealed class InputDisabled : Component;
