using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Village.Progression.Clan;

/// <summary>The clan's screen, which leads to rank and quests. The leaderboard is not available yet.</summary>
public sealed class DiduzaClanPanel : SinglePanel<DiduzaClanPanel>
{
    const float SecondsBetweenUpdates = 0.5f;

    /// <summary>The medal of the player's rank.</summary>
    public Image medal = null!;

    /// <summary>The number of rewards that can be claimed.</summary>
    public Label waitingText = null!;

    /// <summary>The red sign with that number. Hidden at 0.</summary>
    public GameObject waiting = null!;

    public void SetUp() => Show();

    /// <summary>Updates the screen regularly, since challenges begin and expire by themselves.</summary>
    protected override void OnEnabled() => CallLater(Refresh, SecondsBetweenUpdates, every: SecondsBetweenUpdates);

    public override void Refresh()
    {
        var count = DataManager.Instance.diduzaClanSaveData.CountClaimable();
        waiting.Shown = count > 0;
        waitingText.Text = count.ToString();
        medal.Sprite = DiduzaRankSO.Medal(DataManager.Instance.userSaveData.GetRank());
    }

    public void EnterDiduzaRankPanel() => DiduzaRankPanel.Create(static panel => panel.SetUp());
    public void EnterDiduzaQuestPanel() => DiduzaClanQuestPanel.Create(static panel => panel.SetUp());

    /// <summary>Only says that the leaderboard is not available yet.</summary>
    public void EnterLeaderBoardPanel()
    {
        SoundManager.Play("DiduzaClanPanel.lockSFX");
        LockMessagePopUp.Say(LocalizationHandler.GetText("DiduzaClan/Lock"));
    }

    protected override void OnDisabled()
    {
        CancelCall(Refresh);
        base.OnDisabled();
    }
}
