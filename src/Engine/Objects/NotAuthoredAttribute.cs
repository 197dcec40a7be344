namespace Engine.Objects;

/// <summary>A component's public field or property that is state: templates cannot set it, and copies do not carry it over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotAuthoredAttribute : Attribute;
