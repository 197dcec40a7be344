namespace Engine.Templates;

/// <summary>A template, map or data asset by its name. When content is checked, a name that nobody has is answered with its line.</summary>
public readonly record struct Address(string Name)
{
    public static Address Parse(string text) =>
        !ValueReader.IsChecking || Assets.Has(text) ? new Address(text) : throw new KeyNotFoundException($"there is no template \"{text}\"");

    public static implicit operator string(Address address) => address.Name ?? "";
    public static implicit operator Address(string name) => new(name);
}
