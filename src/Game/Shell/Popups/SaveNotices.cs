using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Shell.Start;

namespace Game.Shell.Popups;

/// <summary>Tells the player about problems with the save as soon as the village is open.</summary>
public sealed class SaveNotices : Component, IFrame
{
    SaveTrouble unreported;   // the latest problem that the player does not know yet

    protected override void OnCreated() => SaveStatus.TroubleChanged += Remember;
    protected override void OnDestroyed() => SaveStatus.TroubleChanged -= Remember;

    void Remember(SaveTrouble trouble) => unreported = trouble;

    public void Frame()
    {
        if (ConfirmExitPanel.Instance != null && unreported == SaveTrouble.CannotWrite) unreported = SaveTrouble.None;   // that panel reports it itself
        if (unreported != SaveTrouble.None && Scenes.ActiveName == SceneKey.MENU && LoadingScreen.Instance == null) Report();
    }

    void Report()
    {
        var message = Describe(unreported);
        unreported = SaveTrouble.None;
        MessagePanel.Create(panel => panel.SetUp(message));
    }

    /// <summary>The problem as a text for the player, with the folder of the save.</summary>
    public static string Describe(SaveTrouble trouble) =>
        string.Format(LocalizationHandler.GetText("Save/" + trouble, "Something is wrong with your save: {0}"), SaveUtility.Instance.Folder);
}
