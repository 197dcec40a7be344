using Game.Core.Data;
using Game.Shell.Panels;

namespace Game.Shell.Features;

/// <summary>
/// Where a feature tells the rest of the game about itself. Each has one small class of this kind in its own folder; it is
/// found by itself, so no shared list needs to be edited.
/// <code>
/// sealed class WheelFeature : Feature
/// {
///     public static readonly Door LuckyWheel = new(static () => LuckyWheelPanel.Create(static panel => panel.SetUp()));
///
///     protected internal override void Register() => Sample("Wheel", LuckyWheel.Open);
/// }
/// </code>
/// </summary>
public abstract class Feature
{
    /// <summary>Once, before anybody asks for anything.</summary>
    protected internal abstract void Register();

    /// <summary>The way to a place where things are found. Everything but the village and those panels closes first.</summary>
    /// <param name="needs">What must be unlocked before anybody can go there.</param>
    /// <param name="stands">For a place that is not always there.</param>
    protected static void Leads(Place place, Action go, FunctionType? needs = null, Func<Panel?[]>? keeps = null, Func<bool>? stands = null) =>
        FeatureBook.Ways.Add(place, new FeatureBook.Way(go, needs, keeps, stands));

    /// <summary>Something waits behind a button, and a red dot says so.</summary>
    protected static void Waits(NoticeType type, Func<bool> holds) => FeatureBook.Notices.Add((type, () => holds() ? 1 : 0));

    /// <summary>The same for things that can be counted.</summary>
    protected static void Waits(NoticeType type, Func<int> count) => FeatureBook.Notices.Add((type, count));

    /// <summary>A lesson goes on that nobody may leave half-way: the back key does nothing meanwhile.</summary>
    protected static void Teaches(Func<bool> isTeaching) => FeatureBook.Lessons.Add(isTeaching);

    /// <summary>Where more of a currency can be had.</summary>
    protected static void Sells(CurrencyType currency, Action open) => FeatureBook.Sellers.Add(currency, _ => open());

    /// <summary>The same for a place that tells how much is missing: it is told the price that could not be paid, or 0.</summary>
    protected static void Sells(CurrencyType currency, Action<int> open) => FeatureBook.Sellers.Add(currency, open);

    /// <summary>Tells more about items of those types that are tapped anywhere: the item, and how many of it are shown.</summary>
    protected static void Explains(Action<ItemData, int> show, params ItemType[] itemTypes)
    {
        foreach (var type in itemTypes) FeatureBook.Details.Add(type, show);
    }

    /// <summary>Comes up by itself when the player comes home, at most once a game day. Lower turns go first.</summary>
    protected static void Greets(int turn, string name, Func<bool> isDue, Action show) =>
        FeatureBook.Greetings.Add(new FeatureBook.Greeting(turn, name, isDue, show));

    /// <summary>
    /// What the player works towards here, as it stands now. The village names what can be claimed, else what is nearest to
    /// its end; of equal ones those of the lower turn.
    /// </summary>
    protected static void Aims(int turn, Func<IEnumerable<Goal>> goals) => FeatureBook.Aims.Add((turn, goals));

    /// <summary>A button on the developers' wall that opens a panel with examples in it.</summary>
    protected static void Sample(string name, Action open) => FeatureBook.Samples.Add((name, open));
}
