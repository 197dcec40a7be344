namespace Bench;

/// <summary>Time from the start of the process to the first picture, and until the village can be used.</summary>
sealed class Start : Measurement
{
    const int Runs = 3;   // of which the fastest counts

    /// <summary>
    /// Milliseconds that the start takes anyway: logo 0.5 + 2 s, second half of the loading bar 1.5 s, start of the new scene
    /// 0.5 s, full bar 1.5 s. Only the time on top of them is reported.
    /// </summary>
    const double FixedWaits = 6000;

    public override string Name => "start";

    public override IEnumerable<Result> Run() =>
    [
        new("start.first_picture_ms", Enumerable.Range(0, Repeats(Runs)).Min(static _ => GameProgram.Run("--after", "1").FirstPicture), "ms"),
        new("start.hub_ms",
            Math.Max(0, Enumerable.Range(0, Repeats(Runs)).Min(static _ => GameProgram.TimeOf("await Corner/Settings; time")) - FixedWaits), "ms"),
    ];
}
