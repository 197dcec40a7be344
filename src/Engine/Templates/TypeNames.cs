using System.Reflection;
using Engine.Objects;

namespace Engine.Templates;

/// <summary>Finds component and data classes by name, as written in templates. "Folder.Class" tells apart two of the same name.</summary>
static class TypeNames
{
    static readonly Dictionary<string, Type?> types = [];
    static readonly Dictionary<(Type, string), Type?> derived = [];
    static readonly Lock gate = new();
    static int assembliesSeen;

    /// <summary>Returns null if no component or data class has that name, or several have.</summary>
    public static Type? Find(string name)
    {
        lock (gate)
        {
            if (types.Count == 0 || !types.ContainsKey(name)) ReadAssemblies();
            return types.GetValueOrDefault(name);
        }
    }

    /// <summary>
    /// Finds the class of that name that is <paramref name="basis"/> or derives from it, in any part of the game. Null
    /// if there is none.
    /// </summary>
    public static Type? Find(string name, Type basis)
    {
        if (!basis.IsAbstract && basis.Name == name) return basis;
        lock (gate)
        {
            if (derived.TryGetValue((basis, name), out var known)) return known;
            return derived[(basis, name)] = OwnAssemblies().SelectMany(static assembly => assembly.GetTypes())
                .FirstOrDefault(type => type.Name == name && !type.IsAbstract && type.IsSubclassOf(basis));
        }
    }

    static IEnumerable<Assembly> OwnAssemblies()
    {
        var own = typeof(Component).Assembly;
        return AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => assembly == own || assembly.GetReferencedAssemblies().Any(name => name.Name == own.GetName().Name));
    }

    static void ReadAssemblies()
    {
        var count = AppDomain.CurrentDomain.GetAssemblies().Length;
        if (count == assembliesSeen) return;
        assembliesSeen = count;
        types.Clear();
        derived.Clear();
        foreach (var type in OwnAssemblies().SelectMany(static assembly => assembly.GetTypes()))
        {
            if (type.IsAbstract || !(type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(DataAsset)))) continue;
            types[type.Name] = types.ContainsKey(type.Name) ? null : type;
            if (type.Namespace is { } home) types[$"{home[(home.LastIndexOf('.') + 1)..]}.{type.Name}"] = type;
        }
    }
}
