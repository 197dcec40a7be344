namespace ContentBuilder.Skeletons;

/// <summary>
/// How a value changes on the way to a key. Flow: in a smooth curve through all keys. Line: evenly. In: slowly at first. Out:
/// slowly at the end. Hold: only at the key itself, in a jump.
/// </summary>
enum Ease { Flow, Line, In, Out, Hold }

/// <summary>A value at a time of the clip, in seconds, and how it is reached.</summary>
readonly record struct Key(float Time, float Value, Ease Ease);

/// <summary>A value that changes during a clip. Before the first and after the last key it is constant.</summary>
sealed class Track(TextLine line)
{
    /// <summary>The line of its first key.</summary>
    public TextLine Line { get; } = line;
    public List<Key> Keys { get; } = [];

    /// <summary>The value at a time in seconds.</summary>
    /// <param name="loopLength">The length of the clip in seconds if it loops, else 0.</param>
    public float At(float time, float loopLength)
    {
        if (time <= Keys[0].Time) return Keys[0].Value;
        for (var i = 1; i < Keys.Count; i++)
            if (time <= Keys[i].Time) return Between(i, time, loopLength);
        return Keys[^1].Value;
    }

    /// <summary>The value at a time between key i - 1 and key i.</summary>
    float Between(int i, float time, float loopLength)
    {
        var (from, to) = (Keys[i - 1], Keys[i]);
        var length = to.Time - from.Time;
        var x = length > 0 ? (time - from.Time) / length : 1;
        if (to.Ease == Ease.Flow)
        {
            var (leave, arrive) = (Slope(i - 1, loopLength) * length, Slope(i, loopLength) * length);
            return from.Value + (to.Value - from.Value) * x * x * (3 - 2 * x)
                + leave * x * (1 - x) * (1 - x) + arrive * x * x * (x - 1);
        }
        x = to.Ease switch
        {
            Ease.In => x * x,
            Ease.Out => 1 - (1 - x) * (1 - x),
            Ease.Hold => x < 1 ? 0 : 1,
            _ => x,
        };
        return from.Value + (to.Value - from.Value) * x;
    }

    /// <summary>The speed of the value at a key. 0 where it changes its direction, and low enough to prevent overshooting.</summary>
    float Slope(int i, float loopLength)
    {
        var isEdge = i == 0 || i == Keys.Count - 1;
        if (isEdge && (loopLength <= 0 || Keys.Count < 3)) return 0;

        var before = isEdge ? Keys[^2] with { Time = Keys[^2].Time - loopLength } : Keys[i - 1];
        var at = isEdge ? Keys[0] : Keys[i];
        var after = isEdge ? Keys[1] : Keys[i + 1];
        var comes = (at.Value - before.Value) / Math.Max(at.Time - before.Time, 1e-6f);
        var goes = (after.Value - at.Value) / Math.Max(after.Time - at.Time, 1e-6f);
        return comes * goes <= 0 ? 0 : 2 * comes * goes / (comes + goes);
    }
}
