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

    public void PlayDungeon() => Answer(true);
    public void ToHome() => Answer(false);
    public override void OnBack() => ToHome();

    void Answer(bool toDungeons)
    {
        Close();
        var call = onDone;
        onDone = null;
        call?.Invoke(toDungeons);
    }
}
