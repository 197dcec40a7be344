using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// Clears the static fields, usually named Instance, in which a component's class refers to it, when the component is
/// destroyed. So nothing static outlives its scene, and no class has to do this itself.
/// </summary>
static class StaticReferences
{
    static readonly Dictionary<Type, FieldInfo[]> members = [];

    public static void Clear(Component ended)
    {
        foreach (var member in MembersOf(ended.GetType()))
            if (ReferenceEquals(member.GetValue(null), ended)) member.SetValue(null, null);
    }

    static FieldInfo[] MembersOf(Type type)
    {
        if (members.TryGetValue(type, out var known)) return known;

        var found = new List<FieldInfo>();
        for (var at = type; at != typeof(Component); at = at.BaseType!)
            found.AddRange(at.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(static field => !field.IsInitOnly && typeof(Component).IsAssignableFrom(field.FieldType)));
        return members[type] = [.. found];
    }
}
