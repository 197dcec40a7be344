/*
 * Walks the object graph by reflection, from the static fields of the engine and game assemblies,
 * and gives a textual road to each destroyed Thing it meets. AddStatics fills the queue first,
 * then Follow takes one queued object at a time and hands its fields or array elements to Reach.
 * Reach either records a road or queues the object for a later turn. The sets of seen types and
 * objects, shared by the local functions, stop the walk from circling.
 */
using System.Reflection;
using Engine.Objects;

namespace Game.Tests.Shell;

/// <summary>Follows whatever the static members and events of the engine and the game hold, and names each road to something destroyed.</summary>
static class Holders
{
    /// <summary>
    /// DeclaredOnly goes with the loops over BaseType: asking a derived type would not return the
    /// private fields of its base classes.
    /// </summary>
    const BindingFlags Fields = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Assembly[] assemblies = [typeof(Thing).Assembly, typeof(FullSavePackage).Assembly];

    /// <summary>Such as "Character.onDie > _target: BattleDungeonController on "Stage"".</summary>
    public static string[] OfDestroyed()
    {
        var roads = new HashSet<string>();
        var types = new HashSet<Type>();
        var known = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var open = new Queue<(object What, string Road)>();

        foreach (var type in assemblies.SelectMany(static assembly => assembly.GetTypes())) AddStatics(type);
        while (open.TryDequeue(out var next)) Follow(next.What, next.Road);
        return [.. roads];

        // Generic classes have theirs once for each class that derives from them.
        void AddStatics(Type? type)
        {
            // A type seen before ends the climb, since its base types were handled along with it.
            for (; type != null && types.Add(type); type = type.BaseType)
                if (assemblies.Contains(type.Assembly) && !type.ContainsGenericParameters)
                    foreach (var field in type.GetFields(Fields | BindingFlags.Static))
                        if (!field.IsLiteral) Add(field, null, type.Name);
        }

        void Follow(object what, string road)
        {
            AddStatics(what.GetType());
            if (what is Array list)
            {
                if (CanHold(list.GetType().GetElementType()!))
                    foreach (var element in list) Reach(element, road);
                return;
            }
            for (var type = what.GetType(); type != null; type = type.BaseType)
                foreach (var field in type.GetFields(Fields | BindingFlags.Instance)) Add(field, what, road);
        }

        void Add(FieldInfo field, object? owner, string road)
        {
            if (CanHold(field.FieldType)) Reach(field.GetValue(owner), $"{road} > {field.Name}");
        }

        void Reach(object? what, string road)
        {
            // A destroyed Thing is reported but not followed. Value types are boxed anew at each
            // read, so a set that compares references could not recognise them.
            if (what is Thing { IsDestroyed: true }) roads.Add($"{road}: {what}");
            else if (what is not (null or string or MemberInfo or Assembly or Thread) && (what is ValueType || known.Add(what))) open.Enqueue((what, road));
        }
    }

    static bool CanHold(Type type) => !type.IsPrimitive && !type.IsEnum && !type.IsPointer;
}
