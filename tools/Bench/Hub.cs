namespace Bench;

/// <summary>Frames per second and memory in the village, without a graphics card.</summary>
sealed class Hub : Measurement
{
    public override string Name => "hub";

    public override IEnumerable<Result> Run() =>
    [
        new("hub.fps", GameProgram.Run("--walk", "await Corner/Settings; count; 8").PerSecond, "1/s"),
        new("hub.memory_mb", GameProgram.MemoryAt("await Corner/Settings; 5; memory"), "MB"),
    ];
}
