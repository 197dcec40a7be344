using Engine.Objects;

namespace Engine.Interface;

/// <summary>Keeps its object in front of its siblings, such as the close sign of a popup.</summary>
public sealed class InFront : Component
{
    protected internal override void OnCreated() => Object.SiblingIndex = int.MaxValue;
}
