namespace Bench;

/// <summary>Pictures per second of the developers' stage, drawn without a graphics card.</summary>
sealed class Sandbox : Measurement
{
    public override string Name => "sandbox";

    public override IEnumerable<Figure> Run() =>
        [new("sandbox.fps", GameProgram.Run("--scene", "Sandbox", "--after", "8").PerSecond, "1/s")];
}
