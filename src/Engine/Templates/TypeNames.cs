using System.Reflection;
using Engine.Objects;

namespace Engine.Templates;

/// <summary>Finds the classes that templates name. Two of one name are told apart by "Folder.Class".</summary>
static class TypeNames
{
    static readonly Dictionary<string, Type?> types = [];
    static readonly Dictionary<(Type, string), Type?> derived = [];
    static readonly Lock gate = new();
    static int assembliesSeen;

    /// <summary>Null if no component or data class has that name, or several have.</summary>
    public static Type? Find(string name)
    {
        lock (gate)
        {
            if (types.Count == 0 || !types.ContainsKey(name)) ReadAssemblies();
            return types.GetValueOrDefault(name);
        }
    }

    /// <summary>The class of that name that is, or derives from, a given one, wherever in the game it is; null if there is none.</summary>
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
