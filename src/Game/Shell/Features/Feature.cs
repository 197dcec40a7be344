using Game.Core.Data;
using Game.Shell.Panels;

namespace Game.Shell.Features;

/// <summary>
/// Registers a feature with the rest of the game. Each feature has one class of this kind in its own folder. The class is
/// found by reflection, so there is no shared list to edit.
/// <code>
/// sealed class WheelFeature : Feature
/// {
///     public static readonly Door LuckyWheel = Door.To&lt;LuckyWheelPanel>(static panel => panel.SetUp());
///
///     protected internal override void Register() => AddSample("Wheel", LuckyWheel.Open);
/// }
/// </code>
/// </summary>
public abstract class Feature
{
    /// <summary>Called once, before anything that is registered here is used.</summary>
    protected internal abstract void Register();

    /// <summary>
    /// Registers how to open a place where items can be found. All panels but the village and <paramref name="keepOpen"/> close
    /// before.
    /// </summary>
    /// <param name="needs">What must be unlocked first.</param>
    /// <param name="whyClosed">For places that are not always there: the reason, as a text for the player, why it is closed now; null if it is open.</param>
    protected static void AddPlace(Place place, Action open, FunctionType? needs = null, Func<Panel?[]>? keepOpen = null, Func<string?>? whyClosed = null) =>
        FeatureRegistry.Places.Add(place, new FeatureRegistry.PlaceEntry(open, needs, keepOpen, whyClosed));

    /// <summary>Registers when a red dot is shown. After a change, call <see cref="NoticeIcon.RecheckState"/>.</summary>
    protected static void AddNotice(NoticeType type, Func<bool> holds) => FeatureRegistry.Notices.Add((type, () => holds() ? 1 : 0));

    /// <summary>Registers how many things wait behind a red dot. It is hidden at 0.</summary>
    protected static void AddNotice(NoticeType type, Func<int> count) => FeatureRegistry.Notices.Add((type, count));

    /// <summary>
    /// Registers a lesson. While it is running, the back key closes panels, but does not leave the village or the fight.
    /// </summary>
    protected static void AddLesson(Func<bool> isTeaching) => FeatureRegistry.Lessons.Add(isTeaching);

    /// <summary>Registers where the player can get more of a currency.</summary>
    protected static void AddSeller(CurrencyType currency, Action open) => FeatureRegistry.Sellers.Add(currency, _ => open());

    /// <summary>
    /// Registers a panel where the player can get more of a currency, and which shows how much is missing. Its argument is
    /// the price that the player could not pay, or 0.
    /// </summary>
    protected static void AddSeller(CurrencyType currency, Action<int> open) => FeatureRegistry.Sellers.Add(currency, open);

    /// <summary>Registers what a click on items of these types opens. The arguments are the item and the displayed amount.</summary>
    protected static void AddDetails(Action<ItemData, int> show, params ItemType[] itemTypes)
    {
        foreach (var type in itemTypes) FeatureRegistry.ItemDetails.Add(type, show);
    }

    /// <summary>
    /// Registers a popup that opens by itself in the village, at most once a game day. The lowest order comes first.
    /// </summary>
    /// <param name="name">Under this name the game remembers the last day on which the popup opened.</param>
    protected static void AddGreeting(int order, string name, Func<bool> isDue, Action show) =>
        FeatureRegistry.Greetings.Add(new FeatureRegistry.Greeting(order, name, isDue, show));

    /// <summary>
    /// Registers the feature's current goals. The village shows one that can be claimed, or else the one with the most
    /// progress; among equal ones, that of the lowest order.
    /// </summary>
    protected static void AddGoals(int order, Func<IEnumerable<Goal>> goals) => FeatureRegistry.Goals.Add((order, goals));

    /// <summary>Adds a button to the popup gallery that opens a panel with sample data.</summary>
    protected static void AddSample(string name, Action open) => FeatureRegistry.Samples.Add((name, open));
}
