using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Start;

namespace Game.Journey.DungeonModes.Raids;

/// <summary>
/// Completes a raid as soon as its time is up and the player can see the rewards. One instance serves all scenes.
/// </summary>
public sealed class RaidWatch : Component
{
    const float SecondsBetweenChecks = 1;

    protected override void OnCreated() => CallLater(Check, SecondsBetweenChecks, every: SecondsBetweenChecks);

    static void Check()
    {
        if (DataManager.Instance is { isInit: true, dungeonSave.IsRaidOver: true } && IsPlayerHome) BringHome();
    }

    /// <summary>The player is in the village, on a panel that may show the rewards.</summary>
    static bool IsPlayerHome =>
        Scenes.ActiveName == SceneKey.MENU && LoadingScreen.Instance is null && !LevelLoading.Instance.IsShown
        && PanelManager.Instance?.Top is IShowsRaidResult { IsOpen: true };

    /// <summary>Completes the raid and shows its rewards.</summary>
    public static void BringHome()
    {
        var rewards = DataManager.Instance.dungeonSave.CompleteRaid();
        if (rewards.Count == 0) return;
        QuickMessagePopup.Say(LocalizationHandler.GetText("Raid/RaidCompleteTitle", "Raid complete"));
        RewardPanel.Create(panel => panel.SetUp(rewards));
    }
}
