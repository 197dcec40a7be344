using Engine.Templates;
using Game.Core;
using Game.Core.Data;

namespace Game.Village.Progression.Days;

/// <summary>The check-in calendar: one reward per day, and one for every seven days claimed.</summary>
public sealed class DailyGiftDataSO : DataAsset
{
    public List<RewardInfo> rewardByDays = [], rewardByWeeks = [];

    public void ApplyData(GSheetData[] sheet) => (rewardByDays, rewardByWeeks) = (Rewards(sheet[0]), Rewards(sheet[1]));

    static List<RewardInfo> Rewards(GSheetData tab) => [.. GameUtility.SetUp(tab).Skip(1).Select(static row => row.Reward(1))];
}
