namespace Game.Progression.Objectives;

/// <summary>One template of every task. Their places are the ids in tables and saves: never change the order.</summary>
public static class CampaignTaskCollectionSO
{
    static readonly TaskDataSO?[] tasks =
    [
        new MonsterSlayTask(), new MonsterSlayMeleeTask(), new MonsterSlayRangeTask(), new MonsterSlayWithSkillTask(), new GiantMonsterSlayTask(),
        new OrgeSlayTask(), new BossSamurorSlayTask(), new GoblinSlayTask(), new GoblinSoldierSlayTask(), new GoblinArcherSlayTask(),
        new GoblinAssassinSlayTask(), new GoblinMageSlayTask(), new GoblinBombSlayTask(), new GoblinWarriorSlayTask(), new GoblinGuardianSlayTask(),
        new TaskFinishLevelInTime(),
        null,   // 16: a dungeon stage in time
        null, null, null, null, null, null,   // 17 to 22: the blacksmith's
        null, null, null,   // 23 to 25: wishes, buff cards, dungeons
        new TaskFinishCampaign(), new TaskFinishQuestCampaign(),
        null, null, null, null,   // 28 to 31: quests, the day's login, a dungeon's stage
        new TaskGoldChest(),
    ];

    static CampaignTaskCollectionSO()
    {
        for (var id = 0; id < tasks.Length; id++)
            if (tasks[id] is { } task) task.id = id;
    }

    public static TaskDataSO GetTask(int id) =>
        tasks.ElementAtOrDefault(id) ?? throw new ArgumentException($"there is no task {id}");
}
