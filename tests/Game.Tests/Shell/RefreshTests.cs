using System.Text.RegularExpressions;
using Engine;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Panels;
using Game.Village.Gallery;
using Game.Village.Home;

namespace Game.Tests.Shell;

/// <summary>After a change of language or day, every open panel reads like a fresh one.</summary>
public sealed partial class RefreshTests
{
    /// <summary>Each opening sets its own date or progress, so a fresh copy tells nothing about the new day.</summary>
    static readonly string[] withOwnDay = ["DailyGifts", "WatchAway", "Clan", "Tower", "TowerCleared"];

    [Fact]
    public void Open_panels_follow_a_change_of_language()
    {
        using var village = new PlayedGame();
        SampleProfile.Fill(DataManager.Instance);
        var stale = new List<string>();
        foreach (var sample in PopupGallery.Samples)
        {
            LocalizationHandler.ChangeLanguage(LanguageKey.English);
            stale.AddRange(FindStale(village, sample,
                static () => LocalizationHandler.ChangeLanguage(LanguageKey.Russian), static text => Digits().Replace(text, "0")));
        }
        Assert.Empty(stale);
    }

    [Fact]
    public void Open_panels_follow_the_daily_reset()
    {
        var now = new DateTime(2026, 5, 12, 6, 0, 0);
        using var village = new PlayedGame(calendar: () => now);
        SampleProfile.Fill(DataManager.Instance);
        var stale = new List<string>();
        foreach (var sample in PopupGallery.Samples.Where(static sample => !withOwnDay.Contains(sample.Name)))
        {
            UseUpTheDay();
            stale.AddRange(FindStale(village, sample, BeginDay, static text => text));
            now = now.Date.AddDays(1).AddHours(6);
            village.Run(1.5);
        }
        Assert.Empty(stale);

        void BeginDay()
        {
            now = now.AddHours(2);
            village.Run(3);   // bars fill
        }
    }

    static void UseUpTheDay()
    {
        var progress = DataManager.Instance.userProgressSaveData;
        foreach (var gift in GiftOfTheDayAttribute.Names) progress.giftsTaken[gift] = 99;
        (progress.autoCountOfDay, progress.dailyGiftReclaimAd, progress.adClaimNormalGachaCount) = (99, 2, 1);
        var watch = DataManager.Instance.offlineRewardControl;
        for (var option = 0; option < watch.numClaimRewards.Count; option++) watch.numClaimRewards[option] = 1;
    }

    /// <summary>
    /// Texts of a sample that was open during the change and that read differently on a fresh one. Those that differ between
    /// two fresh ones do not count: clocks, random numbers, and what the sample itself changes in the save.
    /// </summary>
    static IEnumerable<string> FindStale(PlayedGame village, (string Name, Action Open) sample, Action change, Func<string, string> compared)
    {
        Open(village, sample.Open);
        change();
        village.Run(0.1);
        var (kept, fresh, other) = (Texts(), Reopen(), Reopen());
        Close(village);
        foreach (var (label, text) in kept)
            if (compared(fresh.GetValueOrDefault(label, text)) is var wanted && wanted == compared(other.GetValueOrDefault(label, text))
                && wanted != compared(text))
                yield return $"{sample.Name}: {label.Name} says \"{text}\", not \"{fresh[label]}\"";

        Dictionary<(string Path, string Name), string> Reopen()
        {
            Close(village);
            Open(village, sample.Open);
            return Texts();
        }
    }

    static void Open(PlayedGame village, Action open)
    {
        Dice.Source = new Random(3);
        open();
        village.Run(1);
    }

    static void Close(PlayedGame village)
    {
        PanelManager.Instance!.CloseAnythingBut(HomeController.Instance);
        village.Run(0.5);
        PanelManager.Instance.CloseAnythingBut(HomeController.Instance);   // what those have opened
        village.Run(0.5);
    }

    /// <summary>All labels that are seen, but for toasts, which leave by themselves.</summary>
    static Dictionary<(string Path, string Name), string> Texts() =>
        PanelManager.Instance!.Panels.Where(static panel => panel is { IsOpen: true, Layer: not PanelLayer.Toast })
            .SelectMany(static panel => panel.AllBelow<Label>()).Distinct().Where(static label => label.Object.IsActive)
            .ToDictionary(
                static label => (PlaceOf(label.Object), $"{label.Owner<Panel>()!.GetType().Name}/{label.Object.Parent!.Name}/{label.Object.Name}"),
                static label => label.Text);

    static string PlaceOf(GameObject element) => element.Parent is { } parent && element.Get<Panel>() is null
        ? $"{PlaceOf(parent)}/{parent.Children.ToList().IndexOf(element)}" : element.Name;

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
