namespace Bench;

/// <summary>Pictures per second of one place of the game, drawn without a graphics card.</summary>
sealed class Pictures(string name, params string[] arguments) : Measurement
{
    public override string Name => name;

    public override IEnumerable<Figure> Run() => [new(name + ".fps", GameProgram.Run(arguments).PerSecond, "1/s")];
}
