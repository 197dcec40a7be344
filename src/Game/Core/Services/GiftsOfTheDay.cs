using System.Reflection;
using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Core.Services;

/// <summary>
/// Free gifts in place of rewards for watching advertisements: a revive, new cards, a spin. A table limits how often
/// each can be taken per game day. Features call <c>AdController.ShowRewardedAd</c>, which takes the gift.
/// </summary>
public static class GiftsOfTheDay
{
    /// <summary>How often each gift was taken today.</summary>
    static Dictionary<string, int> Taken => DataManager.Instance.userProgressSaveData.giftsTaken;

    /// <summary>How often the gift with this name can still be taken today.</summary>
    public static int Left(string place) => Math.Max(0, SheetDataManager.Instance.Table<GiftTable>().TimesADay(place) - Taken.GetValueOrDefault(place));

    /// <summary>When the gift with this name can be taken again; null if it can be taken now.</summary>
    public static DateTime? AvailableAgain(string place) => Left(place) > 0 ? null : GameDay.NextStart(TimeManager.GetCurrentTime());

    /// <summary>Counts the gift with this name as taken, and saves; the caller grants it. False if none is left.</summary>
    internal static bool Take(string place)
    {
        if (Left(place) == 0) return false;
        Taken[place] = Taken.GetValueOrDefault(place) + 1;
        DataManager.Instance.fullSavePackage.SaveSoon();
        return true;
    }
}

/// <summary>Marks a constant that names a gift. The content build checks that the table of gifts has a row for it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class GiftOfTheDayAttribute : Attribute
{
    /// <summary>The values of all marked constants.</summary>
    public static IEnumerable<string> Names =>
        from type in typeof(GiftOfTheDayAttribute).Assembly.GetTypes()
        from name in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where name.IsDefined(typeof(GiftOfTheDayAttribute))
        select (string)name.GetRawConstantValue()!;
}

/// <summary>How often each gift can be taken per game day.</summary>
public sealed class GiftTable : TableData
{
    /// <summary>No limit in the table: the feature itself limits the gift.</summary>
    public const int Unlimited = int.MaxValue;

    readonly Dictionary<string, int> timesADay = [];

    /// <summary>
    /// How often a gift can be taken per game day, by its name: 0 for an unknown one, or <see cref="Unlimited"/>.
    /// </summary>
    public int TimesADay(string place) => timesADay.GetValueOrDefault(place);

    /// <summary>Sets how often the gift with this name can be taken per game day.</summary>
    public void Set(string place, int times) => timesADay[place] = times;

    protected internal override void Read(Spreadsheets sheets)
    {
        timesADay.Clear();
        foreach (var row in sheets.Rows("dataGameConfig/gifts")) Set(row["gift"], row.Int("times a day", whenBlank: Unlimited));
    }
}
