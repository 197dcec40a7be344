namespace Engine.Skeletons;

/// <summary>From <paramref name="Time"/> on, these exchangeable pieces of the figure are shown, one bit each.</summary>
readonly record struct ShowStep(float Time, ulong Shown);

/// <summary>
/// One animation of one figure, sampled in advance: a row of joint values for every 60th of a second, and one for the
/// very end. Playback interpolates between two neighbouring rows.
/// </summary>
sealed class Clip
{
    public const int RowsPerSecond = 60;

    public required string Name { get; init; }
    public required float Duration { get; init; }

    /// <summary>Walking speed at which the feet do not slide, in world units per second; 0 for clips that do not walk.</summary>
    public required float GroundSpeed { get; init; }

    public required AnimationEvent[] Events { get; init; }
    public required ShowStep[] Steps { get; init; }
    public required float[] Rows { get; init; }

    public void Sample(float time, Span<float> into)
    {
        var width = into.Length;
        var last = Rows.Length / width - 1;
        var row = Math.Clamp((int)(time * RowsPerSecond), 0, Math.Max(0, last - 1));
        var from = row / (float)RowsPerSecond;
        var until = row + 1 >= last ? Duration : (row + 1) / (float)RowsPerSecond;
        var part = until > from ? Math.Clamp((time - from) / (until - from), 0, 1) : 1;

        var a = Rows.AsSpan(row * width, width);
        var b = Rows.AsSpan(Math.Min(row + 1, last) * width, width);
        for (var i = 0; i < into.Length; i++) into[i] = a[i] + (b[i] - a[i]) * part;
    }

    public ulong ShownAt(float time)
    {
        var shown = Steps[0].Shown;
        for (var i = 1; i < Steps.Length && Steps[i].Time <= time + 1e-4f; i++) shown = Steps[i].Shown;
        return shown;
    }
}
