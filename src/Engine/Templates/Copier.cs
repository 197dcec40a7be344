using System.Collections;
using Engine.Objects;

namespace Engine.Templates;

/// <summary>
/// Copies live objects with their current field values. References to parts of the original lead to the same parts of
/// the copy.
/// </summary>
public static class Copier
{
    public const string Suffix = "(Clone)";

    /// <summary>Copies an object and everything below it. If the original is shown, so is the copy, and its hooks run inside the call.</summary>
    public static GameObject Copy(this GameObject original, GameObject? parent = null)
    {
        var twins = new Dictionary<Thing, Thing>();
        var copy = CopyTree(original, parent, original.Name + Suffix, twins);
        foreach (var (from, to) in twins)
            if (from is Component) CopyMembers(from, to, twins);
        copy.Shown = original.Shown;
        return copy;
    }

    static GameObject CopyTree(GameObject original, GameObject? parent, string name, Dictionary<Thing, Thing> twins)
    {
        var isRoot = twins.Count == 0;
        var copy = new GameObject(name, parent, shown: !isRoot && original.Shown)
        {
            Layer = original.Layer, Tag = original.Tag,
            LocalPosition = original.LocalPosition, Scale = original.Scale, Rotation = original.Rotation, Mirrored = original.Mirrored,
        };
        twins[original] = copy;
        foreach (var component in original.Components)
            if (!component.IsDestroyed) twins[component] = copy.Add((Component)Activator.CreateInstance(component.GetType())!);
        foreach (var child in original.Children) CopyTree(child, copy, child.Name, twins);
        return copy;
    }

    static void CopyMembers(object from, object to, Dictionary<Thing, Thing> twins)
    {
        foreach (var member in Member.Of(from.GetType()).Values)
            member.Set(to, Twin(member.Get(from), member.Type, twins));
    }

    static object? Twin(object? value, Type type, Dictionary<Thing, Thing> twins)
    {
        if (value is Thing thing) return twins.GetValueOrDefault(thing, thing);
        if (value is IList list && ValueReader.ItemType(type) is { } item)
            return ValueReader.ListOf(type, item, list.Cast<object?>().Select(entry => Twin(entry, item, twins)).ToList());
        return value;
    }
}
