namespace Bench;

/// <summary>The program's memory after three minutes of play: three levels and three dungeons, each followed by the village.</summary>
sealed class Play : Measurement
{
    // Steps of a walk: runs, attacks and uses a skill. It is short, because after a defeat the way home would be another one.
    const string Fight = "; down D; 4; up D; down J; 6; up J; key U; 4; key L; 2";

    // Leaves the fight, and waits until the village can be used.
    const string Home = "; key Escape; 2; tap Home; 2; tap Yes; await Corner/Settings; 5";

    // Steps of a walk: each opens a level, or a dungeon at a stage.
    static readonly string[] places = ["level 1-1-3", "dungeon 0 7", "level 1-2-2", "dungeon 1 4", "level 2-1-1", "dungeon 0 5"];

    public override string Name => "play";

    public override IEnumerable<Result> Run()
    {
        var visits = string.Concat(places.Select(static place => place + Fight + Home + "; "));
        return [new("play.memory_mb", GameProgram.MemoryAt("await Corner/Settings; 5; " + visits + "memory"), "MB")];
    }
}
