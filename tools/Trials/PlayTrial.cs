using Engine;
using Engine.Objects;
using Engine.Time;
using Game;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hunters;
using Game.Fight.Combat.ScreenControls;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.AutoPlay;
using Game.Shell.Overlays;
using Game.Village.Home;

namespace Trials;

/// <summary>The result of a run.</summary>
/// <param name="Stages">How many stages were won.</param>
/// <param name="Stuck">How often auto-play got stuck, by place.</param>
/// <param name="End">Why the run ended: "won", "beaten", "too long" and so on.</param>
/// <param name="Hand">The cards at the end of the run.</param>
/// <param name="Idle">The longest times without any progress, and where.</param>
readonly record struct Outcome(bool IsWon, int Stages, double Minutes, Dictionary<string, int> Stuck, string End, string Hand = "", string Idle = "");

/// <summary>Lets auto-play play a dungeon, event dungeon, challenge tier, tower or campaign level from start to end.</summary>
sealed class PlayTrial : IDisposable
{
    const double LongestRunSeconds = 5400, LongestStandstillSeconds = 90;   // of game time, before a run is given up
    const double SecondsBetweenChecks = 0.5;   // whether the run has ended or stands still

    readonly RepeatableGame game = new();

    static PlayerController Hunters => PlayerController.Instance!;

    /// <summary>The present dungeon run; null in the campaign.</summary>
    static BattleDungeonController? Run => BattleDungeonController.Instance;

    public HeadlessGame Game => game;
    public string[] TakeErrors() => game.TakeErrors();

    /// <summary>How often the hunters can be revived in one run.</summary>
    public int Revives { get; init; } = 1;

    public Habits Habits { get; init; } = new(Attention: null, Without: [], PlayerController.Zeduz);

    /// <summary>Fights instead of auto-play, if set.</summary>
    public KeyPlayer? Keys { get; init; }

    /// <summary>A factor for the enemies' attack, to try out values for a dungeon's table.</summary>
    public float EnemyAttackFactor { get; init; } = 1;

    /// <summary>Prints what the hunters do every so many seconds; 0 for never.</summary>
    public double PrintInterval { get; init; }

    /// <summary>The names of the last level's fights; for dungeons, the sets that cost most health.</summary>
    public string Fights { get => field == "" ? $"{sets}" : field; private set; } = "";

    readonly SetStatistics sets = new();

    public PlayTrial() => game.OpenVillage();

    /// <summary>Plays a dungeon, event dungeon, challenge tier or tower.</summary>
    /// <param name="tier">The challenge tier, 0 to 2, or -1 for the normal dungeon.</param>
    /// <param name="from">The first stage, counted from 0.</param>
    /// <param name="cards">Ids of the cards that the hunters start with.</param>
    /// <param name="most">How many stages to play at most.</param>
    public Outcome Dungeon(int id, int tier, int seed, int from = 0, int most = int.MaxValue, string cards = "")
    {
        Dice.Source = new Random(seed);
        var save = DataManager.Instance.fullSavePackage;
        var record = new DungeonSaveData(id, isUnlocked: true);
        if (from > 0 || cards != "") (record.stage, record.battleId) = (from, "trial");
        if (cards != "") record.buffs = [.. cards.Split(',').Select(static card => new DungeonBuffSaveData(int.Parse(card), level: 0, isUsed: false))];
        if (tier >= 0) save.dungeonSave.SetUpChallenge(id).dungeonSaveDatas![tier] = record;
        else if (id >= TowerSaveData.FirstTower) save.towerSaveData.saves[id] = record;
        else save.dungeonSave.dungeonSaveData[id] = record;
        BattleDungeonController.StartChallenge(id, tier);
        game.WaitFor(static () => DungeonGameUI.Instance is { Object.Shown: true } && !LevelLoading.Instance.IsShown);
        Run!.currentSave.isAuto = true;   // ignores the daily limit
        DungeonGameUI.Instance!.StartAuto();
        var stages = SheetDataManager.Instance.dungeonMapData.GetTotalLevel(id);
        return Play(
            () => Run is null or { IsDestroyed: true } ? stages : Run.stage,
            () => Run is { HasLeft: true } && (Run.stage + 1 == stages || Run.stage + 1 - from >= most));
    }

    /// <summary>Plays a level of the campaign.</summary>
    /// <param name="key">Chapter, episode and level, such as "1-2-3".</param>
    public Outcome Level(string key, int seed)
    {
        Dice.Source = new Random(seed);
        CampaignGameController.StartCampaign(DataManager.Instance.campaignSaveData.OpenUpTo(key));
        game.WaitFor(static () => OnScreenKeyHandler.Instance is { IsActive: true } && !LevelLoading.Instance.IsShown);
        game.Run(1);
        OnScreenKeyHandler.Instance!.Object.Hide();
        Fights = string.Join(", ", CampaignGameController.Instance!.Get<CampaignMapBuilder>()!.tempMap!.Find("Ground")!.Children
            .Where(static layer => layer.Name.StartsWith("Fight ")).Select(static layer => layer.Name.Split(": ")[^1]));
        new GameObject("AutoPlay", GameController.Current!.Object).Add(new PlayerDungeonBehaviorController()).StartAuto();
        var isWon = false;
        return Play(static () => 0, () => isWon |= GameController.Current is { gate.isPlayerInside: true });
    }

    /// <summary>Plays until the run is won, lost or takes too long.</summary>
    /// <param name="stage">Returns how many stages are won.</param>
    Outcome Play(Func<int> stage, Func<bool> isWon)
    {
        var (start, reached, revived, stuck, end, hand) = (Clock.Now, 0, 0, new Dictionary<string, int>(), "", "");
        var (legs, timesStuck, movedAt, sign) = (PlayerDungeonBehaviorController.Instance!.Movement, 0, Clock.Now, 0L);
        var standstills = new Standstills();
        Habits.Begin();
        var usual = GameController.Current!.enemyNeftAttack;
        while (end == "")
        {
            Habits.Apply();
            if (GameController.Current is { } stageNow) stageNow.enemyNeftAttack = (int)(usual * EnemyAttackFactor);
            game.Run(PrintInterval > 0 ? PrintInterval : SecondsBetweenChecks, Keys is null ? null : Keys.Frame);
            if (PrintInterval > 0) Print(Clock.Now - start);
            sets.Update(Run);
            if (isWon()) end = "won";
            else if (HomeController.Instance is { Object.IsActive: true }) end = "home";
            else if (Clock.Now > start + LongestRunSeconds) end = "too long";
            else
            {
                reached = stage();
                if (Run is { IsDestroyed: false } run)
                    hand = string.Join(", ", run.playerBuffs.Select(static one => $"{one.buffCard.title} {one.buffLevel + 1}"));
                if (Hunters.isDead || GameController.Current is BattleDungeonController { isLost: true })
                {
                    if (revived == Revives || Run is null) end = Hunters.isDead ? "beaten" : "too late";
                    else if (DungeonLosePanel.Instance is { IsOpen: true } question)
                    {
                        revived++;
                        question.ReviveWithGift();
                        game.Run(6);
                        if (Run!.isLost) end = "beaten";
                    }
                    movedAt = Clock.Now;
                }
                if (legs.TimesStuck > timesStuck)
                {
                    timesStuck = legs.TimesStuck;
                    stuck[PlaceOfHunters()] = stuck.GetValueOrDefault(PlaceOfHunters()) + 1;
                }

                // Without any progress or damage for this long, auto-play will not find its way any more.
                var now = HashCode.Combine(
                    reached, Run?.totalKilledEnemy, Run?.currentSave.step, Run?.isCardStarted, GameController.Current!.isFinished, EnemyHealth());
                standstills.Update(now, Hunters.Position, PlaceOfHunters);
                if (now != sign) (sign, movedAt) = (now, Clock.Now);
                else if (Clock.Now > movedAt + LongestStandstillSeconds) end = $"stuck in {PlaceOfHunters()}";
            }
        }
        Keys?.ReleaseKeys();
        var minutes = (Clock.Now - start) / 60;
        if (end == "won") reached = stage() + 1;
        if (HomeController.Instance is not { Object.IsActive: true })
        {
            Run?.ClearSave();
            Controller.GoHome();
            game.WaitForVillage();
        }
        return new(end == "won", reached, minutes, stuck, end, hand, standstills.ToString());
    }

    /// <summary>Prints what the hunters do now.</summary>
    static void Print(double seconds)
    {
        if (PlayerDungeonBehaviorController.Instance is not { } auto || PlayerController.Instance is not { IsReady: true } hunter) return;
        var known = auto.variables;
        var (name, leaps) = (hunter.currentCharacter == 0 ? "Zeduz" : "Rovo ", auto.Movement.IsLeaping ? " leaps" : "");
        Console.WriteLine($"{seconds,6:0.0}  {name} {hunter.currentHp,6} at {hunter.Position:0.0} {hunter.Figure.CurrentTrack?.Name,-28} "
            + $"holds {auto.controls.Direction,2}{leaps}  {known.listTarget.Count} foes, {known.target?.Object.Name} at {known.target?.Position:0.0}");
    }

    /// <summary>The name of the map and set, and the hunters' position.</summary>
    static string PlaceOfHunters()
    {
        var place = Run is not { mainMap: { } map } run ? "the level"
            : run.platformMap is { Shown: true } stretch ? stretch.Name
            : $"{map.Name} {StageSet.Current?.Object.Name}";
        return $"{place} at {Hunters.Position:0}";
    }

    /// <summary>The sum of all enemies' health.</summary>
    static int EnemyHealth()
    {
        var sum = 0;
        foreach (var foe in PlayerDungeonBehaviorController.Instance!.variables.Enemies) sum += foe.currentHp;
        return sum;
    }

    public void Dispose() => game.Dispose();
}
