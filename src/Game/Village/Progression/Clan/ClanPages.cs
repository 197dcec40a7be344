using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Village.Progression.Clan;

/// <summary>A page of the <see cref="DiduzaClanQuestPanel"/>. Updates whenever the quests change.</summary>
public abstract class ClanPage : Component
{
    protected static DiduzaClanSaveData Clan => DataManager.Instance.diduzaClanSaveData;

    /// <summary>Shows the time until new quests and the next salary.</summary>
    public Countdown renewText = null!;

    protected override void OnEnabled()
    {
        Clan.onDailyQuestReset += OnDailyQuestReset;
        Clan.onChallengeQuestUpdated += Refresh;
        Refresh();
    }

    protected override void OnDisabled()
    {
        Clan.onDailyQuestReset -= OnDailyQuestReset;
        Clan.onChallengeQuestUpdated -= Refresh;
    }

    /// <summary>Tells the player that there are new daily quests, and updates the page.</summary>
    protected virtual void OnDailyQuestReset()
    {
        QuickMessagePopup.Say(LocalizationHandler.GetText("DiduzaClan/DailyQuestReset"));
        Refresh();
    }

    /// <summary>Updates the page now, and again at the next daily reset.</summary>
    public virtual void Refresh() => renewText.Until(GameDay.NextStart(TimeManager.GetCurrentTime()), Refresh);
}

/// <summary>The daily quests.</summary>
public sealed class DailyQuestPage : ClanPage
{
    public CellList list = null!;

    Cells<DiduzaQuest, GoalView>? rows;

    public override void Refresh()
    {
        base.Refresh();
        if (rows == null)
        {
            rows = list.Bind<DiduzaQuest, GoalView>(FillRow);
            rows.Order = static (a, b) => b.GetWeight().CompareTo(a.GetWeight());
        }
        rows.Items = Clan.dailyQuests?.quests ?? [];
    }

    /// <summary>Also lets the new quests slide in one after the other.</summary>
    protected override void OnDailyQuestReset()
    {
        base.OnDailyQuestReset();
        for (var i = 0; i < rows!.Shown.Count; i++) AppearAnimation.SlideIn(rows.CellOf(rows.Shown[i])!.Object, i);
        SoundManager.Play("DiduzaClanQuestPanel.dealSFX");
    }

    /// <summary>Shows a quest in a row of the list.</summary>
    void FillRow(GoalView row, DiduzaQuest quest)
    {
        var (task, (done, target)) = (quest.GetQuest(), quest.Progress);
        row.SetUp(SpriteLibrary.Get(task.Icon), task.GetTitle(), done, target, quest.GetReward(), quest.isClaimed,
            () => DiduzaClanQuestPanel.ShowPay(quest.Claim(), Refresh), task.OpenDoor);
    }
}

/// <summary>Up to three challenges, shown as posters. A free place shows when the next one comes.</summary>
public sealed class ChallengePage : ClanPage
{
    public List<ChallengePoster> posters = [];

    public override void Refresh()
    {
        base.Refresh();
        var quests = (Clan.challengeQuests?.quests ?? []).OrderByDescending(static quest => quest.GetWeight()).ToList();
        for (var i = 0; i < posters.Count; i++)
            if (i < quests.Count) posters[i].SetUp(quests[i], Refresh);
            else posters[i].Clear(isNext: i == quests.Count && Clan.HasChallengesLeft);
    }
}

/// <summary>The daily salary of the player's rank, and below it those of higher ranks.</summary>
public sealed class DiduzaclanSalaryPanel : ClanPage
{
    public DiduzaSalaryRow own = null!;   // the salary of the player's rank
    public CellList higher = null!;   // the salaries of higher ranks

    /// <summary>The time until the next salary. Hidden while one can be claimed.</summary>
    public GameObject renewObj = null!;

    Cells<DiduzaRankSO, DiduzaSalaryRow>? rows;

    protected override void OnEnabled()
    {
        Clan.onSalaryAvailable += Refresh;
        base.OnEnabled();
    }

    protected override void OnDisabled()
    {
        Clan.onSalaryAvailable -= Refresh;
        base.OnDisabled();
    }

    public override void Refresh()
    {
        base.Refresh();
        var ranks = SheetDataManager.Instance.rankCollection.list;
        var rank = DataManager.Instance.userSaveData.GetRank();
        var isWaiting = Clan.IsSalaryAvailable();
        renewObj.Shown = !isWaiting;
        own.SetUp(ranks[rank], isWaiting ? Claim : null);
        rows ??= higher.Bind<DiduzaRankSO, DiduzaSalaryRow>(static (row, rank) => row.SetUp(rank, null));
        rows.Items = ranks.Skip(rank + 1);
    }

    /// <summary>Grants the salary and shows it.</summary>
    void Claim() => DiduzaClanQuestPanel.ShowPay(Clan.ClaimSalary(), Refresh);
}

/// <summary>The daily salary of one rank.</summary>
public sealed class DiduzaSalaryRow : Component
{
    public Image medal = null!;
    public Label rankTitleText = null!;
    public RewardStripView rewards = null!;

    public GameObject? claimBtn;   // only for the player's own rank, otherwise null
    public GameObject? finishedMark;   // only for the player's own rank, otherwise null

    Action? onClaim;

    /// <param name="claim">Called by a click on the claim button. Null if there is nothing to claim now.</param>
    public void SetUp(DiduzaRankSO rank, Action? claim)
    {
        onClaim = claim;
        medal.Sprite = DiduzaRankSO.Medal(rank.rank);
        rankTitleText.Text = rank.Title;
        rewards.SetUp(DiduzaClanSaveData.SalaryOf(rank.rank));
        claimBtn?.Shown = claim != null;
        finishedMark?.Shown = claim == null;
    }

    public void Claim() => onClaim?.Invoke();
}
