using Engine.Interface;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.Progression.Clan;

/// <summary>Celebrates a new rank, then leads to the page with its salary.</summary>
public sealed class RankUpPanel : SinglePanel<RankUpPanel>
{
    const int MillisecondsBetweenPanels = 200;   // from closing this popup until the salary's page opens

    public Image medal = null!;
    public Label rankText = null!, benefitText = null!;

    int rank;   // the new rank
    bool isProcessing;   // the popup is closing, so further presses do nothing

    public override PanelLayer Layer => PanelLayer.Reward;

    public void SetUp(int rank)
    {
        (this.rank, isProcessing) = (rank, false);
        medal.Sprite = DiduzaRankSO.Medal(rank);
        SoundManager.Play("RankUpPanel.clip");
        Show();
    }

    public override void Refresh()
    {
        var reached = SheetDataManager.Instance.rankCollection.Get(rank);
        rankText.Text = reached.Title;
        benefitText.Text = reached.Benefit;
    }

    /// <summary>Called by the animation: plays a sound.</summary>
    public void Stamp() => SoundManager.Play("RankUpPanel.impactSFX");

    /// <summary>Called by the animation: plays a sound.</summary>
    public void Cheer() => SoundManager.Play("RankUpPanel.cheerSFX");

    /// <summary>Called by the animation: plays a sound.</summary>
    public void DropCup() => SoundManager.Play("RankUpPanel.cupSFX");

    /// <summary>Closes the popup and opens the page on which the new salary can be claimed.</summary>
    public void Claim()
    {
        if (isProcessing) return;
        isProcessing = true;
        GoToSalary().Forget();
    }

    async Task GoToSalary()
    {
        DiduzaRankPanel.Instance?.Close();
        Close();
        await Tasks.RealDelay(MillisecondsBetweenPanels);
        DiduzaClanQuestPanel.Create(static panel => panel.SetUp(DiduzaClanQuestPanel.Salary));
    }
}
