using System.Diagnostics;
using System.Globalization;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Trials;

// Plays the game without a window, much faster than in real time, and prints the results. Uses the game's own auto-play:
// see templates/modes/AutoPlay.xml.
//   dotnet run -c Release --project tools/Trials dungeon 2            dungeon 2, four times, with the equipment of a typical player on day 7
//   ... dungeon 2-1 100001 201 day=30 tries=10                        a challenge tier, a tower and an event dungeon, on day 30
//   ... level 1-1-1 3-2-5 day=3                                       levels of the campaign
//   ... survey 2-1 dungeon tower atonce=3 tries=20                    all places that begin like this, each on the day on which players usually reach
//                                                                     it, a row each. Without a place: all. Half of all attacks are noticed
//   ... survey by=keys                                                the same with a simple player who presses keys: judge the balance by this one
//   ... hour                                                          an hour in all modes: memory, errors, places where auto-play gets stuck
//   ... listen boss wish                                              loudness of some scenes, with and without music; clips=1 also lists the sounds
//   ... moves skills=5 at=3                                           damage of all moves and skills, as a multiple of the hunter's attack
//   ... cards tries=4000                                              how much each card and style helps, measured in so many stages
//   ... cards pairs 2/4                                               the second quarter of all pairs of cards
//   ... cards 11+13 8+27@3                                            these combinations of cards, the second one at level 3
//   ... dungeon 4 day=14 tries=20 without=skills,swaps,dash hunter=1  only with Rovo's normal attacks. Also without skill1, skill2 or ultimate
// More options for runs: seed=1 from=10 stages=5 cards=103,11 revives=0 danger=1.5 (factor for enemies' attack)
// attention=5 (of ten attacks noticed) watch=0.25 (seconds between two lines about what the hunters do).

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
Console.SetError(TextWriter.Null);   // hides the game's log; its errors are printed after each run

var options = new Dictionary<string, string>();
foreach (var pair in args.Where(static text => text.Contains('=')).Select(static text => text.Split('=')))
    options[pair[0]] = pair[1];   // if repeated, the last one counts
var words = args.Where(static text => !text.Contains('=')).ToArray();
switch (words)
{
    case ["dungeon" or "level", .. var places]: Play(places); break;
    case ["survey", .. var parts]: PrintSurvey(parts); break;
    case ["row", var place]: PrintRow(place); break;
    case ["hour", ..]: PlayForAnHour(); break;
    case ["cards", .. var hands]: MeasureCards(hands); break;
    case ["listen", .. var moments]: Listen(moments); break;
    case ["moves", ..]: MeasureMoves(); break;
    default: Arguments.Fail("usage: Trials dungeon | level | survey | hour | cards | listen | moves ... (details in tools/Trials/Program.cs)"); break;
}

float Number(string name, float otherwise) => options.TryGetValue(name, out var text) ? Arguments.Number(text) : otherwise;

Habits Habits() => new(
    options.ContainsKey("attention") ? Number("attention", 0) : null, options.GetValueOrDefault("without", "").Split(','), (int)Number("hunter", 0));

PlayTrial NewTrial() => new()
{
    Habits = Habits(),
    Keys = options.TryGetValue("by", out var player) && Arguments.OneOf(["auto", "keys"], player) == "keys" ? new KeyPlayer() : null,
    Revives = (int)Number("revives", 1),
    PrintInterval = Number("watch", 0),
    EnemyAttackFactor = Number("danger", 1),
};

void Play(string[] places)
{
    using var trial = NewTrial();
    foreach (var place in places)
    {
        var won = 0;
        foreach (var run in Tries(trial, place))
        {
            won += run.IsWon ? 1 : 0;
            Print(trial, place, run);
        }
        Console.WriteLine($"{place,-9} won {won} of {Number("tries", 4)} with {Strength.PowerNow:#,0}");
    }
}

IEnumerable<Outcome> Tries(PlayTrial trial, string place)
{
    var first = (int)Number("seed", 1);
    for (var seed = first; seed < first + (int)Number("tries", 4); seed++)
    {
        Engine.Dice.Source = new Random(seed);
        Strength.OnDay(Number("day", 7)).ApplyToSave();
        yield return PlayOnce(trial, place, seed);
    }
}

void PrintSurvey(string[] parts)
{
    List<(string, float)> places;
    using (NewTrial()) places = [.. Survey.Places(parts)];
    Survey.Print(places, (int)Number("atonce", 3), ["tries=20", "attention=5", "revives=0", .. args.Where(static text => text.Contains('='))]);
}

void PrintRow(string place)
{
    using var trial = NewTrial();
    Console.WriteLine(Survey.Row(place, Number("day", 7), [.. Tries(trial, Survey.Key(place))], trial.Fights));
    foreach (var error in trial.TakeErrors().Distinct()) Console.WriteLine($"ERROR {error}");
}

Outcome PlayOnce(PlayTrial trial, string place, int seed)
{
    if (place.Count(static letter => letter == '-') > 1)
    {
        if (SheetDataManager.Instance.chapterData.Find(place) is null) Arguments.Fail($"there is no level {place}");
        return trial.Level(place, seed);
    }
    var (dungeon, rules) = place.Split('-') is [var before, var after] ? (before, Arguments.OneOf(["0", "1", "2"], after)) : (place, "-1");
    var id = Arguments.OneOf(SheetDataManager.Instance.dungeonMapData.dungeonStageData.Keys.Select(static id => $"{id}"), dungeon);
    return trial.Dungeon(int.Parse(id), int.Parse(rules), seed, (int)Number("from", 0), (int)Number("stages", 999), options.GetValueOrDefault("cards", ""));
}

void Print(PlayTrial trial, string place, Outcome run)
{
    var stuck = run.Stuck.OrderByDescending(static one => one.Value).Take(4).Select(static one => $"{one.Value}x {one.Key}");
    var (hand, idle) = (run.Hand == "" ? "" : $"  [{run.Hand}]", run.Idle == "" ? "" : $"  idle {run.Idle}");
    Console.WriteLine($"{place,-9} {run.End,-8} {run.Stages,3} stages {run.Minutes,5:0.0} min  {string.Join("; ", stuck)}{hand}{idle}");
    foreach (var error in trial.TakeErrors().Distinct().Take(5)) Console.WriteLine($"  ERROR {error}");
}

/// <summary>Plays all modes in turn, with hunters that are strong enough for all of them.</summary>
void PlayForAnHour()
{
    using var trial = NewTrial();
    var (clock, minutes, seed) = (Stopwatch.StartNew(), 0.0, (int)Number("seed", 1));
    string[] places = ["0", "1-1-1", "2", "100", "100000", "1-2-3", "3", "200", "4", "2-1-2", "100001", "5", "201", "1", "3-1-1"];
    for (var turn = 0; minutes < Number("minutes", 60); turn++, seed++)
    {
        Strength.OnDay(Number("day", 365)).ApplyToSave();
        var run = PlayOnce(trial, places[turn % places.Length], seed);
        minutes += run.Minutes;
        Print(trial, places[turn % places.Length], run);
        Console.WriteLine($"          after {minutes:0} min, in {clock.Elapsed.TotalSeconds:0} s: {GC.GetTotalMemory(forceFullCollection: true) / 1e6:0} MB");
    }
}

void Listen(string[] moments)
{
    using var trial = new SoundTrial();
    trial.Run(moments, listsClips: options.ContainsKey("clips"));
}

void MeasureMoves()
{
    using var trial = new MoveTrial((int)Number("skills", 5)) { Distance = options.ContainsKey("at") ? Number("at", 0) : null };
    trial.Run();
}

void MeasureCards(string[] hands)
{
    (string Name, BuffData[] Hand)[] named;
    using (var game = new RepeatableGame())
    {
        game.OpenSandbox();   // the cards' titles are only known while a game runs
        named = [.. Hands(hands).Select(static hand => (string.Join(" + ", hand.Select(static one => one.buffCard.title)), hand))];
    }
    var bare = CardTrial.Measure([], Habits(), (int)Number("tries", 1000));
    Console.WriteLine($"{"hand",-44} {"worth",6} {"+-",3} {"boss",6} {"seconds",8} {"lost %",7}");
    Show("nothing", bare);
    foreach (var (name, hand) in named) Show(name, CardTrial.Measure(hand, Habits(), (int)Number("tries", 1000)));

    void Show(string name, Result result) => Console.WriteLine(
        $"{name,-44} {100 * (bare.Lost / Math.Max(result.Lost, 0.01) - 1),6:0} {100 * (bare.StandardError + result.StandardError) / 1.4,3:0} "
        + $"{100 * (result.BossDamage / bare.BossDamage - 1),6:0} {result.Seconds,8:0.0} {100 * result.Lost,7:0.0}");
}

static IEnumerable<BuffData[]> Hands(string[] words)
{
    var cards = CardTrial.Cards.Where(static card => card.id != BuffPool.PlainStyle).ToArray();
    if (words is ["pairs", .. var share])
    {
        var (part, parts) = share is [var text] && text.Split('/') is [var a, var b] ? (int.Parse(a) - 1, int.Parse(b)) : (0, 1);
        var pairs = from one in cards.Index()
                    from other in cards.Skip(one.Index + 1)
                    where other.rarelity != CardRarelity.Style || one.Item.rarelity != CardRarelity.Style
                    select new[] { Held(one.Item, 1), Held(other, 1) };
        return pairs.Where((_, index) => index % parts == part);
    }
    if (words is ["none"]) return [];
    if (words.Length == 0) return cards.Select(static card => new[] { Held(card, 1) });
    return words.Select(static text =>
    {
        var (names, level) = text.Split('@') is [var before, var number] ? (before, int.Parse(number) - 1) : (text, 1);
        return names.Split('+')
            .Select(id => Held(BuffPool.GetByID(int.Parse(Arguments.OneOf(CardTrial.Cards.Select(static card => $"{card.id}"), id)))!, level)).ToArray();
    });
}

static BuffData Held(BuffCardSO card, int level) => new(card, card.HasLevels ? level : 0);
