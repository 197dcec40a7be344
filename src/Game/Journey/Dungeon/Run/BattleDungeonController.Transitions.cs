using System.Numerics;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters.Hud;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Journey.Dungeon.SideQuests;
using Game.Shell.Rewards;

namespace Game.Journey.Dungeon.Run;

// What follows a finished stage: a fountain, a side quest, or the next stage.
partial class BattleDungeonController
{
    static readonly Vector2 besideFountain = new(0, -3);   // where the hunters appear

    /// <summary>The rewards of the last stage, for the panels that show them.</summary>
    public List<RewardPackage> stackRewards { get; private set; } = [];

    public bool IsLastStage => stage + 1 >= Dungeon.stages.Count;

    /// <summary>A fountain follows this stage.</summary>
    bool LeadsToFountain => Kind.HasCards && stage > 0 && IsEvery(Maps.GetFountainStage(dungeonData.id));

    /// <summary>The side quest after this stage; null if there is none, or with auto-play.</summary>
    SideQuestSO? NextQuest => Player.isAuto ? null : SheetDataManager.Instance.sideQuestDict.GetValueOrDefault(StageData.sideQuestId);

    /// <summary>Ends the stage as won. Called when the hunters enter the gate, or, if there is none, when the last enemy is dead.</summary>
    public override void Finish()
    {
        if (LeaveStage()) EndStage().Forget();
    }

    /// <summary>
    /// Marks the stage as won, which makes the hunters invulnerable. Returns false if it cannot be won now, such as after a
    /// defeat.
    /// </summary>
    bool LeaveStage()
    {
        if (!Enter(RunPhase.Left)) return false;
        Player.isVulnerable = false;
        Player.GetEffectHandler().Extinguish();   // so that no burn kills them at the fountain, where they cannot be revived
        return true;
    }

    /// <summary>
    /// Grants the stage's rewards and goes on. The run's record is updated first, so that one write saves both the rewards and
    /// the progress.
    /// </summary>
    async Task EndStage()
    {
        RecordStage();
        var pay = Kind.RewardsOf(stage);
        currentSave.AddReward(pay);
        stackRewards = RewardPackage.Of(pay);
        onStageEnded?.Invoke(stage + 1, dungeonData.id);
        Kind.OnStageWon(stage);

        var isFirst = !currentSave.isFinished;
        if (IsLastStage) FinishRun();
        else if (LeadsToFountain) SaveProgress(StageStep.Fountain);
        else if (NextQuest != null) SaveProgress(StageStep.SideQuest);
        else Advance();
        LevelUpPanel.Instance?.DelayCelebrations();   // so that the popup does not cover the last hit and the way out
        Grant(stackRewards);
        await Kind.Leave(Player, Lifespan);
        LevelUpPanel.Instance?.ShowDelayed();
        var isPanelNext = IsLastStage || !Kind.HasGate;
        if (isPanelNext || LevelUpPanel.IsVisible)
        {
            DungeonGameUI.Instance!.SetActiveInput(false);
            await Tasks.Until(static () => !LevelUpPanel.IsVisible, Lifespan);   // one popup after the other
        }
        CameraController.Instance?.DeactiveDark();
        DungeonGameUI.Instance!.ShowProgress(false);
        if (IsLastStage) ShowRunWon(isFirst);
        else if (isPanelNext) ShowStageWon();
        else BehindLoadingScreen(OpenSavedStep).Forget();
    }

    /// <summary>Saves the run at the beginning of the next stage, without opening it.</summary>
    public void Advance()
    {
        currentSave.stage = stage + 1;
        currentSave.reviveCount = 0;
        ForgetOffer();
        SaveProgress(StageStep.Begin);
    }

    /// <summary>Shows the last stage's rewards, and lets the player continue or leave. The progress is already saved.</summary>
    void ShowStageWon()
    {
        DungeonWinPanel.Instance!.SetUp(StageName, stackRewards, isContinue =>
        {
            if (isContinue) BehindLoadingScreen(SetUpStage).Forget();
            else Controller.GoHome();
        }, Kind.NextGoals);
    }

    // The fountain

    /// <summary>Opens the fountain's map. After the choice at its shrine, the last stage's rewards are shown.</summary>
    async Task EnterFountain()
    {
        await ClearStage();
        Enter(RunPhase.Fountain);
        if (stackRewards.Count == 0) stackRewards = RewardPackage.Of(Kind.RewardsOf(stage));   // the run was left here
        mainMap = await builder.SetUpFountainPlace();
        if (music == null) PlayMusicOf(mainMap);
        builder.ConfineCamera(mainMap);
        gate = null;
        Place(besideFountain);
        DungeonGameUI.Instance!.SetUp();
        var shrine = mainMap.Below<BuffCheckPoint>()!;
        shrine.SetUp(() =>
        {
            LeaveStage();
            ShowStageWon();
        });
        DirectionMarker.Instance?.ShowDirection(shrine.Object);
        onPhaseBegin?.Invoke(DungeonPhase.Fountain);
    }

    /// <summary>
    /// Adds a card to those held. It takes effect when <see cref="ApplyCards"/> is called, at the latest with the next stage.
    /// </summary>
    public void AddBuff(BuffData card) => playerBuffs.Take(card);

    // Side quests

    /// <summary>Begins a side quest on the dungeon's last map, which is level.</summary>
    async Task EnterSideQuest(SideQuestSO quest)
    {
        await ClearStage();
        Enter(RunPhase.SideQuest);
        await OpenMap(Math.Max(0, dungeonData.mapCount - 1), set: null);   // no set, to leave room for the quest
        gate!.Object.Hide();
        Place(Kind.Entrance);
        DungeonGameUI.Instance!.SetUp();
        arena = mainMap!.Below<BattleArenaZone>()!;
        arena.onDone -= OnArenaCleared;
        sideQuest = quest;
        await quest.Init(this, arena, StageData.enemyLevel, () =>
        {
            if (!LeaveStage()) return;   // the run has been left meanwhile
            Advance();
            BehindLoadingScreen(SetUpStage).Forget();
        });
    }
}
