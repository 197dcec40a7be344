namespace Engine.Objects;

/// <summary>Marks a public field or property of a component that templates cannot set and copies do not carry over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotAuthoredAttribute : Attribute;
