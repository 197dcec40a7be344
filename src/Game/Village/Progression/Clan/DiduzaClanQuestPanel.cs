using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Village.Progression.Clan;

/// <summary>The clan's daily quests, challenges and salary on three tabs, and the progress to the next rank.</summary>
public sealed class DiduzaClanQuestPanel : SinglePanel<DiduzaClanQuestPanel>
{
    public const int Daily = 0, Challenges = 1, Salary = 2;   // indices of the tabs

    const float SecondsBetweenCounts = 0.5f;

    public Tabs tabs = null!;

    /// <summary>The tab buttons, which show how many rewards wait.</summary>
    public List<TabButton> tabButtons = [];

    public ProgressBarUI hpBar = null!;   // honour points toward the next rank, not health
    public GameObject honour = null!;   // the board with that bar and both ranks. Hidden at the highest rank
    public Image rankNow = null!, rankNext = null!;   // medals

    static UserData User => DataManager.Instance.userSaveData;
    static DiduzaClanSaveData Clan => DataManager.Instance.diduzaClanSaveData;

    /// <summary>Opens the first tab with a reward to claim, or else the daily quests.</summary>
    public void SetUp()
    {
        CountWaiting();
        SetUp(Math.Max(Daily, tabButtons.FindIndex(static tab => tab.NoticeCount != 0)));
    }

    /// <param name="tab">Such as <see cref="Daily"/>.</param>
    public void SetUp(int tab)
    {
        ShowHonour(User);
        CountWaiting();
        if (!IsOpen) Show();
        ChangeTab(tab);
    }

    /// <summary>Rewrites the honour's numbers and updates the open page. The other pages update when they are opened.</summary>
    public override void Refresh()
    {
        hpBar.Refresh();
        foreach (var page in tabs.pages)
            if (page.IsActive) page.Get<ClanPage>()!.Refresh();
    }

    public void ChangeTab(int id) => tabs.Open(id);

    /// <summary>
    /// For players who use keys or a gamepad: selects the first claim button, so that the next press does not leave the page.
    /// </summary>
    void SelectClaimButton(int tab)
    {
        if (Selection.Current is null) return;
        if (tabs.pages[tab].AllBelow<Button>().FirstOrDefault(static button => button.IsMain) is { } claim) Selection.Select(claim.Object);
    }

    /// <summary>Plays a sound, and shows rewards that were just granted in a popup. No popup if there are none.</summary>
    /// <param name="refresh">Called first, to update the caller's page.</param>
    internal static void ShowPay(List<RewardPackage> pay, Action? refresh = null)
    {
        refresh?.Invoke();
        SoundManager.Play("DiduzaClanQuestPanel.claimSFX");
        if (pay.Count > 0) RewardPanel.Create(panel => panel.SetUp(pay));
    }

    /// <summary>Lets each tab select its first claim button when it opens.</summary>
    protected override void OnCreated() => tabs.Changed += SelectClaimButton;

    protected override void OnEnabled()
    {
        User.onUpdated += ShowHonour;
        CallLater(CountWaiting, SecondsBetweenCounts, every: SecondsBetweenCounts);
    }

    protected override void OnDisabled()
    {
        User.onUpdated -= ShowHonour;
        CancelCall(CountWaiting);
        base.OnDisabled();
    }

    /// <summary>Updates the number of waiting rewards on each tab.</summary>
    void CountWaiting()
    {
        tabButtons[Daily].NoticeCount = Clan.dailyQuests?.CountClaimable() ?? 0;
        tabButtons[Challenges].NoticeCount = Clan.challengeQuests?.CountClaimable() ?? 0;
        tabButtons[Salary].NoticeCount = Clan.IsSalaryAvailable() ? -1 : 0;
    }

    /// <summary>Shows the progress to the next rank.</summary>
    void ShowHonour(UserData user)
    {
        var next = user.GetNextRank();
        honour.Shown = next != null;
        if (next == null) return;
        rankNow.Sprite = DiduzaRankSO.Medal(user.GetRank());
        rankNext.Sprite = DiduzaRankSO.Medal(next.rank);
        hpBar.SetValueTween(user.honorPoint, next.requiredHonorPoint);
    }
}
