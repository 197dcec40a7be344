namespace Bench;

/// <summary>What the program holds after three minutes of play: three levels and three dungeons, each with the way home to the village.</summary>
sealed class Play : Measurement
{
    // They run, strike and use a skill, where no cards are dealt. Fights are left before the hunters can fall: a page of defeat has another way home.
    const string Fight = "; down D; 4; up D; down J; 6; up J; key U; 4; key L; 2";
    const string Home = "; key Escape; 2; tap Home; 2; tap Yes; await Corner/Settings; 5";

    static readonly string[] places = ["level 1-1-3", "dungeon 0 7", "level 1-2-2", "dungeon 1 4", "level 2-1-1", "dungeon 0 5"];

    public override string Name => "play";

    public override IEnumerable<Figure> Run()
    {
        var visits = string.Concat(places.Select(static place => place + Fight + Home + "; "));
        return [new("play.memory_mb", GameProgram.MemoryAt("await Corner/Settings; 5; " + visits + "memory"), "MB")];
    }
}
