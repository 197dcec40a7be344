using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Shell.Start;

namespace Game.Shell.Popups;

/// <summary>Tells the player about problems with the save as soon as the village is open.</summary>
public sealed class SaveNotices : Component, IFrame
{
    SaveTrouble untold;

    protected override void OnCreated() => SaveStatus.TroubleChanged += Remember;
    protected override void OnDestroyed() => SaveStatus.TroubleChanged -= Remember;

    void Remember(SaveTrouble trouble) => untold = trouble;

    public void Frame()
    {
        if (ConfirmExitPanel.Instance != null && untold == SaveTrouble.CannotWrite) untold = SaveTrouble.None;   // that panel reports it itself
        if (untold != SaveTrouble.None && Scenes.ActiveName == SceneKey.MENU && LoadingScreen.Instance == null) Tell();
    }

    void Tell()
    {
        var message = Describe(untold);
        untold = SaveTrouble.None;
        MessagePanel.Create(panel => panel.SetUp(message));
    }

    public static string Describe(SaveTrouble trouble) =>
        string.Format(LocalizationHandler.GetText("Save/" + trouble, "Something is wrong with your save: {0}"), SaveUtility.Instance.Folder);
}
