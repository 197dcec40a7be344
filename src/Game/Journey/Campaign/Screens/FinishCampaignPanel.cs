using Game.Shell.Panels;

namespace Game.Journey.Campaign.Screens;

/// <summary>There is no further level.</summary>
public sealed class FinishCampaignPanel : SinglePanel<FinishCampaignPanel>
{
    Action<bool>? onDone;

    /// <param name="onDone">Told whether the player would rather go to the dungeons.</param>
    public void SetUp(Action<bool>? onDone)
    {
        this.onDone = onDone;
        Show();
    }

    public void PlayDungeon() => Answer(ref onDone, true);
    public void ToHome() => Answer(ref onDone, false);
    public override void OnBack() => ToHome();
}
