using System.Collections.Concurrent;
using System.Reflection;
using Engine.Objects;

namespace Engine.Templates;

/// <summary>A public field or property that templates can set and copies take over.</summary>
sealed class Member
{
    static readonly ConcurrentDictionary<Type, Dictionary<string, Member>> known = new();

    readonly FieldInfo? field;
    readonly PropertyInfo? property;

    Member(FieldInfo field) => (this.field, Name, Type, Names) = (field, field.Name, field.FieldType, field.GetCustomAttribute<NamesAttribute>());
    Member(PropertyInfo property) =>
        (this.property, Name, Type, Names) = (property, property.Name, property.PropertyType, property.GetCustomAttribute<NamesAttribute>());

    public string Name { get; }

    /// <summary>True for a text field that holds calls, see <see cref="Call"/>.</summary>
    public bool HoldsCalls => this.field?.IsDefined(typeof(CallsAttribute), false) == true;

    /// <summary>What kind of name its text holds; null if it holds none.</summary>
    public NamesAttribute? Names { get; }

    public Type Type { get; }

    /// <summary>The names that the member holds now, without empty ones.</summary>
    public IEnumerable<string> NamesIn(object target) =>
        (Get(target) switch { string one => [one], IEnumerable<string> some => some, _ => [] }).Where(static name => name != "");

    public bool MayBeNull(NullabilityInfoContext context) =>
        (field != null ? context.Create(field) : context.Create(property!)).WriteState != NullabilityState.NotNull;

    public object? Get(object target) => field != null ? field.GetValue(target) : property!.GetValue(target);

    public void Set(object target, object? value)
    {
        if (field != null) field.SetValue(target, value);
        else property!.SetValue(target, value);
    }

    /// <summary>All members of a class by name, ignoring upper and lower case.</summary>
    public static Dictionary<string, Member> Of(Type type) => known.GetOrAdd(type, static type =>
    {
        const BindingFlags Open = BindingFlags.Public | BindingFlags.Instance;
        var found = new Dictionary<string, Member>(StringComparer.OrdinalIgnoreCase);
        foreach (var property in type.GetProperties(Open))
            if (property.GetSetMethod() != null && property.GetMethod != null && property.GetIndexParameters().Length == 0 && IsAuthored(property))
                found[property.Name] = new Member(property);
        foreach (var field in type.GetFields(Open))
            if (!field.IsInitOnly && IsAuthored(field))
                found[field.Name] = new Member(field);
        return found;
    });

    static bool IsAuthored(MemberInfo member) => !member.IsDefined(typeof(NotAuthoredAttribute), true);
}
