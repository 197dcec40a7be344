using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Progression.Days;

/// <summary>The check-in calendar: one reward per day, and one for every seven days claimed.</summary>
public sealed class DailyGiftDataSO : TableData
{
    public List<RewardInfo> rewardByDays = [];   // by day of the calendar
    public List<RewardInfo> rewardByWeeks = [];   // streak rewards: the first for 7 claimed days, the second for 14 ...

    protected internal override void Read(Spreadsheets sheets) =>
        (rewardByDays, rewardByWeeks) = (Rewards(sheets.Rows("dataDailyGift/days")), Rewards(sheets.Rows("dataDailyGift/streaks")));

    static List<RewardInfo> Rewards(IEnumerable<RowData> rows) => [.. rows.Select(static row => row.Reward("item"))];
}
