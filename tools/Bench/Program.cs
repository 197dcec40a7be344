using Bench;

// Standard output holds the figures and nothing else.
var figures = Console.Out;
Console.SetOut(Console.Error);

Measurement[] all =
[
    new Config(), new Save(), new Bag(),
    new Battle("battle", 100, huntersFight: false, "GoblinSoldier", "GoblinArcher", "GoblinAssassin"),
    new Battle("fight", 40, huntersFight: true, "GoblinSoldier", "GoblinArcher", "GoblinAssassin", "GiantSoldier", "GiantArcher", "GiantAssassin"),
    new Battle("boss", 12, huntersFight: true, "GoblinSamurai", "CannonApe", "FemaleSamurai", "MutantBomber"),
    new Battle("run", 40, huntersFight: true, "GoblinSoldier", "GoblinArcher", "GoblinAssassin", "GiantSoldier", "GiantArcher", "GiantAssassin")
        { Cards = [1, 5, 8, 11, 12, 13, 16, 17, 18, 26, 27, 28] },
    new Pictures("fight", "--scene", "Sandbox", "--walk", "3; key F1; key F2; key F3; key F4; key F5; key F6; key F1; key F2; key F3; key F4; key F5; key F6; 2; count; 8"),
    new Pictures("run", "--walk", "dungeon 0 29 1,5,8,11,12,13,16,17,18,26,27,28; 8; down D; 2; up D; 2; count; key K; 2; key A+K; 2; key D+K; 2"),
    new Pictures("sandbox", "--scene", "Sandbox", "--after", "8"), new Start(), new Hub(), new Play(), new Level(), new Content(),
];

bool IsWanted(string name) => args.Length == 0 || args.Any(wanted => name == wanted || name.StartsWith(wanted + "."));

var (found, failed) = (false, false);
foreach (var measurement in all)
{
    // "battle.logic_ms" asks for one figure of "battle".
    if (!IsWanted(measurement.Name) && !args.Any(wanted => wanted.StartsWith(measurement.Name + "."))) continue;
    try
    {
        foreach (var figure in measurement.Run())
            if (IsWanted(figure.Name))
            {
                figures.WriteLine(figure);
                found = true;
            }
    }
    catch (InvalidOperationException error)   // one that fails leaves the others their figures
    {
        Console.Error.WriteLine($"{measurement.Name} gave no figure: {error.Message}");
        failed = true;
    }
}
if (failed) return 1;
if (found) return 0;
Console.Error.WriteLine($"nothing is measured by that name; there are {string.Join(", ", all.Select(one => one.Name))}");
return 1;
