using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Registry;
using Game.Journey.Objectives;
using Game.Shell.Kit;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Village.Progression.Clan;

/// <summary>
/// A poster with a challenge, its time limit and its rewards; or a free place with the time until the next one.
/// </summary>
public sealed class ChallengePoster : Component
{
    public GameObject paper = null!;   // the poster
    public GameObject free = null!;   // the free place, shown instead of the poster

    public Image frame = null!;   // the paper of the poster
    public Image sky = null!;   // the background of the picture
    public Image sign = null!;   // the task's icon, shown if the task is not about an enemy
    public SkeletonGraphic wanted = null!;   // the enemy that the task is about, shown instead of the icon
    public Label title = null!;
    public Countdown expText = null!;   // time left for the challenge
    public Countdown newChallengeTimeText = null!;   // time until the next challenge
    public ProgressBarUI bar = null!;
    public RewardStripView rewards = null!;
    public GameObject claimBtn = null!, finishedMark = null!;
    public GameObject expiredObj = null!;   // a stamp, shown when the time is up
    public GameObject timeObj = null!;   // holds expText
    public GameObject nextObj = null!;   // holds newChallengeTimeText

    const int SkyCount = 3;   // background pictures to choose from

    DiduzaQuest? quest;
    Action? onChanged;   // called when the reward has been claimed
    bool hasWaited;   // the place was free and showed the time until the next challenge

    /// <summary>A challenge that arrives while the poster is hidden appears without an animation.</summary>
    protected override void OnDisabled() => hasWaited = false;

    /// <summary>Shows a challenge. If it has just arrived, the poster appears with an animation and a sound.</summary>
    /// <param name="onChanged">Called when the reward has been claimed.</param>
    public void SetUp(DiduzaQuest quest, Action onChanged)
    {
        if (hasWaited && this.quest == null)   // the player was looking at the free place
        {
            AppearAnimation.ShrinkIntoPlace(paper);
            SoundManager.Play("DiduzaQuestRow.nailSFX");
        }
        var wasOpen = ReferenceEquals(this.quest, quest) && timeObj.Shown;
        (this.quest, this.onChanged) = (quest, onChanged);
        paper.Shown = true;
        free.Shown = false;

        var task = quest.GetQuest();
        title.Text = task.GetTitle();
        ShowWanted(task);
        var (done, target) = quest.Progress;
        bar.SetValue(done, target);
        rewards.SetUp(quest.GetReward(), quest.isClaimed);

        var isLate = quest.isLocked && !quest.isFinished;
        var isOver = isLate || quest.isClaimed;
        frame.Sprite = SpriteLibrary.Get(quest.CanClaim ? "days/poster-ready" : isOver ? "days/poster-done" : "days/poster");
        claimBtn.Shown = quest.CanClaim;
        finishedMark.Shown = quest.isClaimed;
        expiredObj.Shown = isLate;
        if (isLate && wasOpen) SoundManager.Play("ChallengePoster.expiredSFX");
        timeObj.Shown = quest.IsOpen;
        var dayEnds = quest.startDate.AddDays(1);   // challenges end with the day
        if (quest.IsOpen) expText.Until(quest.expireDate < dayEnds ? quest.expireDate : dayEnds);
        sky.grey = sign.grey = isOver ? 1 : 0;
        wanted.Look = wanted.Look with { Grey = sky.grey };
    }

    /// <summary>Shows the enemy that the task is about, or the task's icon if there is none.</summary>
    void ShowWanted(TaskDataSO task)
    {
        sky.Sprite = SpriteLibrary.Get($"days/poster-scene-{task.id % SkyCount}");
        sign.Object.Shown = task.Figure == null;
        wanted.Object.Shown = task.Figure != null;
        if (task.Figure is not { } figure) sign.Sprite = SpriteLibrary.Get(task.Icon);
        else if (wanted.figure != figure)
        {
            wanted.figure = figure;
            wanted.Rebuild();
        }
    }

    /// <summary>Shows a free place instead of a challenge.</summary>
    /// <param name="isNext">The next challenge will appear here.</param>
    public void Clear(bool isNext)
    {
        quest = null;
        hasWaited = isNext;
        paper.Shown = false;
        free.Shown = true;
        nextObj.Shown = isNext;
        if (isNext) newChallengeTimeText.For(TimeSpan.FromTicks(Math.Max(0, DataManager.Instance.diduzaClanSaveData.UntilNextChallenge.Ticks)));
    }

    /// <summary>Claims the reward and shows it.</summary>
    public void Claim()
    {
        if (quest is { CanClaim: true } reached) DiduzaClanQuestPanel.ShowPay(reached.Claim(), onChanged);
    }
}
