namespace Engine.Physics;

/// <summary>
/// The results of a query, for a single foreach: the list behind it is pooled. Code in the loop may run other queries,
/// and hide and destroy objects.
/// </summary>
public readonly struct Found<T>
{
    static readonly Stack<List<T>> spare = new();

    readonly List<T> items;

    Found(List<T> items) => this.items = items;

    internal static Found<T> Nothing() => new(spare.Count > 0 ? spare.Pop() : []);

    internal void Add(T item) => items.Add(item);
    internal List<T> Items => items;

    public Walk GetEnumerator() => new(items);

    public struct Walk : IDisposable
    {
        List<T>? items;
        int next;

        internal Walk(List<T> items) => this.items = items;

        public readonly T Current => items![next - 1];
        public bool MoveNext() => items != null && next++ < items.Count;

        public void Dispose()
        {
            if (items == null) return;
            items.Clear();
            spare.Push(items);
            items = null;
        }
    }
}
