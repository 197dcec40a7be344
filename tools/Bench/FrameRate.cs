namespace Bench;

/// <summary>Frames per second of the program with the given arguments, without a graphics card.</summary>
sealed class FrameRate(string name, params string[] arguments) : Measurement
{
    public override string Name => name;

    public override IEnumerable<Result> Run() => [new(name + ".fps", GameProgram.Run(arguments).PerSecond, "1/s")];
}
