using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Props;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;

namespace Game.Journey.Objectives;

/// <summary>Finish a stage within the target's seconds. Stages that began before the task do not count.</summary>
public abstract class InTimeTask : TaskDataSO
{
    double startTime = -1;   // Clock.SceneSeconds when the stage began; -1 if it has not, or began before the task

    /// <summary>Whether a stage of the task's kind is open. If not, a clock that was started no longer counts.</summary>
    protected abstract bool IsInStage { get; }

    /// <summary>Called when a stage begins: starts its clock.</summary>
    protected void OnBegin() => startTime = Clock.SceneSeconds;

    /// <summary>Called when a stage has been won: finishes the task if that was in time.</summary>
    protected void OnEnd() => Check();

    /// <summary>Leaves out seconds in which the hunters could not act.</summary>
    protected void Exclude(double seconds) { if (startTime >= 0) startTime += seconds; }

    /// <summary>Forgets a stage that has already begun. Derived classes also subscribe to events of their stages.</summary>
    protected override void Subscribe() => startTime = -1;
    protected override void Unsubscribe() => startTime = -1;

    /// <summary>A stage has begun since the task was started, and is still open.</summary>
    bool HasBegun => startTime >= 0 && IsInStage;

    /// <summary>Seconds since the stage began.</summary>
    public override int GetProgress() => HasBegun ? (int)(Clock.SceneSeconds - startTime) : 0;

    /// <summary>Writes the target in the same form as the clock beside it.</summary>
    public override string GetTitle() => string.Format(Title, GameUtility.Duration(TimeSpan.FromSeconds(GetTargetPoint())));

    public override bool IsLimit => true;
    protected override bool IsReached => HasBegun && GetProgress() <= GetTargetPoint();
}

/// <summary>Win a campaign level in time.</summary>
[Objective(15, "ui/icon-time")]
public sealed class TaskFinishLevelInTime : InTimeTask
{
    public override TaskUse Uses => TaskUse.Campaign;
    protected override bool IsInStage => CampaignGameController.Instance != null;

    protected override void Subscribe()
    {
        base.Subscribe();
        CampaignGameController.onStageBegin += OnBegin;
        SamuraiCutSceneTimelineController.onWatched += Exclude;
        CampaignGameController.onStageEnded += OnEnd;
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        CampaignGameController.onStageBegin -= OnBegin;
        SamuraiCutSceneTimelineController.onWatched -= Exclude;
        CampaignGameController.onStageEnded -= OnEnd;
    }
}

/// <summary>Clear any stage of a dungeon in time.</summary>
[Objective(16, "ui/icon-time", Door = "Dungeons")]
public sealed class TaskFinishDungeonLevelInTime : InTimeTask
{
    public override TaskUse Uses => TaskUse.None;
    protected override bool IsInStage => BattleDungeonController.Instance != null;

    protected override void Subscribe()
    {
        base.Subscribe();
        BattleDungeonController.onStageBegin += OnBegin;
        BattleDungeonController.onStageEnded += OnEnd;
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        BattleDungeonController.onStageBegin -= OnBegin;
        BattleDungeonController.onStageEnded -= OnEnd;
    }

    void OnEnd(int stage, int dungeon) => OnEnd();
}

/// <summary>Win the level with no more than the target's number of hits taken.</summary>
[Objective(33, "ui/icon-shield")]
public sealed class CampaignTask4 : TaskDataSO
{
    /// <summary>Seconds within which hits by traps count as one, so that a flame costs no more than other mistakes.</summary>
    const double TrapHitInterval = 0.5;

    double lastTrapHit;   // Clock.SceneSeconds of the last hit by a trap, also of one that did not count

    public override TaskUse Uses => TaskUse.Campaign;

    protected override void Subscribe()
    {
        lastTrapHit = double.MinValue;
        Character.onHit += OnHit;
        Character.onTrapped += OnTrapped;
    }

    protected override void Unsubscribe()
    {
        Character.onHit -= OnHit;
        Character.onTrapped -= OnTrapped;
    }

    /// <summary>Counts a hit, but neither the burn that follows nor further hits of the same flame.</summary>
    void OnHit(Character victim, Character? attacker, bool isFirstHit)
    {
        if (isFirstHit) Count(victim);
    }

    /// <summary>Counts a hit by a trap, unless it follows the last one closely.</summary>
    void OnTrapped(Character victim)
    {
        if (victim is not PlayerController) return;
        if (Clock.SceneSeconds > lastTrapHit + TrapHitInterval) Count(victim);
        lastTrapHit = Clock.SceneSeconds;
    }

    /// <summary>Counts a hit if it hurt the hunters.</summary>
    void Count(Character victim)
    {
        if (victim.IsHunter) progress++;
    }

    public override bool IsLimit => true;
    protected override bool IsReached => GetProgress() <= GetTargetPoint();
}

/// <summary>Win campaign levels.</summary>
[Objective(26, "icons/places/0")]
public sealed class TaskFinishCampaign : TaskDataSO
{
    protected override void Subscribe() => CampaignGameController.onStageEnded += CountOne;
    protected override void Unsubscribe() => CampaignGameController.onStageEnded -= CountOne;
}

/// <summary>Earn stars. Each win counts all stars of the level, also those earned before.</summary>
[Objective(27, "ui/icon-star")]
public sealed class TaskFinishQuestCampaign : TaskDataSO
{
    protected override void Subscribe() => CampaignTaskManager.onCompaignTaskCompleted += OnCompleted;
    protected override void Unsubscribe() => CampaignTaskManager.onCompaignTaskCompleted -= OnCompleted;
    void OnCompleted(TaskDataSO star) => CountOne();
}

/// <summary>Break golden chests.</summary>
[Objective(32, "icons/chests/golden")]
public sealed class TaskGoldChest : TaskDataSO
{
    public override TaskUse Uses => TaskUse.Campaign;

    protected override void Subscribe() => GoldChest.onChestBroke += OnBroke;
    protected override void Unsubscribe() => GoldChest.onChestBroke -= OnBroke;

    void OnBroke(GoldChest chest)
    {
        if (chest.chestType == GoldChest.ChestType.GoldenChest) CountOne();
    }
}

/// <summary>Take cards in dungeons. The fountain's choice counts, too, even if it is the healing.</summary>
[Objective(24, "icons/card-frames/back", Door = "Dungeons")]
public sealed class TaskPickBuffCard : TaskDataSO
{
    protected override void Subscribe()
    {
        BuffSelectPanel.onCardSelected += CountOne;
        BonusBuffSelectPanel.onCardSelected += CountOne;
    }

    protected override void Unsubscribe()
    {
        BuffSelectPanel.onCardSelected -= CountOne;
        BonusBuffSelectPanel.onCardSelected -= CountOne;
    }
}

/// <summary>Enter dungeons, challenges or towers. Continuing a run counts, too.</summary>
[Objective(25, "icons/places/dungeon", Door = "Dungeons")]
public sealed class TaskPlayDungeon : TaskDataSO
{
    protected override void Subscribe() => BattleDungeonController.onDungeonEnter += CountOne;
    protected override void Unsubscribe() => BattleDungeonController.onDungeonEnter -= CountOne;
}

/// <summary>Clear a particular stage. The task's numbers are the stage, from 1, and the dungeon, from 0.</summary>
[Objective(31, "icons/places/dungeon", Door = "Dungeons")]
public sealed class FinishDungeonStageTask : TaskDataSO
{
    int Stage => configs[0];   // from 1
    int Dungeon => configs[1];   // from 0

    /// <summary>Only conquests ask for it, with a table of their own.</summary>
    public override TaskUse Uses => TaskUse.None;

    /// <summary>A copy for one stage: the first number is the stage, the second the dungeon. The target is always 1.</summary>
    public override TaskDataSO SetUp(int[] configs, TaskOwner type = TaskOwner.Star)
    {
        var copy = base.SetUp(configs, type);
        copy.target = 1;
        return copy;
    }

    public override string GetTitle() => string.Format(Title, Stage, Dungeon + 1);

    /// <summary>The stages won in the dungeon's current run, and the one to clear.</summary>
    public override (int Done, int Of) ShownProgress(bool isReached) =>
        (isReached ? Stage : Math.Min(DataManager.Instance.dungeonSave.GetSave(Dungeon)?.stage ?? 0, Stage), Stage);

    protected override void Subscribe() => BattleDungeonController.onStageEnded += OnEnd;
    protected override void Unsubscribe() => BattleDungeonController.onStageEnded -= OnEnd;

    void OnEnd(int stage, int dungeon)
    {
        if ((stage, dungeon) == (Stage, Dungeon)) CountOne();
    }
}
