/*
 * Connects the calendar, the forest watch and the inbox to the rest of the game. Each door passes
 * its panel to a callback that runs SetUp, where the panel takes its state from the save or, for
 * letters, from InboxHandler. Register ties notices, a greeting and samples to the doors and to
 * that same state. The samples with example data therefore write it first and open the door last,
 * and what they write replaces the player's own state.
 */
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;

namespace Game.Village.Progression.Days;

/// <summary>Registers the check-in calendar, the forest watch and the inbox.</summary>
sealed class DaysFeature : Feature
{
    /// <summary>Opens the check-in calendar.</summary>
    public static readonly Door DailyReward = Door.To<DailyRewardPanel>(static panel => panel.SetUp());

    /// <summary>Opens the forest watch.</summary>
    public static readonly Door OfflineReward = Door.To<OfflineRewardPanel>(static panel => panel.SetUp());

    public static readonly Door Inbox = Door.To<InboxPanel>(static panel => panel.SetUp());

    protected internal override void Register()
    {
        // Without an inbox handler the count is 0, so no letter is reported as waiting.
        AddNotice(NoticeType.Inbox, static () => InboxHandler.Instance?.Waiting ?? 0);
        AddNotice(NoticeType.DailyGift, IsGiftWaiting);
        AddNotice(NoticeType.ForestWatch, static () => DataManager.Instance.offlineRewardControl.IsWaiting());
        AddGreeting(10, "DailyGift", IsGiftWaiting, DailyReward.Open);
        AddSample("DailyGifts", ShowCalendar);
        AddSample("Watch", static () => ShowWatch(-1));
        AddSample("WatchAway", static () => ShowWatch(1, hoursLeft: 2.7));
        // 0.001 hours are 3.6 seconds, so this watch ends almost at once, while the one above
        // still has 2.7 hours to go.
        AddSample("WatchBack", static () => ShowWatch(1, hoursLeft: 0.001));
        AddSample("Letters", ShowLetters);
        AddSample("NoLetters", Inbox.Open);
    }

    /// <summary>Replaces all letters by examples and opens the inbox.</summary>
    static void ShowLetters()
    {
        var post = InboxHandler.Instance ?? new GameObject("Post").Add<InboxHandler>();
        const string Parcel = """
            {"rewards": [{"id": "101", "amount": 100}, {"id": "05000003", "amount": 5}, {"id": "102", "amount": 50}, {"id": "100", "amount": 2000}]}
            """;
        // Set directly, these letters bypass Read and its EnsureId, so each needs its own id,
        // under which the save keeps its status. The empty player list gives rank -1, which shows
        // as "Unranked" in place of {0}.
        post.inboxes = new Inboxes
        {
            inboxes =
            [
                new()
                {
                    id = "sample-1", type = InboxType.Reward, payload = Parcel, title = "Thanks from the village",
                    message = "The lanterns burned all night, and not one goblin came through the gate. Please share this parcel. Zeduz has to carry it.",
                },
                new() { id = "sample-2", type = InboxType.TowerSeason, payload = """{"players": []}""", title = "Tower season 3", message = "Your place: {0}" },
                new() { id = "sample-3", title = "Lantern night", message = "Bring a lantern. Bring two, Rovo shoots at them." },
                new() { id = "sample-4", title = "New paths in the marsh", message = "They are wet." },
                new() { id = "sample-5", type = InboxType.Reward, payload = Parcel, title = "Sorry about the frogs", message = "They are sorry, too." },
            ],
        };
        var progress = DataManager.Instance.userProgressSaveData;
        progress.SetInboxStatus("sample-4", InboxStatus.Read);
        progress.SetInboxStatus("sample-5", InboxStatus.Claimed);
        Inbox.Open();
    }

    /// <summary>Changes the calendar in the save to the twelfth day with two missed days, and opens it.</summary>
    static void ShowCalendar()
    {
        var gifts = DataManager.Instance.dailyGiftSaveData;
        // Eleven days back makes today index 11, the twelfth day. The next line computes both
        // values before assigning either, so the cycle keeps its length.
        var begin = GameDay.StartOf(TimeManager.GetCurrentTime()).AddDays(-11);
        (gifts.startDailyRewardDay, gifts.endDay) = (begin, begin + (gifts.endDay - gifts.startDailyRewardDay));
        // Covers indexes 0 to 10 and leaves today's state alone. Index 4, the fifth day, is the
        // earliest missed one and so the first to be reclaimed.
        for (var day = 0; day < 11; day++) gifts.dailyStates[day].state = day is 4 or 8 ? DailyGiftState.Skipped : DailyGiftState.Finished;
        DailyReward.Open();
    }

    /// <summary>Changes the forest watch in the save to an example and opens its screen.</summary>
    /// <param name="option">The index of the running watch; -1 for none.</param>
    static void ShowWatch(int option, double hoursLeft = 0)
    {
        var watch = DataManager.Instance.offlineRewardControl;
        (watch.selectedOption, watch.timeClaim) = (option, TimeManager.GetCurrentTime().AddHours(hoursLeft));
        OfflineReward.Open();
    }

    /// <summary>
    /// Shared by the notice and the greeting, so that both follow the same test.
    /// </summary>
    static bool IsGiftWaiting() => DataManager.Instance.dailyGiftSaveData.IsWaiting();
}
