namespace Bench;

/// <summary>What the program holds after two rounds through the village, a stage, a dungeon, and home again.</summary>
sealed class Play : Measurement
{
    const string Home = "; key Escape; 2; tap Home; 2; tap Yes; await Corner/Settings; 2; ";

    // Fights are left before idle hunters can fall: a page of defeat has another way home.
    const string Walk = "await Corner/Settings; 5; level 1-1-3; 15" + Home + "dungeon 0 7; 15" + Home
        + "level 1-1-4; 15" + Home + "dungeon 0 3; 15" + Home + "memory";

    public override string Name => "play";

    public override IEnumerable<Figure> Run() => [new("play.memory_mb", GameProgram.MemoryAt(Walk), "MB")];
}
