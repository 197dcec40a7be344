using System.Numerics;
using Engine.Time;

namespace Trials;

/// <summary>Finds times in which the hunters make no progress: for ten seconds, there is no damage and they reach no new place.</summary>
sealed class Standstills
{
    const double ShortestSeconds = 10;
    const float Step = 1;   // world units to a place that counts as new

    readonly List<(string Where, double Seconds)> all = [];
    int progress;   // at the last update
    Vector2 min, max;   // the area in which the hunters have been since "progress" last changed
    double since = Clock.Now;   // when there was progress last, in seconds
    string where = "";   // set once a standstill is long enough to count

    /// <summary>Notes whether there was progress since the last call. Call it regularly.</summary>
    /// <param name="progress">A number that changes with every progress or damage.</param>
    /// <param name="at">The hunters' position.</param>
    /// <param name="where">Returns the name of the place, for the result.</param>
    public void Update(int progress, Vector2 at, Func<string> where)
    {
        var isNew = at.X < min.X - Step || at.X > max.X + Step || at.Y > max.Y + Step || at.Y < min.Y - Step;
        if (progress == this.progress && !isNew)
        {
            if (this.where == "" && Clock.Now - since >= ShortestSeconds) this.where = where();
            return;
        }
        if (this.where != "") all.Add((this.where, Clock.Now - since));
        if (progress != this.progress) (min, max) = (at, at);
        (this.progress, this.where, since, min, max) = (progress, "", Clock.Now, Vector2.Min(min, at), Vector2.Max(max, at));
    }

    /// <summary>The four longest, with the place.</summary>
    public override string ToString() =>
        string.Join("; ", all.OrderByDescending(static one => one.Seconds).Take(4).Select(static one => $"{one.Seconds:0} s {one.Where}"));
}
