using Engine.Templates;
using Game.Core;
using Game.Core.Data;

namespace Game.Village.Progression;

/// <summary>The hunter clan: its quests, what they pay, and the salary of every rank.</summary>
public sealed class DiduzaClanDataSO : DataAsset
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

    public void ApplyData(GSheetData[] sheet)
    {
        List<RowData> Rows(int tab) => GameUtility.SetUp(sheet[tab]);

        salaryRewardData = [.. Rows(0).Skip(1).Select(static row => Enumerable.Range(0, SalaryLines).Select(line => row.Reward(2 * line + 4)).ToArray())];
        questDifficultyConfigs = Tasks(Rows(1), Difficulties);
        dailyQuestRewardConfig = [.. Rows(2).Skip(1).Select(Rewards)];
        challengeQuestRewardConfig = [.. Rows(3).Skip(1).Select(Rewards)];

        var totals = Rows(4);
        int[] Totals(int from) => [.. totals.GetRange(from, Difficulties).Select(static row => row.Int(1))];
        dailyQuestConfig = new QuestConfig(totals[1].Int(1), Totals(3));
        challengeQuestConfig = new QuestConfig(totals[2].Int(1), Totals(6));
        challengeRefreshTime = totals[9].Int(1);

        trialChallengeDifficultyConfigs = Tasks(Rows(5), 1);
    }

    static QuestDifficultyConfig[] Tasks(List<RowData> rows, int targets) =>
    [
        .. rows.Skip(1).Where(static row => !row.IsBlank(2))
            .Select(row => new QuestDifficultyConfig(row.Int(0), [.. Enumerable.Range(2, targets).Select(column => row.Int(column))])),
    ];

    /// <summary>Up to three pairs; blank ones are left out.</summary>
    static List<RewardInfo> Rewards(RowData row) =>
        [.. Enumerable.Range(0, 3).Select(static pair => 2 * pair + 1).Where(column => !row.IsBlank(column)).Select(row.Reward)];
}
