using Game.Shell.Features;

namespace Bench;

/// <summary>
/// The longest frame on a tour through the village's screens and in a fight, and how long the screens take to appear when
/// first opened. Without a graphics card, in a small window.
/// </summary>
sealed class Smoothness : Measurement
{
    /// <summary>Doors that do not always open a panel.</summary>
    static readonly string[] skipped = ["Village", "HolidayEvent"];

    public override string Name => "smooth";

    public override IEnumerable<Result> Run()
    {
        var tour = string.Concat(Door.Names.Except(skipped).Select(static door => $"door {door}; 1; key Escape; 0.5; "));
        var (frame, panel, slowestPanel) = GameProgram.SmoothnessOf("await Corner/Settings; 3; count; " + tour + "frames");
        var (fightFrame, _, _) = GameProgram.SmoothnessOf("level 1-1-3; 6; count; down D; 4; up D; down J; 6; up J; key U; 4; frames");
        return
        [
            new("smooth.frame_ms", frame, "ms"), new("smooth.fight_frame_ms", fightFrame, "ms"),
            new("smooth.panel_ms", panel, "ms"), new("smooth.slowest_panel_ms", slowestPanel, "ms"),
        ];
    }
}
