using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Progression;

/// <summary>The hunter clan: its quests, what they pay, and the salary of every rank.</summary>
public sealed class DiduzaClanDataSO : TableData
{
    const int Difficulties = 3, SalaryLines = 7;

    public QuestConfig dailyQuestConfig = new(0, new int[Difficulties]), challengeQuestConfig = new(0, new int[Difficulties]);

    /// <summary>The tasks that quests and rank trials are drawn from.</summary>
    public QuestDifficultyConfig[] questDifficultyConfigs = [], trialChallengeDifficultyConfigs = [];

    /// <summary>By the quest's place in the day.</summary>
    public List<RewardInfo>[] dailyQuestRewardConfig = [];

    /// <summary>By difficulty.</summary>
    public List<RewardInfo>[] challengeQuestRewardConfig = [];

    /// <summary>Minutes between two challenges.</summary>
    public int challengeRefreshTime;

    /// <summary>Paid daily, by rank.</summary>
    public RewardInfo[][] salaryRewardData = [];

    public sealed record QuestConfig(int total, int[] totalInDifficulty);

    /// <param name="id">The task.</param>
    /// <param name="configs">Its target by difficulty.</param>
    public sealed record QuestDifficultyConfig(int id, int[] configs);

    protected internal override void Read(Spreadsheets sheets)
    {
        IEnumerable<RowData> Rows(string tab) => sheets.Rows("dataDiduzaClan/" + tab);

        salaryRewardData = [.. Rows("ranks").Select(static row => Enumerable.Range(0, SalaryLines).Select(line => row.Reward(2 * line + 4)).ToArray())];
        questDifficultyConfigs = Tasks(Rows("quest-pool"), Difficulties);
        dailyQuestRewardConfig = [.. Rows("daily-rewards").Select(Rewards)];
        challengeQuestRewardConfig = [.. Rows("challenge-rewards").Select(Rewards)];

        var totals = sheets.Tab("dataDiduzaClan/totals");
        int[] Totals(int from) => [.. Enumerable.Range(from, Difficulties).Select(row => totals[row].Int(1))];
        dailyQuestConfig = new QuestConfig(totals[1].Int(1), Totals(3));
        challengeQuestConfig = new QuestConfig(totals[2].Int(1), Totals(6));
        challengeRefreshTime = totals[9].Int(1);

        trialChallengeDifficultyConfigs = Tasks(Rows("rank-trials"), 1);
    }

    static QuestDifficultyConfig[] Tasks(IEnumerable<RowData> rows, int targets) =>
    [
        .. rows.Where(static row => !row.IsBlank(2))
            .Select(row => new QuestDifficultyConfig(row.Int(0), [.. Enumerable.Range(2, targets).Select(column => row.Int(column))])),
    ];

    /// <summary>Up to three pairs; blank ones are left out.</summary>
    static List<RewardInfo> Rewards(RowData row) =>
        [.. Enumerable.Range(0, 3).Select(static pair => 2 * pair + 1).Where(column => !row.IsBlank(column)).Select(row.Reward)];
}
