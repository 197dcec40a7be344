using Game.Shell.Panels;

namespace Game.Journey.Campaign.Screens;

/// <summary>Shown after the last level.</summary>
public sealed class FinishCampaignPanel : SinglePanel<FinishCampaignPanel>
{
    Action<bool>? onDone;

    /// <param name="onDone">Called with true if the player wants to go to the dungeons.</param>
    public void SetUp(Action<bool>? onDone)
    {
        this.onDone = onDone;
        Show();
    }

    public void PlayDungeon() => Answer(ref onDone, true);
    public void ToHome() => Answer(ref onDone, false);
    public override void OnBack() => ToHome();
}
