using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Journey.Campaign.Stage;
using Game.Journey.Objectives;
using Game.Shell.Kit;

namespace Game.Journey.Campaign.Screens;

/// <summary>The star tasks still open in the running level, each with a counter or a clock.</summary>
public sealed class StageGoals : Component, IFrame
{
    const int WarningSeconds = 10;   // time left from which a clock is red
    const float EasePerFrame = 0.12f;   // share of the way back to its size that a lit star shrinks per frame

    static readonly Color UnlitStarColor = Color.White.WithAlpha(0.6f), CounterColor = Palette.Light, CounterWarningColor = Palette.TooDear;

    /// <summary>The three lines, one for each star task. The lists below have their parts.</summary>
    public List<GameObject> lines = [];
    public List<Image> stars = [];
    public List<Label> titles = [], counts = [];

    readonly TaskDataSO?[] tasks = new TaskDataSO?[3];   // null if the task was done in an earlier try
    readonly int[] shownProgress = new int[3];   // the progress that each counter shows

    /// <summary>Lists the tasks that were not done in earlier tries. Also called after a pause, when this try may have done some.</summary>
    public void SetUp()
    {
        for (var i = 0; i < lines.Count; i++)
        {
            var task = CampaignTaskManager.currentTasks.ElementAtOrDefault(i);
            tasks[i] = task is { isFinished: false } || task == tasks[i] ? task : null;
            lines[i].Shown = tasks[i] != null;
            if (tasks[i] is null) continue;
            titles[i].Text = tasks[i]!.GetTitle();
            (stars[i].grey, stars[i].color) = (1, UnlitStarColor);
            shownProgress[i] = -1;
        }
        Frame();
    }

    /// <summary>Runs once per frame: updates the counters, and lights up the star of a task that has just been reached.</summary>
    public void Frame()
    {
        for (var i = 0; i < tasks.Length; i++)
        {
            if (tasks[i] is not { } task) continue;
            stars[i].Object.Scale = Vector2.Lerp(stars[i].Object.Scale, Vector2.One, EasePerFrame);
            var progress = task.GetProgress();
            if (progress == shownProgress[i]) continue;
            shownProgress[i] = progress;
            Write(task, counts[i]);
            if (!task.IsLimit && progress >= task.GetTargetPoint() && stars[i].grey > 0)   // one hit can defeat several enemies
            {
                (stars[i].grey, stars[i].color) = (0, Color.White);
                stars[i].Object.Scale = new Vector2(2);
            }
        }
    }

    /// <summary>
    /// Writes the progress, "3/14", or the time left, "01:05". Red in the last 10 seconds, or when a limit is reached.
    /// </summary>
    public static void Write(TaskDataSO task, Label label)
    {
        Span<char> text = stackalloc char[24];
        var (progress, target) = (task.GetProgress(), task.GetTargetPoint());
        int length;
        label.color = CounterColor;
        if (task is TaskFinishLevelInTime)
        {
            var left = Math.Max(0, target - progress);
            text.TryWrite($"{left / 60:00}:{left % 60:00}", out length);
            if (left <= WarningSeconds) label.color = CounterWarningColor;
        }
        else
        {
            text.TryWrite($"{(task.IsLimit ? progress : Math.Min(progress, target))}/{target}", out length);
            if (task.IsLimit && progress >= target) label.color = CounterWarningColor;
        }
        label.SetText(text[..length]);
    }
}
