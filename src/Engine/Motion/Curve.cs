/*
 * Turns a text of keys into a cubic curve that can be read at any second. Parse checks the keys
 * and their order, and the constructor works out one slope per key, in value per second. At then
 * finds the two keys around a time and lets Between blend their values and slopes.
 */
using System.Globalization;

namespace Engine.Motion;

/// <summary>
/// A value over time, written as "0:36 0.22:-6 0.34:0": pairs of seconds and value. Starts at full speed, runs smoothly
/// through its keys without overshooting, and slows down towards the last.
/// </summary>
public sealed class Curve
{
    readonly float[] times, values, slopes;

    Curve(float[] times, float[] values)
    {
        (this.times, this.values) = (times, values);
        slopes = new float[times.Length];
        for (var i = 0; i < slopes.Length - 1; i++)
        {
            var (before, after) = (i == 0 ? Rise(0) : Rise(i - 1), Rise(i));
            // The harmonic mean stays near the flatter side: rises of 10 and 30 give 15. Where the
            // direction turns, as at -6 in "0:36 0.22:-6 0.34:0", the slope stays 0, so the curve
            // does not pass the key.
            if (before * after > 0) slopes[i] = 2 * before * after / (before + after);
        }
        if (values.Length > 1 && values[0] == values[^1]) slopes[0] = 0;   // a loop must start as it ends
    }

    public float Seconds => times[^1];

    public float At(float seconds)
    {
        if (seconds <= times[0]) return values[0];
        for (var i = 1; i < times.Length; i++)
            if (seconds < times[i]) return Between(i - 1, seconds);
        return values[^1];
    }

    float Between(int i, float seconds)
    {
        var length = times[i + 1] - times[i];
        var t = (seconds - times[i]) / length;
        var (t2, t3) = (t * t, t * t * t);
        // Slopes are per second but t runs from 0 to 1, hence the factor length.
        return (2 * t3 - 3 * t2 + 1) * values[i] + (t3 - 2 * t2 + t) * length * slopes[i]
            + (3 * t2 - 2 * t3) * values[i + 1] + (t3 - t2) * length * slopes[i + 1];
    }

    float Rise(int i) => (values[i + 1] - values[i]) / (times[i + 1] - times[i]);

    public static Curve Parse(string text)
    {
        var keys = text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var (times, values) = (new float[keys.Length], new float[keys.Length]);
        for (var i = 0; i < keys.Length; i++)
        {
            var colon = keys[i].IndexOf(':');
            if (colon < 0 && keys.Length > 1) throw new FormatException($"'{keys[i]}': write seconds:value");
            times[i] = colon < 0 ? 0 : float.Parse(keys[i].AsSpan(0, colon), CultureInfo.InvariantCulture);
            // Without a colon the index is -1, so a lone "5" is read whole, as a constant.
            values[i] = float.Parse(keys[i].AsSpan(colon + 1), CultureInfo.InvariantCulture);
            // Rise and Between divide by the gap between neighbouring times, so it must not be
            // zero.
            if (i > 0 && times[i] <= times[i - 1]) throw new FormatException($"'{keys[i]}' does not come after the key before it");
        }
        return keys.Length > 0 ? new Curve(times, values) : throw new FormatException("a curve needs at least one key");
    }
}
