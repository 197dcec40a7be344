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
    public Label diduzaNameText = null!, idText = null!, yourRankText = null!, nextRankText = null!;
    public DiduzaRankInfoField currentRankField = null!, nextRankField = null!;
    public RankNeeds needs = null!;
    public Button trialBtn = null!;

    /// <summary>Shown when the trial is open.</summary>
    public GameObject gateLight = null!;

    /// <summary>The rank's page, the trial's page and its background; and what is hidden at the highest rank.</summary>
    public GameObject infoPanel = null!, trialPanel = null!, trialBack = null!, climbObj = null!;

    public Image trialIcon = null!;
    public Label trialChallengeText = null!, trialChallengeTitleText = null!;
    public ProgressBarUI trialBar = null!;
    public GameObject completeObj = null!, checkObj = null!;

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

    /// <summary>Shows a rank beside the next one.</summary>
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
    public void ViewNextRank(int way)
    {
        SoundManager.Play("DiduzaRankPanel.pageSFX");
        ShowRanks((rankIndex + way + Ranks.Count) % Ranks.Count);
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

    /// <summary>Claims a passed trial and shows the new rank.</summary>
    public void CompleteTrial()
    {
        if (!Clan.CompleteTrial()) return;
        SetUp();
        RankUpPanel.Create(static panel => panel.SetUp(User.GetRank()));
    }

    /// <summary>Returns to the rank's page. The trial continues.</summary>
    public void CloseTrial() => ShowTrial(false);

    void ShowTrial(bool isTrying) => (trialPanel.Shown, trialBack.Shown, infoPanel.Shown) = (isTrying, isTrying, !isTrying);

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

/// <summary>The honour and level required for the next rank, each with a bar and a check mark. Hidden at the highest rank.</summary>
public sealed class RankNeeds : Component
{
    public ProgressBarUI hpBar = null!, levelBar = null!;
    public GameObject hpCheck = null!, levelCheck = null!;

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
