using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Village.Progression.Clan;

/// <summary>
/// The player's hunter rank, the next one, and the trial between them. The trial opens when honour and level are high enough, and
/// passing it raises the rank.
/// </summary>
[Template("DiduzaClanRankPanel")]
public sealed class DiduzaRankPanel : SinglePanel<DiduzaRankPanel>
{
    public Label diduzaNameText = null!;   // the player's name above the player's rank, otherwise the shown rank's name
    public Label idText = null!;   // the player's id
    public Label yourRankText = null!;   // says that the shown rank is the player's, otherwise hidden
    public Label nextRankText = null!;   // "Next rank", or that rank's name while another rank than the player's is shown

    /// <summary>The shown rank, which need not be the player's, and the one after it.</summary>
    public DiduzaRankInfoField currentRankField = null!, nextRankField = null!;

    public RankNeeds needs = null!;
    public Button trialBtn = null!;

    /// <summary>Light in the gate to the trial. Shown when the player may take the trial.</summary>
    public GameObject gateLight = null!;

    public GameObject infoPanel = null!;   // the page with the ranks
    public GameObject trialPanel = null!;   // the page with the trial
    public GameObject trialBack = null!;   // the background of that page
    public GameObject climbObj = null!;   // what the next rank requires, and the trial's button. Hidden at the highest rank

    public Image trialIcon = null!;
    public Label trialChallengeText = null!;   // "Trial of the Scout III"
    public Label trialChallengeTitleText = null!;   // the trial's task
    public ProgressBarUI trialBar = null!;
    public GameObject completeObj = null!;   // the button that claims a passed trial
    public GameObject checkObj = null!;   // a check mark, shown when the trial is passed

    /// <summary>The button that opens the feature where the trial's task can be done.</summary>
    public GameObject goObj = null!;

    int rankIndex;   // the shown rank, which need not be the player's

    static UserData User => DataManager.Instance.userSaveData;
    static DiduzaClanSaveData Clan => DataManager.Instance.diduzaClanSaveData;
    static List<DiduzaRankSO> Ranks => SheetDataManager.Instance.rankCollection.list;

    public void SetUp()
    {
        CloseTrial();
        ShowRanks(User.GetRank());
    }

    /// <summary>Shows a rank beside the next one, and what the player's next rank requires.</summary>
    /// <param name="from">The index of the rank.</param>
    void ShowRanks(int from)
    {
        rankIndex = from;
        needs.SetUp(User);
        trialBtn.Clickable = gateLight.Shown = User.CanRankUp();
        if (IsOpen) Refresh();
        else Show();
    }

    public override void Refresh()
    {
        idText.Text = string.Format(LocalizationHandler.GetText("DiduzaClanRankPanel/PlayerId"), User.ShortId);
        var (next, isOwn) = ((rankIndex + 1) % Ranks.Count, rankIndex == User.GetRank());
        climbObj.Shown = nextRankField.Object.Shown = User.GetNextRank() != null;
        currentRankField.SetUp(Ranks[rankIndex]);
        nextRankField.SetUp(Ranks[next]);
        yourRankText.Object.Shown = isOwn;
        diduzaNameText.Text = isOwn ? User.userName ?? "" : Ranks[rankIndex].Title;
        nextRankText.Text = isOwn ? LocalizationHandler.GetText("DiduzaClanRankPanel/NextRank") : Ranks[next].Title;
        needs.Refresh();
        if (trialPanel.Shown) WriteTrial();
    }

    /// <summary>Shows the next (1) or previous (-1) rank. After the last one comes the first.</summary>
    public void ViewNextRank(int direction)
    {
        SoundManager.Play("DiduzaRankPanel.pageSFX");
        ShowRanks((rankIndex + direction + Ranks.Count) % Ranks.Count);
    }

    // The trial

    /// <summary>Shows the trial, and starts it if it is new. If the player may not take it yet, shows what is missing.</summary>
    public void EnterTrial()
    {
        if (!User.CanRankUp())
        {
            DiduzaClanTrialLockPanel.Create(static panel => panel.SetUp());
            return;
        }
        SoundManager.Play("DiduzaRankPanel.trialSFX");
        ShowTrial(true);
        var trial = Clan.PrepareTrialQuest();
        WriteTrial();
        trialIcon.Sprite = SpriteLibrary.Get(trial.GetQuest().Icon);
        trialBar.SetValueTween(trial.Progress.Done, trial.Progress.Of);
        completeObj.Shown = checkObj.Shown = trial.CanClaim;
        goObj.Shown = !trial.CanClaim;
    }

    /// <summary>Writes the trial's texts in the current language.</summary>
    void WriteTrial()
    {
        trialChallengeText.Text = string.Format(LocalizationHandler.GetText("DiduzaClan/TrialQuestText"), Ranks[User.GetRank()].Title);
        trialChallengeTitleText.Text = Clan.trialQuest!.GetQuest().GetTitle();
    }

    /// <summary>Closes all panels and opens the feature where the trial's task can be done.</summary>
    public void GoToTrial()
    {
        if (Clan.trialQuest is { } trial) FeatureRegistry.CloseAllAndGo(trial.GetQuest().OpenDoor).Forget();
    }

    /// <summary>Raises the rank after a passed trial, and celebrates that.</summary>
    public void CompleteTrial()
    {
        if (!Clan.CompleteTrial()) return;
        SetUp();
        RankUpPanel.Create(static panel => panel.SetUp(User.GetRank()));
    }

    /// <summary>Returns to the rank's page. The trial continues.</summary>
    public void CloseTrial() => ShowTrial(false);

    /// <summary>Turns to the trial's page, or back to the ranks.</summary>
    void ShowTrial(bool isTrying) => (trialPanel.Shown, trialBack.Shown, infoPanel.Shown) = (isTrying, isTrying, !isTrying);

    /// <summary>Leaves only the trial's page if that is open.</summary>
    public override void OnBack()
    {
        if (trialPanel.Shown) CloseTrial();
        else base.OnBack();
    }
}

/// <summary>A rank with its medal, name and benefits.</summary>
public sealed class DiduzaRankInfoField : Component
{
    public Image medal = null!;
    public Label rankText = null!, benefitText = null!;

    public void SetUp(DiduzaRankSO rank)
    {
        medal.Sprite = DiduzaRankSO.Medal(rank.rank);
        rankText.Text = rank.Title;
        benefitText.Text = rank.Benefit;
    }
}

/// <summary>Honour and level that the next rank requires, each with a bar and a check mark. Hidden at the highest rank.</summary>
public sealed class RankNeeds : Component
{
    public ProgressBarUI hpBar = null!;   // honour points, not health
    public ProgressBarUI levelBar = null!;
    public GameObject hpCheck = null!;   // shown when the player has enough honour points
    public GameObject levelCheck = null!;

    public void SetUp(UserData user)
    {
        Object.Shown = user.GetNextRank() != null;
        if (user.GetNextRank() is not { } next) return;
        Show(hpBar, hpCheck, user.honorPoint, next.requiredHonorPoint);
        levelBar.SetTarget(SheetDataManager.Instance.rankCollection.list[user.GetRank()].requiredLevel, next.requiredLevel);
        Show(levelBar, levelCheck, user.level, next.requiredLevel);
    }

    /// <summary>Writes the numbers in the current language.</summary>
    public void Refresh()
    {
        hpBar.Refresh();
        levelBar.Refresh();
    }

    /// <summary>Fills a bar, and shows its check mark if the player has enough.</summary>
    static void Show(ProgressBarUI bar, GameObject check, int has, int needed)
    {
        bar.SetValueTween(has, needed);
        check.Shown = has >= needed;
        bar.progressBar.Sprite = SpriteLibrary.Get(has >= needed ? "ui/bar-jade" : "ui/bar-amber");
    }
}

/// <summary>Shows what is missing before the trial opens.</summary>
[Template("DiduzaClanEnterTrialFailPanel")]
public sealed class DiduzaClanTrialLockPanel : SinglePanel<DiduzaClanTrialLockPanel>
{
    public RankNeeds needs = null!;

    public void SetUp()
    {
        SoundManager.Play("DiduzaClanTrialLockPanel.openSFX");
        needs.SetUp(DataManager.Instance.userSaveData);
        Show();
    }

    public override void Refresh() => needs.Refresh();
}
