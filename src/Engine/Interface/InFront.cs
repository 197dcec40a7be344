using Engine.Objects;

namespace Engine.Interface;

/// <summary>Moves its object in front of its siblings when it is created, such as the close sign of a popup.</summary>
public sealed class InFront : Component
{
    protected internal override void OnCreated() => Object.SiblingIndex = int.MaxValue;
}
