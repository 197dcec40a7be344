namespace Bench;

/// <summary>From the start of the process to the first picture that shows something.</summary>
sealed class Start : Measurement
{
    const int Runs = 3;

    public override string Name => "start";

    public override IEnumerable<Figure> Run() =>
        [new("start.first_picture_ms", Enumerable.Range(0, Runs).Min(_ => GameProgram.Run("--after", "1").FirstPicture), "ms")];
}
