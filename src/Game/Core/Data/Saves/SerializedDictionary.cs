namespace Game.Core.Data.Saves;

/// <summary>
/// A dictionary that is saved as a list of pairs, for keys that are not texts. If a key is added twice, the first value
/// counts.
/// </summary>
public sealed class SerializedDictionary<TKey, TValue> where TKey : notnull
{
    public List<Field> fields = [];

    public sealed class Field
    {
        public TKey key = default!;
        public TValue value = default!;
    }

    /// <summary>If the key exists already, its first value still counts.</summary>
    public void Add(TKey key, TValue value) => fields.Add(new Field { key = key, value = value });
    public Field? GetField(TKey key) => fields.Find(field => EqualityComparer<TKey>.Default.Equals(field.key, key));
    public TValue? GetValue(TKey key) => GetField(key) is { } field ? field.value : default;
    public void Clear() => fields.Clear();
}
