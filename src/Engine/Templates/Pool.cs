using Engine.Objects;
using Engine.Time;

namespace Engine.Templates;

/// <summary>
/// Copies of one template for use again and again. A copy is free while its own switch is off: whoever takes one places
/// it, sets it up and shows it; hiding gives it back. The pool grows on demand and never shrinks.
/// </summary>
public sealed class Pool(string address, GameObject? parent = null)
{
    readonly List<GameObject> copies = [];
    readonly Queue<TaskCompletionSource<GameObject>> waiting = new();
    Template? template;
    bool isLoading;

    /// <summary>
    /// The first free copy, still hidden. Show it before the next wait: until then it counts as free.
    /// While the template loads, callers wait in a queue, each served when the one before has done its work.
    /// </summary>
    public Task<GameObject> Take()
    {
        if (template != null) return Task.FromResult(TakeNow());

        var place = new TaskCompletionSource<GameObject>();
        waiting.Enqueue(place);
        if (!isLoading) LoadThenServe().Forget();
        return place.Task;
    }

    /// <summary>The first free copy, still hidden; loads the template on the spot if need be.</summary>
    public GameObject TakeNow()
    {
        copies.RemoveAll(static copy => copy.IsDestroyed);
        foreach (var copy in copies)
            if (!copy.Shown) return copy;
        return Grow();
    }

    public void HideAll()
    {
        foreach (var copy in copies) copy.Hide();
    }

    async Task LoadThenServe()
    {
        isLoading = true;
        try { template = await Assets.Load(address); }
        catch (Exception error)
        {
            while (waiting.TryDequeue(out var caller)) caller.SetException(error);
            return;
        }
        finally { isLoading = false; }
        while (waiting.TryDequeue(out var caller)) caller.SetResult(TakeNow());
    }

    /// <summary>Makes one more copy ahead of need.</summary>
    public GameObject Grow()
    {
        var copy = Assets.CopyHidden(template ??= Assets.Template(address), parent);
        copies.Add(copy);
        return copy;
    }
}
