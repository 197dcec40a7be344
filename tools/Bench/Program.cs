/*
 * Runs the wanted measurements one after another and prints one line per result. The arguments are
 * names of measurements or of single results; without names, all of them run. Results go to the
 * console writer kept before the console is silenced, errors to the kept error writer. The exit
 * code is 0 only if something was printed and nothing failed.
 */
using Bench;
using Engine;

// Print only the results and errors, not the game's other output.
var (output, errors) = (Console.Out, Console.Error);
Console.SetOut(TextWriter.Null);
Console.SetError(TextWriter.Null);
Log.Written += (level, text, _) => { if (level == LogLevel.Error) errors.WriteLine(text); };

// Must be set before the loop, since each measurement reads it while it runs.
Measurement.IsShort = args.Contains("--short");
var names = args.Where(static name => name != "--short").ToArray();

Measurement[] all =
[
    new Config(), new Save(), new Bag(),
    new Battle("battle", 100, huntersFight: false, "GoblinSoldier", "GoblinArcher", "GoblinAssassin"),
    new Battle("fight", 40, huntersFight: true, "GoblinSoldier", "GoblinArcher", "GoblinAssassin", "GiantSoldier", "GiantArcher", "GiantAssassin"),
    new Battle("boss", 12, huntersFight: true, "GoblinSamurai", "CannonApe", "FemaleSamurai", "MutantBomber"),
    new Battle("run", 40, huntersFight: true, "GoblinSoldier", "GoblinArcher", "GoblinAssassin", "GiantSoldier", "GiantArcher", "GiantAssassin")
        { Cards = [1, 5, 8, 11, 12, 13, 16, 17, 18, 26, 27, 28] },
    new FrameRate("fight", "--scene", "Sandbox",
        "--walk", "3; key F1; key F2; key F3; key F4; key F5; key F6; key F1; key F2; key F3; key F4; key F5; key F6; 2; count; 8"),
    new FrameRate("run", "--walk", "dungeon 0 29 1,5,8,11,12,13,16,17,18,26,27,28; 8; down D; 2; up D; 2; count; key K; 2; key A+K; 2; key D+K; 2"),
    new FrameRate("sandbox", "--scene", "Sandbox", "--after", "8"), new Start(), new Hub(), new Smoothness(), new Play(), new Level(), new Content(),
];

// The dot keeps whole names apart: "run" selects "run.fps", but would not select "runner.fps".
bool IsWanted(string name) => names.Length == 0 || names.Any(wanted => name == wanted || name.StartsWith(wanted + "."));

var (found, failed) = (false, false);
foreach (var measurement in all)
{
    // "battle.logic_ms" selects one result of "battle".
    if (!IsWanted(measurement.Name) && !names.Any(wanted => wanted.StartsWith(measurement.Name + "."))) continue;
    try
    {
        // Some measurements yield results lazily, so their work happens inside this loop and what
        // they yielded before an error is already printed.
        foreach (var result in measurement.Run())
            if (IsWanted(result.Name))
            {
                output.WriteLine(result);
                found = true;
            }
    }
    catch (Exception error)   // the other measurements still run
    {
        errors.WriteLine($"{measurement.Name} failed: {error}");
        failed = true;
    }
}
// A failure outweighs the results that were printed.
if (failed) return 1;
if (found) return 0;
errors.WriteLine($"there is no measurement with this name. Choose from {string.Join(", ", all.Select(one => one.Name).Distinct())}");
return 1;
