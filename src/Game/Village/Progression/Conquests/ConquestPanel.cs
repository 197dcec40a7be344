using Engine.Drawing;
using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Engine.Storage;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Village.Progression.Conquests;

/// <summary>The current conquest: a group of up to three objectives, shown as flags on a road.</summary>
public sealed class ConquestPanel : SinglePanel<ConquestPanel>
{
    public const string Seen = "FirstConquest";   // key of the preference that the screen was opened once

    public List<ConquestFlag> flags = [];

    /// <summary>Small flags for reached and open objectives, beside the conquest's number.</summary>
    public List<GameObject> smallFlags = [], smallRolled = [];

    public Image place = null!;
    public Label currentConquestTmp = null!, nextConquestTmp = null!;
    public GameObject road = null!, comingSoonBanner = null!, currentObj = null!, signpost = null!, lockObj = null!;

    static AchievementSaveData Conquests => DataManager.Instance.achievementSaveData;

    public void SetUp()
    {
        if (Preferences.GetInt(Seen) == 0) Preferences.Set(Seen, 1);
        Show();
        NoticeIcon.RecheckState();
    }

    public override void Refresh() => PrepareQuest();

    protected override void OnEnabled() => AchievementSaveData.onUpdated += ShowNextGroup;

    protected override void OnDisabled()
    {
        AchievementSaveData.onUpdated -= ShowNextGroup;
        base.OnDisabled();
    }

    /// <summary>Shows the objectives of the current conquest, or a banner if all are done.</summary>
    void PrepareQuest()
    {
        var quests = Conquests.conquests?.quests ?? [];
        for (var i = 0; i < flags.Count; i++)
        {
            flags[i].Object.Shown = i < quests.Count;
            if (i < quests.Count) flags[i].SetUp(quests[i], Claim);
            smallFlags[i].Shown = i < quests.Count && quests[i].isFinished;
            smallRolled[i].Shown = i < quests.Count && !quests[i].isFinished;
        }

        var isOver = quests.Count == 0;
        comingSoonBanner.Shown = isOver;
        currentObj.Shown = signpost.Shown = !isOver;
        if (isOver) return;
        place.Sprite = SpriteLibrary.Get($"icons/dungeons/{quests[0].configs[1]}");
        currentConquestTmp.Text = Number(Conquests.currentDay + 1);
        lockObj.Shown = Conquests.HasNext;
        nextConquestTmp.Text = Conquests.HasNext ? Number(Conquests.currentDay + 2) : LocalizationHandler.GetText("Adventure/ComingSoon");
    }

    static string Number(int conquest) => string.Format(LocalizationHandler.GetText("Conquest/Tile", "Conquest {0}"), conquest);

    void Claim(DiduzaQuest quest)
    {
        var pay = quest.Claim();
        if (pay.Count > 0) RewardPanel.Create(panel => panel.SetUp(pay));
        PrepareQuest();
    }

    /// <summary>Called when the next conquest has begun: shows it with an animation.</summary>
    void ShowNextGroup()
    {
        SoundManager.Play("ConquestPanel.roadSFX");
        road.Get<AnimationController>()!.Play("Arrive");
        PrepareQuest();
    }

    /// <summary>Called by a click on the signpost: says what comes after this conquest.</summary>
    public void ShowNextConquest() =>
        QuickMessagePopup.Say(LocalizationHandler.GetText(Conquests.HasNext ? "Conquest/NextConquest" : "ConquestPanel/ComingSoon"));
}

/// <summary>An objective. Its flag goes up when its stage is cleared.</summary>
public sealed class ConquestFlag : Component
{
    public GameObject up = null!, rolled = null!, claimBtn = null!, finishedMark = null!;
    public Label title = null!;
    public ProgressBarUI bar = null!;
    public RewardStripView rewards = null!;

    DiduzaQuest? quest;
    Action<DiduzaQuest>? onClaim;

    public void SetUp(DiduzaQuest quest, Action<DiduzaQuest> claim)
    {
        (this.quest, onClaim) = (quest, claim);
        var (done, target) = quest.Progress;
        title.Text = quest.GetQuest().GetTitle();
        bar.SetValue(done, target);
        rewards.SetUp(quest.GetReward(), quest.isClaimed);
        up.Shown = quest.isFinished;
        rolled.Shown = bar.Object.Shown = !quest.isFinished;
        claimBtn.Shown = quest.CanClaim;
        finishedMark.Shown = quest.isClaimed;
    }

    public void Claim()
    {
        if (quest is not { CanClaim: true }) return;
        SoundManager.Play("ConquestPanel.flagSFX");
        onClaim?.Invoke(quest);
    }
}
