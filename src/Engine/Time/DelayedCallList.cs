using Engine.Objects;

namespace Engine.Time;

/// <summary>Methods of components that are called after some game time, even while their object is hidden.</summary>
sealed class DelayedCallList
{
    struct Call
    {
        public Component? Owner;
        public Action Operation;
        public double Due;
        public float Every;
        public long AskedIn;
    }

    readonly List<Call> calls = [];

    public void Add(Component owner, Action operation, float seconds, float every)
    {
        if (owner.IsDestroyed) return;
        calls.Add(new Call { Owner = owner, Operation = operation, Due = Clock.Now + seconds - 1e-6, Every = every, AskedIn = Clock.Frames });
    }

    public void Cancel(Component owner, Action operation)
    {
        for (var i = 0; i < calls.Count; i++)
            if (ReferenceEquals(calls[i].Owner, owner) && calls[i].Operation == operation) Drop(i);
    }

    public void CancelAll(Component owner)
    {
        for (var i = 0; i < calls.Count; i++)
            if (ReferenceEquals(calls[i].Owner, owner)) Drop(i);
    }

    public bool Has(Component owner, Action operation)
    {
        foreach (var call in calls)
            if (ReferenceEquals(call.Owner, owner) && call.Operation == operation) return true;
        return false;
    }

    public void Run()
    {
        var end = calls.Count;
        for (var i = 0; i < end; i++)
            while (calls[i].Owner is { } owner && IsDue(calls[i]))
            {
                var call = calls[i];
                if (call.Every > 0) calls[i] = call with { Due = call.Due + call.Every };
                else Drop(i);

                try { call.Operation(); }
                catch (Exception error) { Log.Error(error, $"delayed {call.Operation.Method.Name} of {owner}"); }
            }
        calls.RemoveAll(static call => call.Owner is null);
    }

    /// <summary>Calls never run in the frame that has added them, nor while the game is paused.</summary>
    static bool IsDue(in Call call) => Clock.Now >= call.Due && Clock.Frames > call.AskedIn && Clock.Scale > 0;

    // Clears the entry but keeps its place until the end of a pass, so that the pass skips no other.
    void Drop(int index) => calls[index] = calls[index] with { Owner = null };
}
