/*
 * Plays each player from day 1 to the latest requested day in one headless game, and prints a row
 * of possessions on each requested day. The same loop stores the day's strength in shapes and the
 * average income in flows. The tables after the loop are built from these lists: an entry of
 * shapes becomes a column of chances, an entry of flows a table of its own.
 */
using System.Globalization;
using Economy;
using Game.Core.Data;

// Simulates a typical and a keen player day by day, by the game's tables. Prints what they own and have reached, their
// chances to win in all modes, and their income and expenses on an average day of the last week. Run it after every change
// of a reward, a price or an enemy's level, and look at days 7, 30 and 90.
//   dotnet run -c Release --project tools/Economy [DAY...]
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
Console.SetError(TextWriter.Null);
// Fractions are cut off, so 7.9 means day 7. Order and repeats do not matter, because the loop
// below counts the days upwards and only looks them up here.
var days = args.Length > 0 ? args.Select(static day => (int)Arguments.Number(day)).ToArray() : [1, 7, 30, 90];

using var game = new HeadlessGame();
game.OpenVillage();

(string Name, Habits Habits)[] players =
[
    ("typical", new(Minutes: 40, Watches: 1, Quests: 4, Challenges: 2)),
    ("keen", new(Minutes: 120, Watches: 2, Quests: 5, Challenges: 3)),
];
var flows = new List<(string Name, Dictionary<(string Source, string Item), double> Flow)>();
var shapes = new List<(string Name, Strength Strength)>();

Line("", 10, "level", "gear", "plus", "skills", "power", "campaign", "dungeon", "tiers", "floor", "clan",
    "| coins", "gems", "stones", "wood", "steel", "gold", "diamonds");
foreach (var (name, habits) in players)
{
    var player = new Player(habits);
    var past = new List<Dictionary<(string, string), double>>();
    for (var day = 1; day <= days.Max(); day++)
    {
        // Copied before the day is played, so past[n] holds the totals after n days.
        past.Add(new(player.Flow));
        player.PlayDay(day);
        if (!days.Contains(day)) continue;

        var strength = player.CurrentStrength();
        var (rank, plus) = player.MiddlePiece;
        var gear = rank == 0 ? "none" : ((EquipRank)(rank - 1)).ToString();
        string[] goods = [Bundle.Coins, Bundle.Gems, Bundle.Stones, Bundle.Wood, Bundle.Steel, Bundle.Gold, Bundle.Diamonds];
        Line($"{name}, day {day}", 10,
        [
            player.Level, gear, plus, player.Skill, strength.Power, player.NextLevel,
            player.DungeonsCleared, player.TiersCleared, player.HighestFloor, player.Rank,
            .. goods.Select(item => (object)player[item]),
        ]);
        // On day 30, past has 30 entries and past[^7] is past[23], so the difference covers days
        // 24 to 30. On day 3 the divisor is 3 and past[^3] is the state before day 1.
        var week = Math.Min(7, day);
        flows.Add(($"{name}, day {day}", player.Flow.ToDictionary(static one => one.Key, one => (one.Value - past[^week].GetValueOrDefault(one.Key)) / week)));
        shapes.Add(($"{name[0]}{day}", strength));
    }
}

Console.WriteLine("\nChance to win in percent");
Line("", 6, [.. shapes.Select(static shape => shape.Name)]);
foreach (var level in new[] { "1-1-5", "1-2-5", "2-1-5", "2-2-5", "3-1-5", "3-2-5" }) Chances("level " + level, strength => Player.ChanceIn(level, strength));
for (var dungeon = 0; dungeon < 10; dungeon++)
{
    // The lambda reads the loop's shared counter, which works because Chances calls it before
    // returning.
    Chances($"dungeon {dungeon + 1}", strength => Player.ChanceOfRun(dungeon, strength));
    Chances("its tier 3", strength => Player.ChanceOfRun(dungeon, strength, tier: 2));
}
for (var floor = 50; floor <= 300; floor += 50) Chances($"floor {floor}", strength => Player.ChanceOnFloor(floor, strength));

foreach (var (name, flow) in flows)
{
    Console.WriteLine();
    Line(name, 9, "coins", "gems", "scrolls", "exp", "stones", "gold", "energy");
    foreach (var source in flow.Keys.Select(static key => key.Source).Distinct())
    {
        string[] items = [Bundle.Coins, Bundle.Gems, "scrolls", Bundle.Experience, Bundle.Stones, Bundle.Gold, Bundle.Energy];
        var cells = items.Select(item => flow.GetValueOrDefault((source, item))).ToArray();
        // Hides a source if none of these items moves by more than 0.5 a day. Wood, steel and
        // diamonds are not among them, so a source of these alone gets no row.
        if (cells.Any(static cell => Math.Abs(cell) > 0.5)) Line(source, 9, [.. cells.Cast<object>()]);
    }
}

void Chances(string place, Func<Strength, double> of) => Line(place, 6, [.. shapes.Select(shape => (object)(100 * of(shape.Strength)))]);

static void Line(string label, int width, params object[] cells)
{
    // Doubles are rounded to whole numbers here, other cells print as they are.
    var texts = cells.Select(static cell => cell is double number ? number.ToString("0") : cell.ToString()!);
    Console.WriteLine(label.PadLeft(22) + string.Concat(texts.Select(text => text.PadLeft(width))));
}
