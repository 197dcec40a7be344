using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.DungeonModes;
using Game.Shell.Popups;
using Game.Shell.Widgets;

namespace Game.Journey.Campaign.Screens;

/// <summary>A place on the overworld map.</summary>
public sealed class OverworldPlaceIcon : Component
{
    /// <summary>The unlock level of places that are not available yet.</summary>
    public const int NotAvailable = 999999;

    public GameObject lockBtn = null!;
    public Label unlockLevelText = null!;

    /// <summary>A lantern, shown for an unfinished run. A click on it continues the run.</summary>
    public GameObject waitObj = null!;
    public Label waitText = null!;   // dungeon and stage of the unfinished run

    Action? onClick;
    WaitingRun? run;
    int unlockLevel;
    bool isLock;

    /// <summary>Shows the place as open or locked.</summary>
    /// <param name="run">An unfinished run to continue, if there is one.</param>
    public void SetUp(int unlockLevel, Action onClick, WaitingRun? run = null)
    {
        (this.unlockLevel, this.onClick, this.run) = (unlockLevel, onClick, run);
        isLock = DataManager.Instance.userSaveData.level < unlockLevel;
        foreach (var look in AllBelow<StateHandler>(includeHidden: true)) look.SetState(isLock ? StatusState.Lock : StatusState.Unlock);
        lockBtn.Shown = isLock;
        waitObj.Shown = !isLock && run != null;
        waitText.Text = run?.Text ?? "";
        unlockLevelText.Text = unlockLevel == NotAvailable ? LocalizationHandler.GetText("Adventure/ComingSoon") : Condition;
    }

    /// <summary>The text that says at which level the place unlocks.</summary>
    string Condition => string.Format(LocalizationHandler.GetText("Overworld/UnlockAt"), unlockLevel);

    /// <summary>Opens the place, or says at which level it unlocks.</summary>
    public void OnSelect()
    {
        if (isLock && unlockLevel != NotAvailable) QuickMessagePopup.Say(Condition);
        else onClick?.Invoke();
    }

    /// <summary>Continues the unfinished run.</summary>
    public void OnClickRun() => run?.GoOn();
}
