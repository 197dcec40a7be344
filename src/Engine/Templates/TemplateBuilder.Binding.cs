using Engine.Objects;

namespace Engine.Templates;

// Fields that refer to an object or a component by name. They are set once the whole copy is built.
partial class TemplateBuilder
{
    readonly record struct OpenBinding(Place Place, GameObject From, object Target, Member Member, string Text);

    readonly List<OpenBinding> bindings = [];
    readonly List<(Place Place, GameObject From, string Text)> calls = [];

    static bool IsBound(Type type)
    {
        type = ValueReader.ItemType(type) ?? type;
        return type == typeof(GameObject) || type.IsSubclassOf(typeof(Component)) || type == typeof(Component)
            || type.IsInterface && !type.IsGenericType;
    }

    void Bind(GameObject root)
    {
        foreach (var (place, from, target, member, text) in bindings)
        {
            if (ValueReader.ItemType(member.Type) is { } item)
                member.Set(target, ValueReader.ListOf(member.Type, item, ValueReader.Split(text).Select(name => Named(root, from, name, item, place))));
            else if (Named(root, from, text, member.Type, place) is { } found)
                member.Set(target, found);
        }
        bindings.Clear();
        foreach (var (place, from, text) in calls)
            if (Call.Mistake(from, text) is { } mistake) Problem(place, mistake);
        calls.Clear();
        CheckNames();
        CheckNeeds();
    }

    /// <summary>
    /// Finds what a field names: searches below the object first, then below each ancestor up to the copy's root. "."
    /// is the object itself.
    /// </summary>
    object? Named(GameObject root, GameObject from, string name, Type type, Place place)
    {
        GameObject? found = name == "." ? from : null;
        for (var at = from; found is null; at = at.Parent!)
        {
            found = at.Name == name ? at : at.Find(name) ?? (name.Contains('/') ? null : at.FindBelow(name));
            if (ReferenceEquals(at, root)) break;
        }
        if (found is null)
        {
            Problem(place, $"there is no object \"{name}\" here");
            return null;
        }
        if (type == typeof(GameObject)) return found;

        var component = found.Components.FirstOrDefault(type.IsInstanceOfType);
        if (component is null) Problem(place, $"object \"{name}\" has no {type.Name}");
        return component;
    }
}
