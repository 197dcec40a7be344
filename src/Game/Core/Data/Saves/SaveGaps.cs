using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json.Serialization;

namespace Game.Core.Data.Saves;

/// <summary>
/// Finds what no game has written, only a damaged disk or an editor: entries and members that are null although nothing
/// in the code may be. Each is closed on the way: an entry goes, a member gets what a new object has. Arrays that have
/// grown since the save was written get the rest, which is no damage.
/// </summary>
public static class SaveGaps
{
    sealed record Kind(object? Fresh, (FieldInfo Field, bool MayBeNull)[] Members);

    static readonly ConcurrentDictionary<Type, Kind> kinds = [];

    /// <summary>Answers whether there was any, in the object or in whatever it holds.</summary>
    public static bool Close(object? record)
    {
        switch (record)
        {
            case null or string: return false;
            case IDictionary map: return Drop(map) | CloseAll(map.Values);
            case IList list: return list is not Array && Drop(list) | CloseAll(list);
        }

        var found = false;
        var kind = kinds.GetOrAdd(record.GetType(), Learn);
        foreach (var (field, mayBeNull) in kind.Members)
        {
            var value = field.GetValue(record);
            if (value is Array array && Array.IndexOf(array, null) >= 0 && !array.GetType().GetElementType()!.IsValueType)
            {
                found = true;
                field.SetValue(record, value = null);
            }
            if (value == null && !mayBeNull && kind.Fresh != null && field.GetValue(kind.Fresh) != null)
            {
                found = true;
                field.SetValue(record, value = field.GetValue(Activator.CreateInstance(record.GetType())));
            }
            if (value is Array known && kind.Fresh != null && field.GetValue(kind.Fresh) is Array full && known.Length < full.Length)
            {
                full = (Array)full.Clone();
                known.CopyTo(full, 0);
                field.SetValue(record, full);
            }
            found |= Close(value);
        }
        return found;
    }

    /// <summary>Lifts a number that never sinks so low; answers whether it had to.</summary>
    public static bool Lift(ref int number, int least = 0)
    {
        if (number >= least) return false;
        number = least;
        return true;
    }

    static Kind Learn(Type type)
    {
        var nullability = new NullabilityInfoContext();
        return new Kind(type.GetConstructor(Type.EmptyTypes) == null ? null : Activator.CreateInstance(type),
        [
            .. type.GetFields(BindingFlags.Instance | BindingFlags.Public)
                .Where(static field => !field.FieldType.IsValueType && !field.IsDefined(typeof(JsonIgnoreAttribute)))
                .Select(field => (field, nullability.Create(field).WriteState != NullabilityState.NotNull)),
        ]);
    }

    static bool CloseAll(ICollection values)
    {
        var item = values.GetType() is { IsArray: true } type ? type.GetElementType()! : values.GetType().GenericTypeArguments[^1];
        if (item.IsValueType || item == typeof(string)) return false;

        var found = false;
        foreach (var value in values) found |= Close(value);
        return found;
    }

    static bool Drop(IDictionary map)
    {
        var empty = map.Keys.Cast<object>().Where(key => map[key] == null).ToList();
        foreach (var key in empty) map.Remove(key);
        return empty.Count > 0;
    }

    static bool Drop(IList list)
    {
        var before = list.Count;
        for (var i = list.Count - 1; i >= 0; i--)
            if (list[i] == null) list.RemoveAt(i);
        return list.Count < before;
    }
}
