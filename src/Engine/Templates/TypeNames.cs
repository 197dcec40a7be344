using Engine.Objects;

namespace Engine.Templates;

/// <summary>Base of configuration assets: plain objects with authored fields, written as templates whose root names the class.</summary>
public abstract class DataAsset
{
    /// <summary>The template's address.</summary>
    [NotAuthored] public string Address { get; internal set; } = "";

    /// <summary>A copy with the same field values; lists are shared with the original.</summary>
    public T Copy<T>() where T : DataAsset => (T)MemberwiseClone();
}

/// <summary>Finds the classes that templates name. Two of one name are told apart by "Folder.Class".</summary>
static class TypeNames
{
    static readonly Dictionary<string, Type?> types = [];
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

    static void ReadAssemblies()
    {
        var assemblies = AppDomain.CurrentDomain.GetAssemblies();
        if (assemblies.Length == assembliesSeen) return;
        assembliesSeen = assemblies.Length;
        types.Clear();
        var own = typeof(Component).Assembly;
        foreach (var assembly in assemblies)
        {
            if (assembly != own && !assembly.GetReferencedAssemblies().Any(name => name.Name == own.GetName().Name)) continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || !(type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(DataAsset)))) continue;
                types[type.Name] = types.ContainsKey(type.Name) ? null : type;
                if (type.Namespace is { } home) types[$"{home[(home.LastIndexOf('.') + 1)..]}.{type.Name}"] = type;
            }
        }
    }
}
