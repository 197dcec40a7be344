using Engine.Drawing;
using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Hud;
using Game.Fight.Combat.Hunters;
using Game.Fight.Combat.ScreenControls;
using Game.Fight.Enemies.Bosses;
using Game.Journey.Dungeon.Run;
using Game.Journey.DungeonModes.Challenges;
using Game.Shell;
using Game.Shell.Kit;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>What the player sees and touches while a stage of a run is played. The switch of auto-play lies in the file beside.</summary>
public sealed partial class DungeonGameUI : SinglePanel<DungeonGameUI>
{
    const int Hurry = 10;   // seconds

    /// <summary>The controls.</summary>
    public GameObject inputObj = null!;

    public Label stageText = null!, killCountText = null!;

    /// <summary>Both have the same place.</summary>
    public GameObject stageSign = null!;
    public BossHealthBar bossBar = null!;
    public GameObject killCountBannerObj = null!, finishMark = null!;

    /// <summary>For a stage's limit, or for what has to be survived.</summary>
    public TimerWatch timer = null!;

    /// <summary>Ribbons that unfold and go by themselves. The first three follow a stage's own mark: plain, warning, boss.</summary>
    public List<StageBanner> banners = [];
    public StageBanner clearBanner = null!, loseBanner = null!, declinedBanner = null!, clockBanner = null!;
    public HeldCardStrip heldCards = null!;
    public ChallengeStrip challenges = null!;

    /// <summary>What somebody has asked for, as long as it is to be done.</summary>
    public GameObject questStrip = null!;
    public Label questText = null!;
    public Image questIcon = null!;

    /// <summary>Somebody has asked for a pause while the hunters get up.</summary>
    bool isPauseDue;

    static BattleDungeonController Run => BattleDungeonController.Instance!;

    public override PanelLayer Layer => PanelLayer.Ground;

    /// <summary>A new stage.</summary>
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

    public override void Show() => Active();

    public override void Refresh()
    {
        stageText.Text = Run.StageText;
        if (Run.sideQuest is { } errand) questText.Text = LocalizationHandler.GetText(errand.titleKey);
        heldCards.Refresh();
        ShowAuto();
    }

    protected override void OnCreated() => timer.onTimePass += ShowHurry;

    protected override void OnEnabled() => Run.onStageFinished += OnStageFinished;

    protected override void OnDisabled()
    {
        BattleDungeonController.Instance?.onStageFinished -= OnStageFinished;
        base.OnDisabled();
    }

    void OnStageFinished() => clearBanner.SetUp();

    /// <summary>Stops the hunters and takes the controls away, or gives them back.</summary>
    public void SetActiveInput(bool isActive)
    {
        PlayerController.Instance!.Halt();
        ShowControls(isActive);
    }

    /// <summary>The same for a pause, which ends nothing that the hunters have begun.</summary>
    public void SetPaused(bool isPaused)
    {
        PlayerController.Instance!.ReleaseControls();
        ShowControls(!isPaused);
    }

    void ShowControls(bool areShown)
    {
        hasControls = areShown;
        inputObj.Shown = areShown && !IsAuto;
        if (inputObj.Shown) OnScreenKeyHandler.Instance?.SetUp();
    }

    // What it tells

    public void ShowBanner(int kind) => banners.ElementAtOrDefault(kind)?.SetUp(kind == 0 ? Run.StageText : null);

    public void ShowDefeat(string key)
    {
        timer.Hold();
        SetActiveInput(false);
        loseBanner.text.Get<LocalizationTextUI>()!.textID = key;
        loseBanner.SetUp();
    }

    /// <summary>The hunters stand again.</summary>
    public void GoOn()
    {
        Show();
        SetActiveInput(true);
        timer.GoOn();
        if (!isPauseDue) return;
        isPauseDue = false;
        ShowSettings();
        Clock.Scale = 0;   // not one blow falls before it
    }

    /// <summary>Nobody loses to a clock that he has not seen.</summary>
    public void AnnounceClock(int seconds) =>
        clockBanner.SetUp(string.Format(LocalizationHandler.GetText("Quest/QuestTitle15"), GameUtility.Duration(TimeSpan.FromSeconds(seconds))));

    void ShowHurry(int secondsLeft) => timer.timeText.color = secondsLeft <= Hurry ? Palette.TooDear : Palette.Light;

    /// <summary>The counter of the beaten.</summary>
    public void ShowProgress(bool isShown)
    {
        killCountBannerObj.Shown = isShown;
        if (isShown) ShowKills(Run.totalKilledEnemy, Run.totalEnemy);
    }

    public void ShowKills(int killed, int total)
    {
        killCountText.SetText($"{killed}/{total}");
        var areAll = killed >= total;
        if (areAll && total > 0 && !finishMark.Shown) SoundManager.Play("DungeonGameUI.lastEnemySFX");
        finishMark.Shown = areAll;
        if (killed > 0) killCountBannerObj.Get<AnimationController>()!.Play(areAll ? "Last" : "One");
    }

    public void ShowQuest(int id, string goal)
    {
        questIcon.Sprite = SpriteLibrary.Get($"icons/sidequests/{id}");
        questText.Text = goal;
        questStrip.Show();
    }

    // Pause

    /// <summary>
    /// Not behind the curtain, not while somebody speaks or a stage's end is being shown, and not over a question that stops
    /// the fight itself. Hunters who get up stand first.
    /// </summary>
    public void ShowSettings()
    {
        if (ReviveCountDownPanel.IsCounting) isPauseDue = true;
        else if (HasControls && Run.isProcessing && !isAsking && !LevelLoading.Instance.IsShown) SettingsPanel.Instance!.SetUp();
    }

    public override void OnBack() => ShowSettings();

    public override void Close()
    {
        PlayerController.Instance?.Halt();
        Deactive();
    }

    /// <summary>Whoever turns away finds everything as it was: enemies wait on the boards and beside the road, too.</summary>
    protected override void OnPaused(bool paused)
    {
        if (paused) ShowSettings();
    }
}
