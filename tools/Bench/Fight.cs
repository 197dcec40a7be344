namespace Bench;

/// <summary>Pictures per second of a fight with twelve enemies, drawn without a graphics card.</summary>
sealed class Fight : Measurement
{
    const string TwoOfEach = "key F1; key F2; key F3; key F4; key F5; key F6; key F1; key F2; key F3; key F4; key F5; key F6";

    public override string Name => "fight";

    public override IEnumerable<Figure> Run() =>
        [new("fight.fps", GameProgram.Run("--scene", "Sandbox", "--walk", $"3; {TwoOfEach}; 2; count; 8").PerSecond, "1/s")];
}
