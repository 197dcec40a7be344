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

    /// <summary>Closes the panel and calls back with true. The caller then opens the dungeons.</summary>
    public void PlayDungeon() => Answer(ref onDone, true);

    /// <summary>Closes the panel and calls back with false.</summary>
    public void ToHome() => Answer(ref onDone, false);

    /// <summary>Closes the panel and calls back with false.</summary>
    public override void OnBack() => ToHome();
}
