using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Flow;
using Game.Journey.Dungeon.Rules;
using Game.Journey.Dungeon.Run;
using Game.Shell.Kit;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Settings;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The pause menu of a run. Time slows to a stop. The run can be left and continued later, or given up.</summary>
public sealed class SettingsPanel : PausePanel<SettingsPanel>, IFrame
{
    const float SlowdownPerSecond = 2.5f;   // game speed lost per second; 1 is normal speed
    const float PlaceBesideRules = 243;   // of the sheet in challenges, in canvas units from the middle

    public Label stageText = null!, cardCount = null!;
    public RewardViewManager rewardViewManager = null!;
    public Rect sheet = null!;   // the background, which grows with the rows of rewards

    /// <summary>The rules of a challenge.</summary>
    public GameObject rulesObj = null!;
    public CellList rules = null!;
    public GameObject homeBtn = null!, giveUpBtn = null!, yourCardBtn = null!;

    Cells<DungeonChallengeDataSO, RuleLine>? ruleLines;
    float speed;   // of the game while it slows down: from 1 to 0

    static BattleDungeonController Run => BattleDungeonController.Instance!;

    /// <summary>Opens the pause menu and begins to slow down time. Ignored if it is open.</summary>
    public void SetUp()
    {
        if (Object.Shown) return;
        speed = 1;
        (giveUpBtn.Shown, yourCardBtn.Shown) = (Run.Kind.RecordsDefeats, Run.Kind.HasCards);
        cardCount.Text = Run.playerBuffs.Count.ToString();
        cardCount.Object.Parent!.Shown = Run.playerBuffs.Count > 0;
        DungeonGameUI.Instance!.SetPaused(true);
        ruleLines ??= rules.Bind<DungeonChallengeDataSO, RuleLine>(static (line, rule) => line.SetUp(rule.id, rule.Strength));
        rulesObj.Shown = Run.rules.All.Count > 0;
        sheet.At = sheet.At with { X = rulesObj.Shown ? PlaceBesideRules : 0 };
        Show();
        rewardViewManager.SetUp(Run.Earned, 0, sheet);
    }

    public override void Refresh()
    {
        stageText.Text = Run.StageText;
        ruleLines!.Items = Run.rules.All;
        rewardViewManager.Refresh();
    }

    /// <summary>Runs once per frame: slows down time until it stands still, or closes the menu if the stage has ended.</summary>
    public void Frame()
    {
        if (IsClosing) return;
        if (!Run.isProcessing || LevelLoading.Instance is { IsShown: true }) CloseAll();
        else Clock.Scale = speed = Math.Max(0, Math.Min(speed, Clock.Scale) - SlowdownPerSecond * Clock.RealFrameSeconds);   // slow motion may still run
    }

    /// <summary>
    /// Closes the menu and the panels opened from it, since the stage has ended while time was slowing down. Otherwise the next
    /// scene would stand still.
    /// </summary>
    void CloseAll()
    {
        ConfirmPanel.Instance?.Decline();
        SettingPanel.Instance?.Close();
        PlayerBuffCardCollectionPanel.Instance?.Close();
        Close();
    }

    /// <summary>Hides the menu, and shows the controls again unless the stage is over.</summary>
    public override void Deactive()
    {
        base.Deactive();
        if (BattleDungeonController.Instance is { isProcessing: true }) DungeonGameUI.Instance?.SetPaused(false);
    }

    public void ShowPlayerBuffCardCollection() => PlayerBuffCardCollectionPanel.Create(static panel => panel.SetUp(Run.playerBuffs));

    /// <summary>After a confirmation, returns to the village. The run can be continued later.</summary>
    public async void ToHome()
    {
        if (!await Confirm(Run.Kind.ExitQuestion)) return;
        Run.SaveHealth();
        Leave();
    }

    /// <summary>After a confirmation, ends the run for good and returns to the village.</summary>
    public async void GiveUp()
    {
        if (!await Confirm(Run.Kind.GiveUpQuestion)) return;
        Run.ClearSave();
        Leave();
    }

    void Leave()
    {
        Controller.GoHome();
        Close();
    }
}
