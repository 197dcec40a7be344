using Engine.Objects;

namespace Engine.Interface;

/// <summary>Stands in front of whatever lies beside it, such as the sign that closes a sheet, whatever the sheet is filled with.</summary>
public sealed class InFront : Component
{
    protected internal override void OnCreated() => Object.SiblingIndex = int.MaxValue;
}
