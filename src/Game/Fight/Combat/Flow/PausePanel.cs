using Engine.Time;
using Game.Core.Data.Localization;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Settings;

namespace Game.Fight.Combat.Flow;

/// <summary>The pause menu of a stage. Derived panels stop game time; it continues once the panel has closed.</summary>
public abstract class PausePanel<T> : SinglePanel<T> where T : PausePanel<T>
{
    /// <summary>The game is paused or slowing down.</summary>
    public static bool IsSeen => Instance is { Object.Shown: true };

    public void Continue() => Close();
    public void OpenSettings() => SettingPanel.Create(static panel => panel.SetUp());

    /// <summary>Asks whether to leave the stage. A double-click asks twice, so only the first yes counts.</summary>
    protected async Task<bool> Confirm(string questionKey) => await ConfirmPanel.Ask(LocalizationHandler.GetText(questionKey)) && IsOpen;

    /// <summary>Opens the menu again if the window loses its focus while the panel is closing.</summary>
    protected override void OnPaused(bool paused)
    {
        if (paused && IsClosing) Show();
    }

    /// <summary>Called when the panel has closed: game time continues.</summary>
    public override void Deactive()
    {
        base.Deactive();
        Clock.Scale = 1;
    }

    protected override void OnDestroyed() => Clock.Scale = 1;
}
