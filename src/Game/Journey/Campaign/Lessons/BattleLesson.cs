using System.Numerics;
using Engine;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Services;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Hud;
using Game.Fight.Hunters.ScreenControls;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Props;
using Game.Journey.Campaign.Screens;
using Game.Journey.Campaign.Stage;
using Game.Shell;
using Game.Shell.Popups;
using static Game.Shell.ControlAction;

namespace Game.Journey.Campaign.Lessons;

/// <summary>
/// The lesson of the first battle: it teaches one control after the other, then ends with a small fight. Each step locks
/// the controls that come later, shows a sign, and waits for the player.
/// </summary>
public sealed class BattleLesson : Component
{
    /// <summary>The boards of <see cref="TutBoard"/>, in its order.</summary>
    enum Sign { Move, Attack, Switch, Shoot, Jump, Dash, DoubleJump }

    const float FloorY = -3.5f;   // height of the ground in the lesson's map, in units
    const float StepY = -2.5f;   // height of the step, for which the hunters must jump
    const float ShelfY = 2.45f;   // height of the shelf, for which they must jump twice

    readonly TutorialData data;
    TutBoard? board;   // the sign of the current step
    ArenaBoundary? wall;   // keeps the hunters from going on before the step is done
    ControlAction targetAction;   // the control at which the hand points

    /// <summary>Null unless the lesson is being played.</summary>
    public static BattleLesson? Instance { get; private set; }

    public BattleLesson(TutorialData data) => this.data = data;

    protected override void OnStart()
    {
        Instance = this;
        Teach().Forget();
    }

    protected override void OnDestroyed()
    {
        OnScreenKeyHandler.onAction -= OnAction;
        PlayerController.onSwap -= OnSwap;
    }

    /// <summary>Runs all steps one after the other.</summary>
    async Task Teach()
    {
        Func<Task>[] steps = [ShowMoveTut, ShowMeleeAttackTut, ShowRangeAttackTut, ShowDashTut, ShowJumpTut, ShowDoubleJumpTut, Fight, FinishTutorial];
        foreach (var step in steps) await RunStep(step);
    }

    /// <summary>Runs a step. After an error the lesson continues with the next one.</summary>
    async Task RunStep(Func<Task> step)
    {
        try { await step(); }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Error(error, step.Method.Name);
            board?.Hide();
            wall?.Hide();
            CampaignGameUI.Instance!.SetActiveIpnut(true);
        }
    }

    // The steps

    /// <summary>Teaches to walk. Ends when the hunters reach a mark.</summary>
    async Task ShowMoveTut()
    {
        await ShowDialog(data.moveTutDialog, locked: [Attack, Switch, Jump, Dash, Skill1, Skill2, Skill3]);
        ShowBoard(Sign.Move, new Vector2(5, FloorY));
        await WaitForHunters(new Vector2(12, FloorY), isFar: false);
        ReportStep(2);
        board?.Hide();
    }

    /// <summary>Teaches to attack. Ends when a dummy is broken.</summary>
    async Task ShowMeleeAttackTut()
    {
        await ShowDialog(data.attackTutDialog, locked: [Jump, Dash, Switch, Skill1, Skill2, Skill3]);
        ShowBoard(Sign.Attack, new Vector2(11.72f, FloorY));
        PointAt(Attack);
        wall = PlaceWall(22);
        await BreakDummy(new Vector2(19, FloorY), hits: 6);   // at once, since the player may already run on
        ReportStep(3);
        wall.Hide();
        await Wait(1000);
        board?.Hide();
    }

    /// <summary>Teaches to swap the hunters, then to shoot. Ends when a dummy is broken.</summary>
    async Task ShowRangeAttackTut()
    {
        await ShowDialog(data.rangeAttackTutDialog, locked: [Jump, Dash, Skill1, Skill2, Skill3]);
        ShowBoard(Sign.Switch, new Vector2(29, FloorY));
        wall = PlaceWall(34.03f);
        PlayerController.onSwap += OnSwap;
        OnSwap(PlayerController.Instance!.currentCharacter);   // the player may have swapped already
        await Tasks.Until(static () => IsRovoActive, Lifespan);
        ReportStep(4);

        ShowBoard(Sign.Shoot, new Vector2(29, FloorY));
        var mark = new Vector2(30.77f, FloorY);
        if (PlayerController.Instance!.Position.X < mark.X) await WaitForHunters(mark);   // players who swap at the wall need not go back
        ReportStep(5);
        if (IsRovoActive) PointAt(Attack);   // the target is in view now
        await BreakDummy(new Vector2(40.5f, FloorY), hits: 4);
        PlayerController.onSwap -= OnSwap;
        ReportStep(6);
        await Wait(1000);
        board?.Hide();
        wall.Hide();
    }

    /// <summary>Teaches to dash. Ends when the hunters are behind a fire, through which only a dash leads.</summary>
    async Task ShowDashTut()
    {
        Lock(Jump, Skill1, Skill2, Skill3);
        var fire = Place("LessonFire", new Vector2(38.5f, FloorY));
        await Practise(Dash, Sign.Dash, new Vector2(30, FloorY), goal: new Vector2(40.5f, FloorY));
        EffectManager.Instance?.Get(EffectName.Appear).Active(fire.Position);
        fire.Hide();
        ReportStep(7);
    }

    /// <summary>Teaches to jump. Ends when the hunters stand on the step.</summary>
    async Task ShowJumpTut()
    {
        Lock(Skill1, Skill2, Skill3);
        await Practise(Jump, Sign.Jump, new Vector2(46.7f, FloorY), goal: new Vector2(58.2f, StepY));
        ReportStep(8);
    }

    /// <summary>Teaches to jump twice. Ends when the hunters stand on the shelf.</summary>
    async Task ShowDoubleJumpTut()
    {
        await Practise(Jump, Sign.DoubleJump, new Vector2(62, StepY), goal: new Vector2(69.91f, ShelfY));
        ReportStep(9);
    }

    /// <summary>
    /// Waits until the enemies of the level's arena are dead. The first death unlocks the first skill, and highlights its button and
    /// that of the dash.
    /// </summary>
    async Task Fight()
    {
        var level = CampaignGameController.Instance!;
        DirectionMarker.Instance?.ShowDirection(new Vector2(80, FloorY));
        await Tasks.Until(() => level.totalKilledEnemy > 0, Lifespan);
        Lock(Skill2, Skill3);
        OnScreenKeyHandler.Instance?.HighLight(Skill1);
        OnScreenKeyHandler.Instance?.HighLight(Dash);
        await Tasks.Until(() => level.totalKilledEnemy >= level.totalEnemy, Lifespan);
    }

    /// <summary>Celebrates the player's first rank and shows the way to the gate, where the lesson ends.</summary>
    async Task FinishTutorial()
    {
        ReportStep(10);
        await Wait(300);
        await ShowDialog(data.finishTutDialog, locked: [Skill2, Skill3]);
        RankCongratPanel.Create(static panel => panel.SetUp(LocalizationHandler.GetText("DiduzaClan/Rank0")));
        if (GameController.Current!.gate is { } gate) DirectionMarker.Instance?.ShowDirection(gate.Object);
    }

    // What the player does

    /// <summary>Hides the pointer hand when the player uses the control to which it points.</summary>
    void OnAction(ControlAction action)
    {
        if (action != targetAction) return;
        OnScreenKeyHandler.onAction -= OnAction;
        HandTut.Instance?.Deactive();
    }

    /// <summary>Points at the control for a swap whenever Zeduz is active: only Rovo's arrows reach the target.</summary>
    void OnSwap(int hunter)
    {
        if (hunter == PlayerController.Zeduz) PointAt(Switch);
        else HandTut.Instance?.Deactive();
    }

    static bool IsRovoActive => PlayerController.Instance!.currentCharacter == PlayerController.Rovo;

    // Parts of the steps

    /// <summary>Shows a dialog while the hunters stand still, then unlocks all controls but some.</summary>
    async Task ShowDialog(IReadOnlyList<string> lines, ControlAction[] locked)
    {
        var ui = CampaignGameUI.Instance!;
        ui.SetActiveIpnut(false);
        var isOver = false;
        var box = await DialogBox.CreateAsync();
        await Tasks.Until(static () => !CampaignPausePanel.IsSeen, Lifespan);   // its lines would not appear during a pause
        box.SetUp(lines, () => isOver = true);
        await Tasks.Until(() => isOver, Lifespan);
        await Tasks.Frames(20, Lifespan);
        ui.SetActiveIpnut(true);
        Lock(locked);
        await Wait(200);
    }

    /// <summary>Locks these controls and unlocks all others.</summary>
    static void Lock(params ControlAction[] actions)
    {
        OnScreenKeyHandler.Instance!.lockedByLesson = actions;
        OnScreenKeyHandler.Instance.SetLockControl(actions);
    }

    /// <summary>Points at a control until the player uses it.</summary>
    void PointAt(ControlAction action)
    {
        targetAction = action;
        if (OnScreenKeyHandler.Instance!.HighLight(action) is { } button) HandTut.Instance?.SetUp(button);
        OnScreenKeyHandler.onAction -= OnAction;
        OnScreenKeyHandler.onAction += OnAction;
    }

    /// <summary>Points at a control and shows its board, until the hunters reach a goal for which they need it.</summary>
    /// <param name="place">Where the board stands.</param>
    async Task Practise(ControlAction action, Sign sign, Vector2 place, Vector2 goal)
    {
        PointAt(action);
        ShowBoard(sign, place);
        await WaitForHunters(goal);
        HandTut.Instance?.Deactive();
        board?.Hide();
    }

    /// <summary>Shows a board in place of the previous one.</summary>
    void ShowBoard(Sign sign, Vector2 place)
    {
        board?.Hide();
        board = Assets.CopyHidden(Assets.Template("TutBoard")).Get<TutBoard>()!;
        board.SetUp((int)sign, place);
    }

    /// <summary>Waits until the hunters reach a place. If it is far, an arrow shows the way.</summary>
    async Task WaitForHunters(Vector2 place, bool isFar = true)
    {
        var isThere = false;
        var mark = Place("LessonMark", place);
        mark.Get<PointTrigger>()!.Register(() => isThere = true);
        if (isFar) DirectionMarker.Instance?.ShowDirection(mark);
        await Tasks.Until(() => isThere, Lifespan);
    }

    /// <summary>Places a dummy, and waits until the hunters have broken it.</summary>
    async Task BreakDummy(Vector2 place, int hits)
    {
        var isBroken = false;
        var dummy = Place("LessonDummy", place);
        dummy.Get<PracticeDummy>()!.SetUp(() => isBroken = true).SetHitCount(hits);
        DirectionMarker.Instance?.ShowDirection(dummy);
        await Tasks.Until(() => isBroken, Lifespan);
    }

    TaskWait Wait(int milliseconds) => Tasks.Delay(milliseconds, Lifespan);

    /// <summary>Shows a wall at an X position and returns it.</summary>
    static ArenaBoundary PlaceWall(float x)
    {
        var wall = Place("LessonWall", new Vector2(x, FloorY)).Get<ArenaBoundary>()!;
        wall.Show();
        return wall;
    }

    /// <summary>Shows a copy of a template at a position and returns it.</summary>
    static GameObject Place(string template, Vector2 place)
    {
        var made = Assets.CopyHidden(Assets.Template(template));
        made.Position = place;
        made.Show();
        return made;
    }

    /// <summary>Reports to analytics how far the player has come: from 2, since step 1 is the start.</summary>
    static void ReportStep(int step) => AnalyticsController.LogEvent($"Tut_1_Step_{step:00}");
}
