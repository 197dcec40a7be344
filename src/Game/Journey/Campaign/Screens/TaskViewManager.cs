using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Registry;
using Game.Journey.Campaign.Stage;
using Game.Journey.Objectives;
using Game.Shell.Widgets;

namespace Game.Journey.Campaign.Screens;

/// <summary>Lists the three star tasks of a level. Earned stars appear one after the other.</summary>
public sealed class TaskViewManager : Component
{
    /// <summary>One entry for each task, as in the lists below.</summary>
    public List<ImageStateHandler> taskStarImgs = [];
    public List<Label> taskTitleTexts = [];
    public List<GameObject> taskChecks = [];

    /// <summary>The counter or clock of a running task. Its background is hidden otherwise.</summary>
    public List<Label> taskCounts = [];

    readonly List<TaskDataSO> tasks = [];

    /// <summary>Shows a level's tasks, and which the player has done in any try.</summary>
    public void SetUp(CampaignLevel.LevelInfo level)
    {
        var record = DataManager.Instance.campaignSaveData.GetLevelData(level);
        tasks.Clear();
        for (var i = 0; i < taskStarImgs.Count; i++)
        {
            var task = CampaignTaskCollectionSO.GetTask(level.taskIds[i].taskId).SetUp(level.taskIds[i].configs);
            var isDone = record?.taskStates[i] == true;
            tasks.Add(task);
            Show(i, task, isDone);
            taskTitleTexts[i].StruckThrough = isDone;
            if (isDone) StarAnimation.Show(taskStarImgs[i].GetImage(), i, Lifespan).Forget();
        }
    }

    /// <summary>Writes the titles in the current language.</summary>
    public void Refresh()
    {
        for (var i = 0; i < tasks.Count; i++) taskTitleTexts[i].Text = tasks[i].GetTitle();
    }

    /// <summary>Shows the tasks of the running level, with their progress.</summary>
    public void SetUpInGame()
    {
        for (var i = 0; i < taskStarImgs.Count; i++)
        {
            var task = CampaignTaskManager.currentTasks[i];
            Show(i, task, task.isFinished);
            taskCounts[i].Object.Parent!.Shown = !task.isFinished;
            StageGoals.Write(task, taskCounts[i]);
        }
    }

    /// <summary>Shows a task and whether it is done, without its counter.</summary>
    void Show(int place, TaskDataSO task, bool isDone)
    {
        taskStarImgs[place].SetState(isDone ? StatusState.Unlock : StatusState.Lock);
        taskTitleTexts[place].Text = task.GetTitle();
        taskChecks[place].Shown = isDone;
        taskCounts[place].Object.Parent!.Hide();
    }
}
