using System.Reflection;
using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Core.Services;

/// <summary>
/// What others give for watching an advertisement is a gift here: a revive, new cards, a spin. A table says how often
/// each is given in a game day. Features ask <see cref="AdController.ShowRewardedAd"/>, which takes the gift for them.
/// </summary>
public static class GiftsOfTheDay
{
    static Dictionary<string, int> Taken => DataManager.Instance.userProgressSaveData.giftsTaken;

    /// <summary>How often the gift can still be had today.</summary>
    public static int Left(string place) => Math.Max(0, SheetDataManager.Instance.Table<GiftTable>().TimesADay(place) - Taken.GetValueOrDefault(place));

    /// <summary>When it can be had again; null while it can be had now.</summary>
    public static DateTime? ComesBack(string place) => Left(place) > 0 ? null : GameDay.NextStart(TimeManager.GetCurrentTime());

    internal static bool Take(string place)
    {
        if (Left(place) == 0) return false;
        Taken[place] = Taken.GetValueOrDefault(place) + 1;
        DataManager.Instance.fullSavePackage.SaveSoon();
        return true;
    }
}

/// <summary>Marks the name by which a feature asks for its gift. The table says how often it is given.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class GiftOfTheDayAttribute : Attribute
{
    /// <summary>All that somebody asks for.</summary>
    public static IEnumerable<string> Names =>
        from type in typeof(GiftOfTheDayAttribute).Assembly.GetTypes()
        from name in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where name.IsDefined(typeof(GiftOfTheDayAttribute))
        select (string)name.GetRawConstantValue()!;
}

/// <summary>How often each gift is given in a game day.</summary>
public sealed class GiftTable : TableData
{
    /// <summary>For gifts that their own feature counts.</summary>
    public const int Unlimited = int.MaxValue;

    readonly Dictionary<string, int> timesADay = [];

    /// <summary>0 for a gift that the table does not know.</summary>
    public int TimesADay(string place) => timesADay.GetValueOrDefault(place);

    public void Set(string place, int times) => timesADay[place] = times;

    protected internal override void Read(Spreadsheets sheets)
    {
        timesADay.Clear();
        foreach (var row in sheets.Rows("dataGameConfig/gifts")) Set(row["gift"], row.Int("times a day", whenBlank: Unlimited));
    }
}
