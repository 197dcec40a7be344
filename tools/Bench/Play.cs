namespace Bench;

/// <summary>What the program holds after three minutes of play: the village, a stage, a dungeon, and home again.</summary>
sealed class Play : Measurement
{
    const string Walk = "await Corner/Settings; 20; level 1-1-3; 10; down D; 8; up D; 32; key Escape; 1; tap Home; 1; tap Yes; await Corner/Settings; 5;"
        + "dungeon 0 7; 10; down D; 8; up D; 42; key Escape; 1; tap Home; 1; tap Yes; await Corner/Settings; 10; memory";

    public override string Name => "play";

    public override IEnumerable<Figure> Run() => [new("play.memory_mb", GameProgram.MemoryAt(Walk), "MB")];
}
