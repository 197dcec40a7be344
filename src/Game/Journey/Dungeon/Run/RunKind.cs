using System.Numerics;
using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Hunters;
using Game.Journey.Dungeon.Rules;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Features;

namespace Game.Journey.Dungeon.Run;

/// <summary>
/// What sets a kind of run apart from the others, such as a challenge or a climb in a tower. Whatever a kind does not override
/// is as in a normal dungeon.
/// </summary>
public abstract class RunKind(DungeonModeDataSO dungeon)
{
    protected DungeonModeDataSO Dungeon => dungeon;

    /// <summary>The dungeon's stages and their rewards.</summary>
    protected DungeonGroupData Stages => Maps.dungeonStageData[dungeon.id];
    protected static DungeonMapData Maps => SheetDataManager.Instance.dungeonMapData;
    protected static DataManager Profile => DataManager.Instance;

    // The record in the save

    /// <summary>The run's record in the save.</summary>
    public abstract DungeonSaveData Record { get; set; }

    /// <summary>
    /// A run that is left continues with the same wounds, and a defeat can end it for good. If false, only won stages count, and
    /// each entry is a new run that begins after them.
    /// </summary>
    public virtual bool RecordsDefeats => true;

    // What the player reads

    /// <summary>The name announced when the hunters enter; null for none.</summary>
    public virtual string? AnnouncedName => null;

    /// <summary>Added to the numbers of all stages.</summary>
    public virtual int StagesBefore => 0;

    /// <summary>The picture beside the stage's number; null for none.</summary>
    public virtual string? Sign => null;

    /// <summary>The banner at the start of a stage: 0 normal, 1 warning, 2 boss.</summary>
    public virtual int BannerOf(DungeonStageData stage) => stage.warning;

    /// <summary>Called before the banner of each stage, to announce something else first.</summary>
    public virtual void Announce() { }

    /// <summary>The text key of the question before the hunters leave the run, to continue it later.</summary>
    public virtual string ExitQuestion => "Dungeon/Lose/ToHome";

    /// <summary>The text key of the question before the player gives up the run.</summary>
    public virtual string GiveUpQuestion => Record.allReward.Count > 0 ? "Dungeon/Lose/LeaveDungeon" : "Dungeon/Lose/LeaveWithNothing";

    // The stages

    /// <summary>The maps and sets of the stages.</summary>
    /// <param name="sets">The set of each stage, from the run's record.</param>
    public virtual Route RouteWith(int[]? sets) => new(dungeon, sets);

    /// <summary>The hunters collect cards: from the old man, at fountains, and as styles.</summary>
    public virtual bool HasCards => true;

    /// <summary>
    /// The hunters leave a won stage through its gate and go straight on. If false, they leave at once, and a panel asks whether
    /// to go on.
    /// </summary>
    public virtual bool HasGate => true;

    /// <summary>Where the hunters appear on a stage.</summary>
    public virtual Vector2 Entrance => new(0, -3);

    /// <summary>X position of the spot that starts the fight.</summary>
    public virtual float StartPointX => 17;

    /// <summary>Called when the hunters have been placed on a new stage.</summary>
    public virtual Task Arrive(PlayerController hunters, CancellationToken lifespan) => Task.CompletedTask;

    /// <summary>Called when the hunters have won a stage and left the fight.</summary>
    public virtual Task Leave(PlayerController hunters, CancellationToken lifespan) => Task.CompletedTask;

    /// <summary>The enemies of a difficulty, counted from 0.</summary>
    public virtual DungeonLevelConfig EnemiesOf(int difficulty) => Maps.GetConfig(difficulty, isTower: false);

    /// <summary>Added to the level of all enemies.</summary>
    public virtual int AddedLevels => 0;

    /// <summary>Added to the level that is shown above all enemies.</summary>
    public virtual int AddedShownLevels => 0;

    /// <summary>Copies of the rules that make this run harder.</summary>
    public virtual IEnumerable<DungeonChallengeDataSO> Rules => [];

    // What the player wins

    /// <summary>The rewards of a stage, counted from 0.</summary>
    public virtual List<RewardInfo> RewardsOf(int stage) => GameUtility.ApplyBonusOnReward(Stages.rewardData[stage].rewardInfos);

    /// <summary>The rewards of the first clear, added to those of the last stage.</summary>
    public virtual IEnumerable<RewardInfo> ClearRewards => GameUtility.ApplyBonusOnReward(Stages.clearRewards);

    /// <summary>What the player can reach next, shown after stages without rewards.</summary>
    public virtual IEnumerable<NextGoal> NextGoals => [];

    /// <summary>Called when a stage has been won, with its number from 0.</summary>
    public virtual void OnStageWon(int stage) { }

    // The end of a cleared run

    /// <summary>Unlocks what follows the first clear.</summary>
    public abstract void UnlockNext();

    /// <summary>Celebrates the cleared run, then calls back.</summary>
    public virtual void Celebrate(Action then) => FinishDungeonPanel.Instance!.SetUp(dungeon.id, then);

    /// <summary>Tells the player news, if there are any. Calls back with the door to them if the player wants to go there.</summary>
    public virtual void TellNews(Action<Door?> then) => then(null);

    /// <summary>The screen from which the run was started, and to which the player returns.</summary>
    public abstract Door Screen { get; }
}

/// <summary>Chooses the kind of a run when it begins.</summary>
public interface IRunKinds
{
    /// <param name="dungeon">The dungeon's id.</param>
    /// <param name="tier">The challenge tier, or <see cref="BattleDungeonController.NoChallenge"/>.</param>
    RunKind Of(int dungeon, int tier);
}
