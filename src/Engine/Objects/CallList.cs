namespace Engine.Objects;

/// <summary>
/// Calls its members in the order they were added. Members may be added and removed during a pass: removed ones are not
/// called any more, new ones wait for the next pass, and no other is skipped. An exception is logged and does not end
/// the pass.
/// </summary>
public sealed class CallList<T>(string what) where T : class
{
    T?[] members = new T?[64];
    int count;
    int passes;
    bool hasGaps;

    /// <summary>Does nothing if the member is already in the list.</summary>
    public void Add(T member)
    {
        if (IndexOf(member) >= 0) return;
        if (count == members.Length) Array.Resize(ref members, count * 2);
        members[count++] = member;
    }

    public void Remove(T member)
    {
        var index = IndexOf(member);
        if (index < 0) return;
        members[index] = null;
        hasGaps = true;
        if (passes == 0) CloseGaps();
    }

    /// <summary>Calls every member once. Pass a static lambda, so that nothing is allocated.</summary>
    public void Run(Action<T> call)
    {
        var end = count;
        passes++;
        for (var i = 0; i < end; i++)
        {
            if (members[i] is not { } member) continue;
            try { call(member); }
            catch (Exception error) { Log.Error(error, $"{what} of {member}"); }
        }
        passes--;
        if (hasGaps && passes == 0) CloseGaps();
    }

    int IndexOf(T member)
    {
        for (var i = 0; i < count; i++)
            if (ReferenceEquals(members[i], member)) return i;
        return -1;
    }

    void CloseGaps()
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
            if (members[i] is { } member) members[kept++] = member;
        Array.Clear(members, kept, count - kept);
        count = kept;
        hasGaps = false;
    }
}
