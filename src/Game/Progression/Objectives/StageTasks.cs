/*
 * Objectives that follow campaign events: finishing within a time, finishing levels, earning stars
 * and breaking golden chests. Each attaches its handler in Subscribe and detaches the same one in
 * Unsubscribe; a missed detach would leave the static event calling an old task. Three of them add
 * to a count through CountOne, while the timed one measures the clock and calls Check when the
 * stage ends.
 */
using Engine.Time;
using Game.Campaign.Props;
using Game.Campaign.Stage;

namespace Game.Progression.Objectives;

/// <summary>Win the level within the target's seconds.</summary>
public sealed class TaskFinishLevelInTime : TaskDataSO
{
    double startTime = -1;

    protected override void Subscribe()
    {
        // Forgets an earlier run, whose start time would otherwise let IsReached hold before the
        // new level begins.
        startTime = -1;
        CampaignGameController.onStageBegin += OnBegin;
        CampaignGameController.onStageEnded += OnEnd;
    }

    protected override void Unsubscribe()
    {
        CampaignGameController.onStageBegin -= OnBegin;
        CampaignGameController.onStageEnded -= OnEnd;
    }

    void OnBegin() => startTime = Clock.SceneSeconds;
    void OnEnd() => Check();

    /// <summary>
    /// Whole seconds, with the fraction cut off: 60.9 seconds give 60 and still meet a target of
    /// 60.
    /// </summary>
    public override int GetProgress() => startTime < 0 ? 0 : (int)(Clock.SceneSeconds - startTime);

    /// <summary>Before the level has begun nothing is reached.</summary>
    protected override bool IsReached => startTime >= 0 && GetProgress() <= GetTargetPoint();
}

/// <summary>Win campaign levels.</summary>
public sealed class TaskFinishCampaign : TaskDataSO
{
    protected override void Subscribe() => CampaignGameController.onStageEnded += CountOne;
    protected override void Unsubscribe() => CampaignGameController.onStageEnded -= CountOne;
}

/// <summary>Earn stars.</summary>
public sealed class TaskFinishQuestCampaign : TaskDataSO
{
    protected override void Subscribe() => CampaignTaskManager.onCompaignTaskCompleted += OnCompleted;
    protected override void Unsubscribe() => CampaignTaskManager.onCompaignTaskCompleted -= OnCompleted;
    void OnCompleted(TaskDataSO star) => CountOne();
}

/// <summary>Break golden chests.</summary>
public sealed class TaskGoldChest : TaskDataSO
{
    protected override void Subscribe() => GoldChest.onChestBroke += OnBroke;
    protected override void Unsubscribe() => GoldChest.onChestBroke -= OnBroke;

    void OnBroke(GoldChest chest)
    {
        if (chest.chestType == GoldChest.ChestType.GoldenChest) CountOne();
    }
}
