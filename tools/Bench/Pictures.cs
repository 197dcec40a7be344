namespace Bench;

/// <summary>Frames per second of the program with the given arguments, without a graphics card.</summary>
sealed class Pictures(string name, params string[] arguments) : Measurement
{
    public override string Name => name;

    public override IEnumerable<Figure> Run() => [new(name + ".fps", GameProgram.Run(arguments).PerSecond, "1/s")];
}
