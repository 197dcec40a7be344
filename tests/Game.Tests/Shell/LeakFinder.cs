/*
 * Searches memory for destroyed objects that something static still keeps alive, and returns the
 * path of fields that leads to each of them. The search goes breadth first: static fields give the
 * starting points, Follow expands one object per turn, and Reach decides whether a value is
 * reported, queued or ignored. The result is empty if nothing destroyed was reached, so a test can
 * compare the joined paths with an empty text.
 */
using System.Reflection;
using Engine.Objects;

namespace Game.Tests.Shell;

/// <summary>Finds destroyed objects that are still reachable from static members and events of the engine and the game.</summary>
static class LeakFinder
{
    const BindingFlags Fields = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Limits whose static fields are read. Instance fields are followed into objects of other
    /// libraries too, such as the inner array of a list.
    /// </summary>
    static readonly Assembly[] assemblies = [typeof(Thing).Assembly, typeof(FullSavePackage).Assembly];

    /// <summary>Returns the path to each destroyed object, such as "Character.onDie > _target: BattleDungeonController on "Stage"".</summary>
    public static string[] FindDestroyed()
    {
        var paths = new HashSet<string>();
        var types = new HashSet<Type>();
        var known = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var open = new Queue<(object What, string Path)>();

        foreach (var type in assemblies.SelectMany(static assembly => assembly.GetTypes())) AddStatics(type);
        while (open.TryDequeue(out var next)) Follow(next.What, next.Path);
        return [.. paths];

        // A generic class has separate static members for each class that derives from it.
        void AddStatics(Type? type)
        {
            for (; type != null && types.Add(type); type = type.BaseType)
                if (assemblies.Contains(type.Assembly) && !type.ContainsGenericParameters)
                    foreach (var field in type.GetFields(Fields | BindingFlags.Static))
                        if (!field.IsLiteral) Add(field, null, type.Name);
        }

        void Follow(object what, string path)
        {
            // Closed generic types do not appear in GetTypes, so their static fields are found
            // here, through the objects met on the way.
            AddStatics(what.GetType());
            if (what is Array list)
            {
                // Skips arrays such as int[] as a whole, since none of their elements can lead to
                // an object.
                if (CanHold(list.GetType().GetElementType()!))
                    foreach (var element in list) Reach(element, path);
                return;
            }
            for (var type = what.GetType(); type != null; type = type.BaseType)
                foreach (var field in type.GetFields(Fields | BindingFlags.Instance)) Add(field, what, path);
        }

        void Add(FieldInfo field, object? owner, string path)
        {
            if (CanHold(field.FieldType)) Reach(field.GetValue(owner), $"{path} > {field.Name}");
        }

        void Reach(object? what, string path)
        {
            // Destroyed objects stay out of known, so one that is held in two places is reported
            // with both paths.
            if (what is Thing { IsDestroyed: true }) paths.Add($"{path}: {what}");
            else if (what is not (null or string or MemberInfo or Assembly or Thread) && (what is ValueType || known.Add(what))) open.Enqueue((what, path));
        }
    }

    static bool CanHold(Type type) => !type.IsPrimitive && !type.IsEnum && !type.IsPointer;
}
