using System.Globalization;
using CardTrials;
using Game.Dungeon.Cards;

// What cards are worth, played out: an average player fights through stages of a dungeon with each hand.
//   dotnet run -c Release --project tools/CardTrials                each card and style alone
//   dotnet run -c Release --project tools/CardTrials pairs 2/4      the second quarter of all pairs
//   dotnet run -c Release --project tools/CardTrials 11+13 8+27@3   these hands, at level 3
//   dotnet run -c Release --project tools/CardTrials runs 1 10 103  ten whole runs of dungeon 1 with style 103

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is ["runs", var dungeon, var times, .. var styles])
{
    using var runs = new RunTrial();
    foreach (var style in styles is [] ? ["100"] : styles)
        for (var seed = 0; seed < int.Parse(times); seed++)
        {
            var (stage, minutes, held) = runs.Play(int.Parse(dungeon), seed, int.Parse(style));
            Console.WriteLine($"{stage,3} {minutes,6:0.0}  {string.Join(", ", held.Select(static one => $"{one.buffCard.title} {one.buffLevel + 1}"))}");
        }
    return;
}

using var trial = new Trial();
var bare = trial.Play([]);
Console.WriteLine($"{"hand",-44} {"worth",6} {"boss",6} {"seconds",8} {"lost %",7}");
Tell("nothing", bare);
foreach (var hand in Hands()) Tell(string.Join(" + ", hand.Select(static one => one.buffCard.title)), trial.Play(hand));

void Tell(string name, Result result) => Console.WriteLine(
    $"{name,-44} {100 * (bare.Lost / Math.Max(result.Lost, 0.01) - 1),6:0} {100 * (result.BossDamage / bare.BossDamage - 1),6:0} {result.Seconds,8:0.0} {100 * result.Lost,7:0.0}");

IEnumerable<BuffData[]> Hands()
{
    var cards = Trial.Cards.Where(static card => card.id != BuffPool.PlainStyle).ToArray();
    if (args is ["pairs", ..])
    {
        var (part, parts) = args is [_, var share] && share.Split('/') is [var a, var b] ? (int.Parse(a) - 1, int.Parse(b)) : (0, 1);
        var pairs = from one in cards.Index() from other in cards.Skip(one.Index + 1)
                    where other.rarelity != CardRarelity.Style || one.Item.rarelity != CardRarelity.Style
                    select new[] { Held(one.Item, 1), Held(other, 1) };
        return pairs.Where((_, index) => index % parts == part);
    }
    if (args.Length == 0) return cards.Select(static card => new[] { Held(card, 1) });
    return args.Select(static text =>
    {
        var (names, level) = text.Split('@') is [var before, var number] ? (before, int.Parse(number) - 1) : (text, 1);
        return names.Split('+').Select(id => Held(BuffPool.GetByID(int.Parse(id))!, level)).ToArray();
    });
}

static BuffData Held(BuffCardSO card, int level) => new(card, card.rarelity == CardRarelity.Style || card.GetBonus(0) == 0 ? 0 : level);
