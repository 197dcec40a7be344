using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Fight.Hunters;
using Game.Journey.Dungeon.AutoPlay;
using Game.Shell;
using Game.Shell.Kit;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

// The switch for auto-play. It can be used in a limited number of runs per day, but as often as the player likes within a run.
partial class DungeonGameUI : IFrame
{
    const float TurnsPerSecond = 0.4f;   // of the icon

    public GameObject autoSwitch = null!;
    public GameObject autoIconTrans = null!;   // the switch's icon, which turns while auto-play is on

    /// <summary>Shows how many uses are left today.</summary>
    public Label autoCountText = null!;
    public Image autoToggle = null!;   // shows whether auto-play is on

    bool isAsking;   // the question whether to spend a use is open
    bool isInputOn;   // the hunters can be controlled while this screen is shown; auto-play hides the controls all the same

    /// <summary>The hunters can be controlled now, by the player or by auto-play.</summary>
    public bool HasControls => isInputOn && Object.IsActive;

    static PlayerDungeonBehaviorController? Driver => PlayerDungeonBehaviorController.Instance;
    static bool IsAuto => Driver is { isActive: true };

    /// <summary>
    /// Runs once per frame: gives a boss's health bar its place, turns the icon, and listens to the key for auto-play.
    /// </summary>
    public void Frame()
    {
        stageSign.Shown = !bossBar.Object.Shown;
        if (IsAuto) autoIconTrans.Rotation -= 360 * TurnsPerSecond * Clock.FrameSeconds;
        if (Controls.Auto.WentDown && autoSwitch.Shown && Clock.Scale > 0) OnClickAuto();
    }

    /// <summary>
    /// Starts or stops auto-play. Ignored when the stage is lost or left, during a loading screen, and while its question is
    /// open.
    /// </summary>
    public void OnClickAuto()
    {
        if (isAsking || !Run.isProcessing || LevelLoading.Instance.IsShown) return;
        if (IsAuto) StopAuto();
        else StartAuto();
    }

    /// <summary>
    /// Starts auto-play. The first time in a run, asks first, since that costs one of today's uses; if none is left, says so.
    /// </summary>
    public void StartAuto()
    {
        if (Run.currentSave.isAuto) SetAuto(true);
        else if (AutoUses.Left <= 0) QuickMessagePopup.Say(LocalizationHandler.GetText("Dungeon/AutoEmpty"));
        else
        {
            isAsking = true;
            Clock.Scale = 0;
            AutoPlayPanel.Create(panel => panel.SetUp(isWanted =>
            {
                isAsking = false;
                Clock.Scale = 1;
                if (isWanted) TurnAutoOn();
            }));
        }
    }

    /// <summary>Spends one of today's uses and starts auto-play.</summary>
    void TurnAutoOn()
    {
        Run.AllowAuto();
        SetAuto(true);
    }

    public void StopAuto() => SetAuto(false);

    /// <summary>Switches auto-play without a question. Starting it also skips a platform stage.</summary>
    void SetAuto(bool isOn)
    {
        if (Driver is not { } driver) return;
        PlayerController.Instance!.isAuto = isOn;
        SoundManager.Play(isOn ? "DungeonGameUI.autoOnSFX" : "DungeonGameUI.autoOffSFX");
        if (isOn)
        {
            driver.StartAuto();
            Run.SkipPlatformStage();
        }
        else driver.StopAuto();
        SetActiveInput(isInputOn);
        ShowAuto();
    }

    /// <summary>Shows whether auto-play is on, and how many uses are left.</summary>
    void ShowAuto()
    {
        autoToggle.Sprite = SpriteLibrary.Get(IsAuto ? "ui/toggle-on" : "ui/toggle-off");
        autoCountText.Text = AutoUses.LeftToday;
        autoCountText.color = IsAuto || Run.currentSave.isAuto || AutoUses.Left > 0 ? Palette.Light : Palette.TooDear;
        if (!IsAuto) autoIconTrans.Rotation = 0;
    }
}
