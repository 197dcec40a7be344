using System.Numerics;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Journey.Dungeon.SideQuests;
using Game.Journey.DungeonModes;
using Game.Shell.Rewards;

namespace Game.Journey.Dungeon.Run;

// Where a finished stage leads: to a fountain, to somebody who needs help, or straight on.
partial class BattleDungeonController
{
    static readonly Vector2 besideFountain = new(0, -3);

    /// <summary>What the last stage has paid, for the panels that show it.</summary>
    public List<RewardPackage> stackRewards { get; private set; } = [];

    public bool IsLastStage => stage + 1 >= Dungeon.stages.Count;

    bool LeadsToFountain => !dungeonData.isTower && stage > 0 && Maps.GetFountainStage(dungeonData.id) is > 0 and var every && (stage + 1) % every == 0;

    /// <summary>Whoever waits behind this stage; nobody for hunters that play by themselves.</summary>
    SideQuestSO? NextQuest => Player.isAuto ? null : SheetDataManager.Instance.sideQuestDict.GetValueOrDefault(StageData.sideQuestId);

    /// <summary>The hunters have left through the gate, or a tower's floor is empty.</summary>
    public override void Finish()
    {
        if (LeaveStage()) PayStage().Forget();
    }

    /// <summary>The stage is won, once, whatever still burns.</summary>
    bool LeaveStage()
    {
        if (!Enter(RunPhase.Left)) return false;
        Player.isVulnerable = false;
        return true;
    }

    /// <summary>The record moves on first, so that one write holds both the pay and the place after it. Whatever is seen comes later.</summary>
    async Task PayStage()
    {
        NoteStage();
        var pay = StagePay;
        currentSave.AddReward(pay);
        stackRewards = RewardPackage.Of(pay);
        onStageEnded?.Invoke(stage + 1, dungeonData.id);
        if (IsPlain && dungeonData.id < 2) AnalyticsController.LogEvent($"Dungeon_E{dungeonData.id + 1:00}_{stage + 1:00}");

        var isFirst = !currentSave.isFinished;
        if (IsLastStage) FinishRun();
        else if (LeadsToFountain) SaveProgress(StageStep.Fountain);
        else if (NextQuest != null) SaveProgress(StageStep.SideQuest);
        else Advance();
        if (dungeonData.isTower) LevelUpPanel.Instance?.Hold();   // nothing shall cover the last blow and the way out
        Grant(stackRewards);

        if (dungeonData.isTower)
        {
            await LeaveFloor();
            LevelUpPanel.Instance?.LetGo();
        }
        if (dungeonData.isTower || IsLastStage || LevelUpPanel.IsSeen)
        {
            DungeonGameUI.Instance!.SetActiveInput(false);
            await Tasks.Until(static () => !LevelUpPanel.IsSeen, Lifespan);   // one celebration after the other
        }
        CameraController.Instance?.DeactiveDark();
        DungeonGameUI.Instance!.ShowProgress(false);
        if (IsLastStage) ShowRunWon(isFirst);
        else if (dungeonData.isTower) ShowStageWon();
        else BehindCurtain(GoOn).Forget();
    }

    /// <summary>The run now stands at the beginning of the next stage.</summary>
    public void Advance()
    {
        currentSave.stage = stage + 1;
        currentSave.reviveCount = 0;
        EndOffer();
        SaveProgress(StageStep.Begin);
    }

    /// <summary>A breath between two stages, with what the last one has paid. Both answers have been saved already.</summary>
    void ShowStageWon()
    {
        DungeonWinPanel.Instance!.SetUp(StageName, stackRewards, isContinue =>
        {
            if (isContinue) BehindCurtain(SetUpStage).Forget();
            else Controller.GoHome();
        });
    }

    // The fountain

    async Task EnterFountain()
    {
        await ClearStage();
        Enter(RunPhase.Fountain);
        if (stackRewards.Count == 0) stackRewards = RewardPackage.Of(StagePay);   // the run was left here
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

    /// <summary>A card joins the hand. It works when all are applied anew, at the latest with the next stage.</summary>
    public void AddBuff(BuffData card) => playerBuffs.Take(card);

    // Side quests

    /// <summary>They take place on the dungeon's level road.</summary>
    async Task EnterSideQuest(SideQuestSO quest)
    {
        await ClearStage();
        Enter(RunPhase.SideQuest);
        await OpenMap(Math.Max(0, dungeonData.mapCount - 1), set: null);   // somebody lives here
        gate!.Object.Hide();
        Place(entrance);
        DungeonGameUI.Instance!.SetUp();
        arena = mainMap!.Below<BattleArenaZone>()!;
        arena.onDone -= OnArenaCleared;
        sideQuest = quest;
        await quest.Init(this, arena, StageData.enemyLevel, () =>
        {
            if (!LeaveStage()) return;   // the run has been left meanwhile
            Advance();
            BehindCurtain(SetUpStage).Forget();
        });
    }

    /// <summary>A failure beside the road costs health, but it breaks no rule of the run.</summary>
    public void Fine(int percent)
    {
        var least = Math.Min(Player.currentHp, rules.LeastHealth(Player.GetMaxHealth()));
        Player.DecreaseHP(percent);
        Player.currentHp = Math.Max(Player.currentHp, least);
        Player.UpdateStateUI();
    }
}
