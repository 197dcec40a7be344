using System.Numerics;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Features;
using Game.Shell.Popups;
using Game.Shell.Rewards;

namespace Game.Journey.DungeonModes.Tower;

/// <summary>
/// A climb in one of the season's three towers. The hunters begin each floor healthy and disappear with its last enemy. There
/// are no cards, and a defeat costs only the ticket: the next climb begins on the same floor.
/// </summary>
public sealed class TowerClimb(DungeonModeDataSO tower) : RunKind(tower)
{
    static TowerSaveData Save => Profile.towerSaveData;

    /// <summary>The tower's index in the season.</summary>
    int Index => Dungeon.id - TowerSaveData.FirstTower;

    public override DungeonSaveData Record
    {
        get => Save.saves[Dungeon.id];
        set => Save.saves[Dungeon.id] = value;
    }

    public override bool RecordsDefeats => false;

    // What the player reads

    public override string AnnouncedName => Dungeon.Name;

    /// <summary>The floors of the towers before this one, since a season's towers are numbered continuously.</summary>
    public override int StagesBefore => Index * Stages.stages.Count;

    /// <summary>Floors with a gift have the normal banner.</summary>
    public override int BannerOf(DungeonStageData stage) => stage.warning == TowerStageRow.Gift ? 0 : stage.warning;

    /// <summary>The player has been told that the season ended during this climb.</summary>
    bool isEndTold;

    public override void Announce()
    {
        if (isEndTold || !Save.IsExpired()) return;
        isEndTold = true;
        QuickMessagePopup.Say(LocalizationHandler.GetText("Tower/SeasonEnded"));
    }

    public override string ExitQuestion => "Tower/SaveQuit";
    public override string GiveUpQuestion => "Tower/Lose/LeaveDungeon";

    // The floors

    public override Route RouteWith(int[]? sets) => new TowerRoute(Dungeon);
    public override bool HasCards => false;
    public override bool HasGate => false;
    public override Vector2 Entrance => new(20, -3);

    /// <summary>The hunters start the fight where they appear.</summary>
    public override float StartPointX => Entrance.X;

    public override DungeonLevelConfig EnemiesOf(int difficulty) => Maps.GetConfig(difficulty, isTower: true);

    /// <summary>Heals the hunters completely and lets them appear. They cannot act until they are visible.</summary>
    public override async Task Arrive(PlayerController hunters, CancellationToken lifespan)
    {
        hunters.SetFreeze(true);
        hunters.SetHealth(hunters.GetMaxHealth(), hunters.GetOtherMaxHealth());
        hunters.animPars.Hide();
        await Tasks.Delay(1000, lifespan);
        await GameController.ShowPlayer(hunters);
        hunters.SetFreeze(false);
    }

    /// <summary>Stops the hunters and lets them disappear through the floor.</summary>
    public override async Task Leave(PlayerController hunters, CancellationToken lifespan)
    {
        hunters.SetFreeze(true);
        hunters.Halt();
        await Tasks.Delay(1000, lifespan);
        await GameController.HidePlayer(hunters);
        await Tasks.Delay(1000, lifespan);
    }

    // What the player wins

    public override IEnumerable<NextGoal> NextGoals => TowerPanel.Next;

    /// <summary>Opens the next tower.</summary>
    public override void UnlockNext() => Save.current = Math.Max(Save.current, Index + 1);

    public override void Celebrate(Action then) => RewardUnlockPanel.Create(panel =>
        panel.AnnounceEnd("Tower/TowerClearTitleBanner", Dungeon.title, Save.IsAllClear ? "Tower/TowerClearDesFull" : "Tower/TowerClearDes", then));

    public override Door Screen => DungeonModesFeature.Tower;
}

/// <summary>The way up a tower: the same in every climb, and from its halls to the roof.</summary>
sealed class TowerRoute(DungeonModeDataSO tower) : Route(tower, sets: null)
{
    /// <summary>The group of sets on the first, second, third and fourth visit to the same map.</summary>
    static readonly int[] visits = [0, 1, 2, 1];

    /// <summary>Lets the climb end on the last map, the roof.</summary>
    protected override int FirstMap => mapCount - stages / stagesPerMap % mapCount;

    protected override int GroupOf(int visit) => visits[visit % visits.Length];

    public override int[]? DrawSets(int[]? last) => null;
}
