using Engine.Objects;
using Engine.Time;

namespace Engine.Templates;

/// <summary>
/// Reusable copies of one template. A hidden copy is free: take it, set it up and show it; hiding it returns it to the
/// pool. The pool grows on demand and never shrinks.
/// </summary>
public sealed class Pool(string address, GameObject? parent = null)
{
    readonly List<GameObject> copies = [];
    readonly Queue<TaskCompletionSource<GameObject>> waiting = new();
    Template? template;
    bool isLoading;

    /// <summary>
    /// Returns the first free copy, still hidden. Show it before the next await: until then it counts as free. While
    /// the template loads, callers queue; each one continues before the next is served.
    /// </summary>
    public Task<GameObject> Take()
    {
        if (template != null) return Task.FromResult(TakeNow());

        var place = new TaskCompletionSource<GameObject>();
        waiting.Enqueue(place);
        if (!isLoading) LoadThenServe().Forget();
        return place.Task;
    }

    /// <summary>Returns the first free copy, still hidden. Loads the template immediately if necessary.</summary>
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

    /// <summary>Adds a free copy to the pool.</summary>
    public GameObject Grow()
    {
        var copy = Assets.CopyHidden(template ??= Assets.Template(address), parent);
        copies.Add(copy);
        return copy;
    }
}
