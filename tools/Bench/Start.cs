namespace Bench;

/// <summary>From the start of the process to the first picture that shows something, and to a village that can be used.</summary>
sealed class Start : Measurement
{
    const int Runs = 3;

    /// <summary>
    /// Waits that the start prescribes: makers' mark 0.5 + 2 s, the bar's second half 1.5 s, the new scene's first moment
    /// 0.5 s, the full bar 1.5 s. Work that hides behind them costs nothing.
    /// </summary>
    const double FixedWaits = 6000;

    public override string Name => "start";

    public override IEnumerable<Figure> Run() =>
    [
        new("start.first_picture_ms", Enumerable.Range(0, Times(Runs)).Min(static _ => GameProgram.Run("--after", "1").FirstPicture), "ms"),
        new("start.hub_ms",
            Math.Max(0, Enumerable.Range(0, Times(Runs)).Min(static _ => GameProgram.TimeOf("await Corner/Settings; time")) - FixedWaits), "ms"),
    ];
}
