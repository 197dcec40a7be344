using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json.Serialization;

namespace Game.Core.Data.Saves;

/// <summary>
/// Repairs entries and members that are null although their type does not allow it: the game never writes those, so the
/// file was damaged or edited. Null entries are removed, and null members get the value of a new object. Arrays that
/// are longer in this version are extended, which does not count as damage.
/// </summary>
public static class SaveRepair
{
    /// <summary>The fields of a class that are saved and can hold null.</summary>
    /// <param name="Fresh">A new object, which has the default values. Null if the class needs constructor arguments.</param>
    sealed record TypeMembers(object? Fresh, (FieldInfo Field, bool MayBeNull)[] Members);

    static readonly ConcurrentDictionary<Type, TypeMembers> types = [];

    /// <summary>Repairs an object and everything it holds. Returns whether there was any damage.</summary>
    public static bool Repair(object? record)
    {
        switch (record)
        {
            case null or string: return false;
            case IDictionary map: return RemoveNulls(map) | RepairEntries(map.Values);
            case IList list: return (list is not Array && RemoveNulls(list)) | RepairEntries(list);
        }

        var found = false;
        var type = types.GetOrAdd(record.GetType(), FindMembers);
        foreach (var (field, mayBeNull) in type.Members)
        {
            var value = field.GetValue(record);
            if (value is Array array && HoldsNull(array))
            {
                found = true;
                field.SetValue(record, value = null);
            }
            if (value == null && !mayBeNull && DefaultOf(field) != null)
            {
                found = true;
                field.SetValue(record, value = field.GetValue(Activator.CreateInstance(record.GetType())));
            }
            if (value is Array known && DefaultOf(field) is Array full && known.Length < full.Length)
            {
                full = (Array)full.Clone();
                known.CopyTo(full, 0);
                field.SetValue(record, full);
            }
            found |= Repair(value);
        }
        return found;

        object? DefaultOf(FieldInfo field) => type.Fresh == null ? null : field.GetValue(type.Fresh);
    }

    static bool HoldsNull(Array array) => Array.IndexOf(array, null) >= 0 && !array.GetType().GetElementType()!.IsValueType;

    /// <summary>Raises a negative number to 0. Returns whether it was negative.</summary>
    public static bool RaiseToZero(ref int number)
    {
        if (number >= 0) return false;
        number = 0;
        return true;
    }

    /// <summary>Finds the fields to check in objects of a class.</summary>
    static TypeMembers FindMembers(Type type)
    {
        var nullability = new NullabilityInfoContext();
        return new TypeMembers(type.GetConstructor(Type.EmptyTypes) == null ? null : Activator.CreateInstance(type),
        [
            .. type.GetFields(BindingFlags.Instance | BindingFlags.Public)
                .Where(static field => !field.FieldType.IsValueType && !field.IsDefined(typeof(JsonIgnoreAttribute)))
                .Select(field => (field, nullability.Create(field).WriteState != NullabilityState.NotNull)),
        ]);
    }

    /// <summary>Repairs the entries of a collection. Returns whether there was any damage.</summary>
    static bool RepairEntries(ICollection values)
    {
        var item = values.GetType() is { IsArray: true } type ? type.GetElementType()! : values.GetType().GenericTypeArguments[^1];
        if (item.IsValueType || item == typeof(string)) return false;

        var found = false;
        foreach (var value in values) found |= Repair(value);
        return found;
    }

    /// <summary>Removes the keys whose value is null. Returns whether there were any.</summary>
    static bool RemoveNulls(IDictionary map)
    {
        var empty = map.Keys.Cast<object>().Where(key => map[key] == null).ToList();
        foreach (var key in empty) map.Remove(key);
        return empty.Count > 0;
    }

    /// <summary>Removes the entries that are null. Returns whether there were any.</summary>
    static bool RemoveNulls(IList list)
    {
        var before = list.Count;
        for (var i = list.Count - 1; i >= 0; i--)
            if (list[i] == null) list.RemoveAt(i);
        return list.Count < before;
    }
}
