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
    public const string Seen = "FirstConquest";   // key of a preference: 1 once the player has opened the screen

    public List<ConquestFlag> flags = [];   // the objectives
    public List<GameObject> smallFlags = [];   // beside the conquest's number, shown for reached objectives
    public List<GameObject> smallRolled = [];   // rolled-up flags in the same places, shown for open objectives

    public Image place = null!;   // a picture of the conquest's dungeon
    public Label currentConquestTmp = null!, nextConquestTmp = null!;
    public GameObject road = null!;   // holds the objectives' flags
    public GameObject comingSoonBanner = null!;   // shown when all conquests are done
    public GameObject currentObj = null!;   // the board with the conquest's number, dungeon and small flags
    public GameObject signpost = null!;   // shows the next conquest
    public GameObject lockObj = null!;   // a lock on the signpost, hidden if no conquest follows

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
        currentConquestTmp.Text = TitleOf(Conquests.currentDay + 1);
        lockObj.Shown = Conquests.HasNext;
        nextConquestTmp.Text = Conquests.HasNext ? TitleOf(Conquests.currentDay + 2) : LocalizationHandler.GetText("Adventure/ComingSoon");
    }

    /// <summary>"Conquest 3".</summary>
    static string TitleOf(int conquest) => string.Format(LocalizationHandler.GetText("Conquest/Tile", "Conquest {0}"), conquest);

    /// <summary>Claims an objective's reward and shows it.</summary>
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

    /// <summary>Called by a click on the signpost: says that this conquest must be finished first, or is the last.</summary>
    public void ShowNextConquest() =>
        QuickMessagePopup.Say(LocalizationHandler.GetText(Conquests.HasNext ? "Conquest/NextConquest" : "ConquestPanel/ComingSoon"));
}

/// <summary>An objective. Its flag goes up when its stage is cleared.</summary>
public sealed class ConquestFlag : Component
{
    public GameObject up = null!;   // the flag, shown when the stage is cleared
    public GameObject rolled = null!;   // the rolled-up flag, shown before
    public GameObject claimBtn = null!, finishedMark = null!;
    public Label title = null!;
    public ProgressBarUI bar = null!;
    public RewardStripView rewards = null!;

    DiduzaQuest? quest;
    Action<DiduzaQuest>? onClaim;

    /// <param name="claim">Called by a click on the claim button. Must grant the reward.</param>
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
