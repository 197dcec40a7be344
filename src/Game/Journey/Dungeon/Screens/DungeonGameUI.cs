using Engine.Drawing;
using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Hud;
using Game.Fight.Enemies.Bosses;
using Game.Fight.Hunters;
using Game.Fight.Hunters.ScreenControls;
using Game.Journey.Dungeon.Run;
using Game.Shell;
using Game.Shell.Kit;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The HUD of a dungeon run. The switch for auto-play is in DungeonGameUI.Auto.cs.</summary>
public sealed partial class DungeonGameUI : SinglePanel<DungeonGameUI>
{
    const int UrgentSeconds = 10;   // seconds left from which the clock is red

    /// <summary>The controls.</summary>
    public GameObject inputObj = null!;

    public Label stageText = null!, killCountText = null!;

    /// <summary>The stage's sign, which gives way to the boss's health bar.</summary>
    public GameObject stageSign = null!;
    public BossHealthBar bossBar = null!;
    public GameObject killCountBannerObj = null!;
    public GameObject finishMark = null!;   // beside the number of defeated enemies, once all are defeated

    /// <summary>The countdown of a stage's time limit, or of a survival quest.</summary>
    public TimerWatch timer = null!;

    /// <summary>The banners at the start of a stage, by its kind: normal, warning, boss.</summary>
    public List<StageBanner> banners = [];
    public StageBanner clearBanner = null!;   // after the stage's last enemy has died
    public StageBanner loseBanner = null!;   // after a defeat
    public StageBanner declinedBanner = null!;   // after the player has declined a side quest
    public StageBanner clockBanner = null!;   // announces the time limit
    public HeldCardStrip heldCards = null!;
    public ChallengeStrip challenges = null!;   // the rules of a challenge

    /// <summary>The goal of the current side quest.</summary>
    public GameObject questStrip = null!;
    public Label questText = null!;
    public Image questIcon = null!;

    /// <summary>The player has asked for a pause during a revival. It opens afterwards.</summary>
    bool isPauseDue;

    static BattleDungeonController Run => BattleDungeonController.Instance!;

    public override PanelLayer Layer => PanelLayer.Ground;

    /// <summary>Resets the HUD for a new stage, shows it and enables the controls.</summary>
    public void SetUp()
    {
        bossBar.takesGiants = Run.IsLastStage;
        timer.Clear();
        questStrip.Hide();
        ShowProgress(false);
        challenges.SetUp();
        Show();
        SetActiveInput(true);
    }

    /// <summary>Shows the HUD without a sound.</summary>
    public override void Show() => Active();

    public override void Refresh()
    {
        stageText.Text = Run.StageText;
        if (Run.sideQuest is { } quest) questText.Text = LocalizationHandler.GetText(quest.titleKey);
        heldCards.Refresh();
        challenges.Refresh();
        ShowAuto();
    }

    protected override void OnCreated() => timer.onTimePass += ColorClock;

    protected override void OnEnabled() => Run.onStageFinished += OnStageFinished;

    protected override void OnDisabled()
    {
        BattleDungeonController.Instance?.onStageFinished -= OnStageFinished;
        base.OnDisabled();
    }

    /// <summary>The last enemy has died: shows a banner.</summary>
    void OnStageFinished() => clearBanner.SetUp();

    /// <summary>Stops the hunters and shows or hides the controls.</summary>
    public void SetActiveInput(bool isActive)
    {
        PlayerController.Instance!.Halt();
        ShowControls(isActive);
    }

    /// <summary>
    /// Shows or hides the controls for a pause. The hunters' running attacks, dashes and jumps continue after it.
    /// </summary>
    public void SetPaused(bool isPaused)
    {
        PlayerController.Instance!.ReleaseControls();
        ShowControls(!isPaused);
    }

    /// <summary>Shows or hides the controls. During auto-play they stay hidden.</summary>
    void ShowControls(bool areShown)
    {
        isInputOn = areShown;
        inputObj.Shown = areShown && !IsAuto;
        if (inputObj.Shown) OnScreenKeyHandler.Instance?.SetUp();
    }

    // Announcements

    /// <summary>Shows the banner at the start of a stage.</summary>
    /// <param name="kind">0 normal, 1 warning, 2 boss.</param>
    public void ShowBanner(int kind) => banners.ElementAtOrDefault(kind)?.SetUp(kind == 0 ? Run.StageText : null);

    /// <summary>Stops the clock and the hunters, and shows a banner with the text of a key.</summary>
    public void ShowDefeat(string key)
    {
        timer.Pause();
        SetActiveInput(false);
        loseBanner.text.Get<LocalizationTextUI>()!.textID = key;
        loseBanner.SetUp();
    }

    /// <summary>
    /// Shows the HUD again after a revival and lets the clock go on. Opens the pause menu if the player has asked for it.
    /// </summary>
    public void GoOn()
    {
        Show();
        SetActiveInput(true);
        timer.Resume();
        if (!isPauseDue) return;
        isPauseDue = false;
        ShowSettings();
        Clock.Scale = 0;   // so that the enemies cannot attack before the pause
    }

    /// <summary>Announces the stage's time limit.</summary>
    public void AnnounceTimeLimit(int seconds) =>
        clockBanner.SetUp(string.Format(LocalizationHandler.GetText("Quest/QuestTitle15"), GameUtility.Duration(TimeSpan.FromSeconds(seconds))));

    /// <summary>Shows the clock in red during the last seconds.</summary>
    void ColorClock(int secondsLeft) => timer.timeText.color = secondsLeft <= UrgentSeconds ? Palette.TooDear : Palette.Light;

    /// <summary>Shows or hides the number of defeated enemies, with the current values.</summary>
    public void ShowProgress(bool isShown)
    {
        killCountBannerObj.Shown = isShown;
        if (isShown) ShowKills(Run.totalKilledEnemy, Run.totalEnemy);
    }

    /// <summary>Shows the number of defeated enemies with an animation. The last one also has a sound.</summary>
    public void ShowKills(int killed, int total)
    {
        killCountText.SetText($"{killed}/{total}");
        var areAll = killed >= total;
        if (areAll && total > 0 && !finishMark.Shown) SoundManager.Play("DungeonGameUI.lastEnemySFX");
        finishMark.Shown = areAll;
        if (killed > 0) killCountBannerObj.Get<AnimationController>()!.Play(areAll ? "Last" : "One");
    }

    /// <summary>Shows the goal of a side quest.</summary>
    /// <param name="id">The quest's id, which is also that of its icon.</param>
    /// <param name="goal">The goal in the player's language.</param>
    public void ShowQuest(int id, string goal)
    {
        questIcon.Sprite = SpriteLibrary.Get($"icons/sidequests/{id}");
        questText.Text = goal;
        questStrip.Show();
    }

    // Pause

    /// <summary>
    /// Opens the pause menu, unless the fight is already interrupted: by a loading screen, a dialogue, the end of the stage or a
    /// question. During a revival, opens it afterwards.
    /// </summary>
    public void ShowSettings()
    {
        if (ReviveCountDownPanel.IsCounting) isPauseDue = true;
        else if (HasControls && Run.isProcessing && !isAsking && !LevelLoading.Instance.IsShown) SettingsPanel.Instance!.SetUp();
    }

    /// <summary>The back key pauses.</summary>
    public override void OnBack() => ShowSettings();

    /// <summary>Stops the hunters and hides the HUD immediately.</summary>
    public override void Close()
    {
        PlayerController.Instance?.Halt();
        Deactive();
    }

    /// <summary>Pauses when the player switches to another window.</summary>
    protected override void OnPaused(bool paused)
    {
        if (paused) ShowSettings();
    }
}
