using System.Numerics;

namespace Engine.Input;

/// <summary>Turns the touches between two frames into one phase per finger and frame, so that no tap is lost.</summary>
sealed class TouchList
{
    readonly record struct Happening(int Id, TouchPhase Phase, Vector2 Position);

    readonly List<Touch> touches = [];
    readonly List<Happening> coming = [];
    readonly HashSet<int> settled = [];

    public IReadOnlyList<Touch> All => touches;

    public void Feed(int id, TouchPhase phase, Vector2 position) => coming.Add(new Happening(id, phase, position));

    public void BeginFrame()
    {
        settled.Clear();
        for (var i = touches.Count - 1; i >= 0; i--)
            if (touches[i].IsOver) touches.RemoveAt(i);
            else touches[i] = touches[i] with { Phase = TouchPhase.Held, Delta = Vector2.Zero };

        var later = 0;
        for (var i = 0; i < coming.Count; i++)
            if (!Apply(coming[i])) coming[later++] = coming[i];
        coming.RemoveRange(later, coming.Count - later);
    }

    /// <summary>Returns false if the input must wait for the next frame: a finger cannot begin and end in the same one.</summary>
    bool Apply(Happening next)
    {
        if (settled.Contains(next.Id)) return false;

        var index = touches.FindIndex(touch => touch.Id == next.Id);
        if (next.Phase == TouchPhase.Began)
        {
            if (index >= 0) return true;
            touches.Add(new Touch(next.Id, TouchPhase.Began, next.Position, Vector2.Zero));
            settled.Add(next.Id);
            return true;
        }
        if (index < 0) return true;   // moves and ends of a finger that never began

        var old = touches[index];
        var moved = next.Position - old.Position;
        var now = new Touch(next.Id, next.Phase, next.Position, old.Delta + moved);
        if (now.IsOver) settled.Add(next.Id);
        else if (moved == Vector2.Zero) return true;
        touches[index] = now;
        return true;
    }

    public void ReleaseAll()
    {
        coming.Clear();
        foreach (var touch in touches)
            if (!touch.IsOver) coming.Add(new Happening(touch.Id, TouchPhase.Cancelled, touch.Position));
    }

    public void Clear()
    {
        coming.Clear();
        touches.Clear();
    }
}
