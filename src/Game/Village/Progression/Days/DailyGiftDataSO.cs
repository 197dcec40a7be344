using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Progression.Days;

/// <summary>The check-in calendar: one reward per day, and one for every seven days claimed.</summary>
public sealed class DailyGiftDataSO : TableData
{
    public List<RewardInfo> rewardByDays = [], rewardByWeeks = [];

    protected internal override void Read(Spreadsheets sheets) =>
        (rewardByDays, rewardByWeeks) = (Rewards(sheets.Rows("dataDailyGift/days")), Rewards(sheets.Rows("dataDailyGift/streaks")));

    static List<RewardInfo> Rewards(IEnumerable<RowData> rows) => [.. rows.Select(static row => row.Reward("item"))];
}
