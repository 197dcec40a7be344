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

/// <summary>What the clan asks and pays: goals of the day, challenges, the salary. Beside them the way to the next rank.</summary>
public sealed class DiduzaClanQuestPanel : SinglePanel<DiduzaClanQuestPanel>
{
    public const int Daily = 0, Challenges = 1, Salary = 2;

    const float BetweenLooks = 0.5f;

    public Tabs tabs = null!;

    /// <summary>The numbers on the tabs.</summary>
    public List<TabButton> tabButtons = [];

    /// <summary>Honour on the way to the next rank; gone at the last one.</summary>
    public ProgressBarUI hpBar = null!;
    public GameObject honour = null!;
    public Image rankNow = null!, rankNext = null!;

    static UserData User => DataManager.Instance.userSaveData;
    static DiduzaClanSaveData Clan => DataManager.Instance.diduzaClanSaveData;

    /// <summary>Opens where something waits, or else at the goals of the day.</summary>
    public void SetUp()
    {
        CountWaiting();
        SetUp(Math.Max(Daily, tabButtons.FindIndex(static tab => tab.Waits != 0)));
    }

    public void SetUp(int tab)
    {
        ShowHonour(User);
        CountWaiting();
        if (!IsOpen) Show();
        ChangeTab(tab);
    }

    public void ChangeTab(int id) => tabs.Open(id);

    /// <summary>For keys and pad: the first claim of the page, so that nobody leaves by mistake.</summary>
    void ChooseClaim(int tab)
    {
        if (Selection.Current is null) return;
        if (tabs.pages[tab].AllBelow<Button>().FirstOrDefault(static button => button.IsMain) is { } claim) Selection.Select(claim.Object);
    }

    /// <summary>Shows what was just paid, on the page that paid it or wherever else it was claimed.</summary>
    internal static void ShowPay(List<RewardPackage> pay, Action? refresh = null)
    {
        refresh?.Invoke();
        SoundManager.Play("DiduzaClanQuestPanel.claimSFX");
        if (pay.Count > 0) RewardPanel.Create(panel => panel.SetUp(pay));
    }

    protected override void OnCreated() => tabs.Changed += ChooseClaim;

    protected override void OnEnabled()
    {
        User.onUpdated += ShowHonour;
        CallLater(CountWaiting, BetweenLooks, every: BetweenLooks);
    }

    protected override void OnDisabled()
    {
        User.onUpdated -= ShowHonour;
        CancelCall(CountWaiting);
        base.OnDisabled();
    }

    void CountWaiting()
    {
        (tabButtons[Daily].Waits, tabButtons[Challenges].Waits) = (Clan.dailyQuests?.CountPay() ?? 0, Clan.challengeQuests?.CountPay() ?? 0);
        tabButtons[Salary].Waits = Clan.IsSalaryAvailable() ? -1 : 0;
    }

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
