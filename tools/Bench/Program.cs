using Bench;
using Game.Enemies.Bosses;
using Game.Enemies.Mutants;

// Standard output holds the figures and nothing else.
var figures = Console.Out;
Console.SetOut(Console.Error);

Measurement[] all =
[
    new Config(), new Save(),
    new Battle("battle", 100, huntersFight: false, "GoblinSoldier", "GoblinArcher", "GoblinAssassin"),
    new Battle("fight", 40, huntersFight: true, "GoblinSoldier", "GoblinArcher", "GoblinAssassin", "GiantSoldier", "GiantArcher", "GiantAssassin"),
    new Battle("boss", 12, huntersFight: true, "GoblinSamurai", "CannonApe", "FemaleSamurai", "MutantBomber"),
    new Battle("run", 40, huntersFight: true, "GoblinSoldier", "GoblinArcher", "GoblinAssassin", "GiantSoldier", "GiantArcher", "GiantAssassin")
        { Cards = [1, 5, 8, 11, 12, 13, 16, 17, 18, 26, 27, 28] },
    new Fight(),
    new Sandbox(), new Start(), new Hub(), new Level(), new Content(),
];

bool IsWanted(string name) => args.Length == 0 || args.Any(wanted => name == wanted || name.StartsWith(wanted + "."));

var found = false;
foreach (var measurement in all)
{
    // "battle.logic_ms" asks for one figure of "battle".
    if (!IsWanted(measurement.Name) && !args.Any(wanted => wanted.StartsWith(measurement.Name + "."))) continue;
    foreach (var figure in measurement.Run())
        if (IsWanted(figure.Name))
        {
            figures.WriteLine(figure);
            found = true;
        }
}
if (found) return 0;
Console.Error.WriteLine($"nothing is measured by that name; there are {string.Join(", ", all.Select(one => one.Name))}");
return 1;
