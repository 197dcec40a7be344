namespace Game.Village.Progression.Objectives;

/// <summary>One template of every task. Their places are the ids in tables and saves: never change the order.</summary>
public static class CampaignTaskCollectionSO
{
    static readonly TaskDataSO[] tasks =
    [
        // 0: defeat enemies
        new MonsterSlayTask(), new MonsterSlayMeleeTask(), new MonsterSlayRangeTask(), new MonsterSlayWithSkillTask(), new GiantMonsterSlayTask(),
        new OrgeSlayTask(), new BossSamurorSlayTask(), new GoblinSlayTask(), new GoblinSoldierSlayTask(), new GoblinArcherSlayTask(),
        new GoblinAssassinSlayTask(), new GoblinMageSlayTask(), new GoblinBombSlayTask(), new GoblinWarriorSlayTask(), new GoblinGuardianSlayTask(),

        // 15: be quick
        new TaskFinishLevelInTime(), new TaskFinishDungeonLevelInTime(),

        // 17: at the smithy and the shrine
        new TaskCombine(), new TaskCrafting(), new TaskCraftingEvolve(), new TaskEnhance(), new TaskEvolve(), new TaskReroll(), new TaskGacha(),

        // 24: in dungeons and in the campaign
        new TaskPickBuffCard(), new TaskPlayDungeon(), new TaskFinishCampaign(), new TaskFinishQuestCampaign(),

        // 28: day by day
        new TaskFinishdailyQuest(), new TaskFinishChallengeQuest(), new TaskLogin(),

        new FinishDungeonStageTask(), new TaskGoldChest(), new CampaignTask4(),
    ];

    static CampaignTaskCollectionSO()
    {
        for (var id = 0; id < tasks.Length; id++) tasks[id].id = id;
    }

    /// <summary>How many kinds there are.</summary>
    public static int Count => tasks.Length;

    public static TaskDataSO GetTask(int id) =>
        tasks.ElementAtOrDefault(id) ?? throw new ArgumentException($"there is no task {id}");
}
