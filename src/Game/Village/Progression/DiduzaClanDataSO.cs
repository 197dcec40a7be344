using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Village.Progression;

/// <summary>The hunter clan's quests with their rewards, and the daily salary of every rank.</summary>
public sealed class DiduzaClanDataSO : TableData
{
    static readonly string[] DifficultyHeadings = ["easy", "middle", "hard"];   // of the tables' columns

    public QuestConfig dailyQuestConfig = new(0, new int[3]);   // how many daily quests there are
    public QuestConfig challengeQuestConfig = new(0, new int[3]);   // how many challenges arrive per day

    /// <summary>The tasks from which daily quests and challenges are chosen at random.</summary>
    public QuestDifficultyConfig[] questDifficultyConfigs = [];

    /// <summary>The tasks from which rank trials are chosen at random. They have only one difficulty.</summary>
    public QuestDifficultyConfig[] trialChallengeDifficultyConfigs = [];

    /// <summary>The rewards of the first, second ... daily quest.</summary>
    public List<RewardInfo>[] dailyQuestRewardConfig = [];

    /// <summary>The rewards of challenges, by difficulty.</summary>
    public List<RewardInfo>[] challengeQuestRewardConfig = [];

    /// <summary>Minutes from the arrival of a challenge to that of the next one.</summary>
    [Cell("minutes between", Row = 2)] public int challengeRefreshTime;

    /// <summary>The daily salary, by rank.</summary>
    public RewardInfo[][] salaryRewardData = [];

    /// <summary>How many quests of a kind there are per day, in all and by difficulty.</summary>
    public sealed record QuestConfig(int total, int[] totalInDifficulty);

    /// <summary>A task that a quest or a rank trial can have.</summary>
    /// <param name="id">The id of the task.</param>
    /// <param name="configs">The target of the task, by difficulty.</param>
    public sealed record QuestDifficultyConfig(int id, int[] configs);

    protected internal override void Read(Spreadsheets sheets)
    {
        IEnumerable<RowData> Rows(string tab) => sheets.Rows("dataDiduzaClan/" + tab);

        salaryRewardData = [.. Rows("ranks").Select(static row => row.Rewards("item 1").ToArray())];
        questDifficultyConfigs = ReadTasks(Rows("quest-pool"), DifficultyHeadings);
        dailyQuestRewardConfig = [.. Rows("daily-rewards").Select(static row => row.Rewards("item 1"))];
        challengeQuestRewardConfig = [.. Rows("challenge-rewards").Select(static row => row.Rewards("item 1"))];
        trialChallengeDifficultyConfigs = ReadTasks(Rows("rank-trials"), "target");

        var totals = sheets.Tab("dataDiduzaClan/totals");
        (dailyQuestConfig, challengeQuestConfig) = (ReadTotals(totals[1]), ReadTotals(totals[2]));
        CellFields.Fill(this, totals);
    }

    static QuestConfig ReadTotals(RowData row) => new(row.Int("a day"), [.. DifficultyHeadings.Select(difficulty => row.Int(difficulty))]);

    /// <param name="targetHeadings">Of the columns with the targets, by difficulty.</param>
    static QuestDifficultyConfig[] ReadTasks(IEnumerable<RowData> rows, params string[] targetHeadings) =>
        [.. rows.Select(row => new QuestDifficultyConfig(row.Int("task"), [.. targetHeadings.Select(target => row.Int(target))]))];
}
