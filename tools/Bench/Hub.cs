namespace Bench;

/// <summary>Pictures per second of the village at rest, drawn without a graphics card.</summary>
sealed class Hub : Measurement
{
    public override string Name => "hub";

    public override IEnumerable<Figure> Run() =>
        [new("hub.fps", GameProgram.Run("--walk", "await Corner/Settings; count; 8").PerSecond, "1/s")];
}
