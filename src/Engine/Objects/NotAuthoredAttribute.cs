namespace Engine.Objects;

/// <summary>Marks a component's public field or property as runtime state: templates cannot set it, and copies do not take it over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotAuthoredAttribute : Attribute;
