using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Shell.Popups;

namespace Game.Shell.Features;

/// <summary>Everything that features have registered, and the ways to open them.</summary>
public static class FeatureRegistry
{
    /// <summary>A place where items can be found. See <see cref="Feature.AddPlace"/>.</summary>
    internal sealed record PlaceEntry(Action Open, FunctionType? Needs, Func<Panel?[]>? KeepOpen, Func<string?>? WhyClosed);

    /// <summary>A popup that opens by itself in the village. See <see cref="Feature.AddGreeting"/>.</summary>
    internal sealed record Greeting(int Order, string Name, Func<bool> IsDue, Action Show);

    const int ClosingMilliseconds = 300;   // lets the closing animations end

    internal static readonly Dictionary<Place, PlaceEntry> Places = [];
    internal static readonly Dictionary<CurrencyType, Action<int>> Sellers = [];   // called with the price that the player could not pay
    internal static readonly Dictionary<ItemType, Action<ItemData, int>> ItemDetails = [];   // what a click on an item opens
    internal static readonly List<(NoticeType Type, Func<int> Count)> Notices = [];   // the conditions of the red dots
    internal static readonly List<Func<bool>> Lessons = [];   // each returns whether its lesson is running
    internal static readonly List<Greeting> Greetings = [];
    internal static readonly List<(int Order, Func<IEnumerable<Goal>> Goals)> Goals = [];
    internal static readonly List<(string Name, Action Open)> Samples = [];   // the buttons of the popup gallery

    static FeatureRegistry()
    {
        foreach (var type in typeof(Feature).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Feature))) ((Feature)Activator.CreateInstance(type, nonPublic: true)!).Register();
        Greetings.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        Goals.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    /// <summary>A goal whose reward can be claimed, or else the one with the most progress. Null if there are no goals.</summary>
    public static Goal? NextGoal() => Goals.SelectMany(static feature => feature.Goals()).MaxBy(static goal => goal.IsReady ? 2 : Math.Min(1, goal.Progress));

    /// <summary>Tells the player that something is not in the game yet.</summary>
    public static void ComingSoon() => QuickMessagePopup.Say(LocalizationHandler.GetText("Adventure/ComingSoon", "Coming soon"));

    /// <summary>Whether the player can get more of this currency somewhere.</summary>
    public static bool CanBuy(CurrencyType currency) => Sellers.ContainsKey(currency);

    /// <summary>Opens the place where the player can get more of a currency. Says "Coming soon" if there is none.</summary>
    /// <param name="needed">The price that the player could not pay, or 0.</param>
    public static void Buy(CurrencyType currency, int needed = 0)
    {
        if (Sellers.TryGetValue(currency, out var open)) open(needed);
        else ComingSoon();
    }

    /// <summary>The reason, as a text for the player, why a place cannot be opened now; null if it can.</summary>
    public static string? WhyClosed(Place place)
    {
        if (!Places.TryGetValue(place, out var entry)) return LocalizationHandler.GetText("Adventure/ComingSoon", "Coming soon");
        return entry.WhyClosed?.Invoke()
            ?? (entry.Needs is { } needs && !DataManager.Instance.userSaveData.IsOpen(needs) ? LockText(needs) : null);
    }

    /// <summary>A text with the account level that a locked feature needs, or that the lessons unlock it.</summary>
    public static string LockText(FunctionType function) => MissingLevel(function) is { } level
        ? string.Format(LocalizationHandler.GetText("UnlockLevel/Text"), level)
        : LocalizationHandler.GetText("UnlockLevel/Lessons");

    /// <summary>
    /// The account level that a locked feature needs. Null if the player has reached it: then the lessons unlock the
    /// feature.
    /// </summary>
    public static int? MissingLevel(FunctionType function)
    {
        var level = SheetDataManager.Instance.functionUnlockData.LevelOf(function);
        return level > DataManager.Instance.userSaveData.level ? level : null;
    }

    /// <summary>Closes the open panels and opens a place where items can be found, or says why it is closed.</summary>
    public static async Task GoTo(Place place)
    {
        if (WhyClosed(place) is { } reason)
        {
            LockMessagePopUp.Say(reason);
            return;
        }
        var entry = Places[place];
        await CloseAllAndGo(entry.Open, entry.KeepOpen?.Invoke() ?? []);
    }

    /// <summary>True while <see cref="CloseAllAndGo"/> closes the panels: the village then opens no popups by itself.</summary>
    public static bool IsLeaving { get; private set; }

    /// <summary>
    /// Closes all panels over the village but the given ones, waits for their closing animations, then calls back.
    /// </summary>
    public static async Task CloseAllAndGo(Action go, params Panel?[] keeps)
    {
        IsLeaving = true;
        try { PanelManager.Instance?.CloseAnythingBut(keeps); }
        finally { IsLeaving = false; }
        await Tasks.RealDelay(ClosingMilliseconds);
        go();
    }
}
