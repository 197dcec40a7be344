using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Hunters.Hud;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Overlays;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

// How a stage is set up, and what happens before its fight: the choice of a style, the old man and his cards.
partial class BattleDungeonController
{
    const int OfferedCards = 4;   // by the old man, and as styles
    const float SecondsForSet = 1.1f;   // how long the whole arena is shown at the beginning

    /// <summary>
    /// Highest damage of a trap, in percent of a hunter's health. Low, since a run allows healing only at fountains.
    /// </summary>
    const int MaxTrapDamage = 2;

    /// <summary>Highest damage of each hit by a flame trap, in percent of a hunter's health. Flames hit several times.</summary>
    const float MaxFlameDamage = 0.5f;

    /// <summary>The current stage, counted from 0.</summary>
    public int stage { get; private set; }

    /// <summary>The number of enemies in this stage's fight.</summary>
    public int totalEnemy { get; private set; }
    public int totalKilledEnemy { get; private set; }   // the dead ones among totalEnemy

    /// <summary>The old man's cards, the fountain's choice or the side quest has been offered.</summary>
    public bool isCardStarted { get; private set; }

    /// <summary>The player has taken the old man's cards, or made the fountain's choice.</summary>
    public bool isCardFinished { get; private set; }

    /// <summary>The map of the current stage, fountain or side quest.</summary>
    public GameObject? mainMap { get; private set; }

    /// <summary>The map of the platform stage that follows the fight, hidden until then; null if none follows.</summary>
    public GameObject? platformMap { get; private set; }

    BattleArenaZone arena = null!;   // spawns the enemies of the stage or side quest
    string? music;   // the music that is playing
    int enemyGroupId;   // the group of enemies chosen last, from 1
    double stageStartTime;   // game time at the start of the stage, or at the last CountTime

    DungeonMapData Maps => SheetDataManager.Instance.dungeonMapData;
    DungeonStageData StageData => Dungeon.stages[stage];

    /// <summary>Whether this stage is an n-th one, for events that repeat every n stages. False if n is 0.</summary>
    bool IsEvery(int n) => n > 0 && (stage + 1) % n == 0;

    /// <summary>Cards can still be offered before this stage's fight.</summary>
    bool MayOfferCards => Kind.HasCards && currentSave.step == StageStep.Begin;

    /// <summary>The old man offers cards before this stage's fight.</summary>
    bool BringsCards => MayOfferCards && (stage == 0 || IsEvery(Maps.GetBuffStage(dungeonData.id)));

    /// <summary>The player must still choose a style: before the first stage of later dungeons.</summary>
    bool NeedsStyle => MayOfferCards && stage == 0 && dungeonData.id >= Maps.styleStartDungeon - 1 && !HasStyle;

    bool HasStyle => playerBuffs.Exists(static held => held.buffCard.rarelity == CardRarelity.Style);

    /// <summary>Only notes that the choice has begun, for auto-play.</summary>
    public void OnCardsOffered() => isCardStarted = true;

    /// <summary>Only notes that the choice has been made, for auto-play.</summary>
    public void OnCardsChosen() => isCardFinished = true;

    /// <summary>Notes whether the player has chosen the fountain's healing or its card, for the advice after a defeat.</summary>
    public void OnFountainChosen(bool isHealing) => advice.HasDrunk = isHealing;

    /// <summary>How many cards the player may take from an offer.</summary>
    public int CardsPerOffer => Player.GetEffectHandler().IsEffectApplied(StyleBuffType.MoreBuff1) ? 2 : 1;

    /// <summary>Builds the current stage and begins what comes before its fight.</summary>
    async Task SetUpStage()
    {
        await ClearStage();
        DungeonGameUI.Instance!.SetUp();
        if (dungeonData.id < 2) AnalyticsController.LogEvent($"Dungeon_S{dungeonData.id + 1:00}_{stage + 1:00}");

        var route = Kind.RouteWith(currentSave.sets);
        await OpenMap(route.MapOf(stage), route.SetOf(stage));
        if (StageData.platformId >= 0) await SetUpPlatform();
        gate!.Object.Shown = platformMap == null && Kind.HasGate;
        Place(Kind.Entrance);
        Kind.Arrive(Player, Lifespan).Forget();
        PrepareEnemies();
        if (NeedsStyle) Player.SetFreeze(true);   // so that the style is chosen before the old man's cards

        stageStartTime = Clock.Now;
        Announce().Forget();
        RaiseStageStart();
        onStageBegin?.Invoke();
        BeginPhase();
    }

    /// <summary>
    /// Shows the whole arena, lets the player choose a style if one is due, then shows the stage's banner.
    /// </summary>
    async Task Announce()
    {
        await ShowSet();
        if (NeedsStyle) await ChooseStyle();
        Kind.Announce();

        // Other banners may still be shown at the same place.
        await Tasks.Until(static () => RankCongratPanel.Instance is not { Object.Shown: true } && !StageBanner.IsSeen, Lifespan);
        DungeonGameUI.Instance?.ShowBanner(Kind.BannerOf(StageData));
    }

    /// <summary>Shows the whole arena for a moment. Ends early if the player starts to move.</summary>
    async Task ShowSet()
    {
        if (CameraController.Instance is not { } camera) return;
        camera.LookAt(new Vector2(arena.Middle, Player.Position.Y), arena.camSize);
        await Tasks.Until(static () => !LevelLoading.Instance.IsShown, Lifespan);
        SoundManager.Play("BattleDungeonController.stageStartSFX");
        var (begin, start) = (Clock.Now, Player.Position.X);
        await Tasks.Until(() => Clock.Now > begin + SecondsForSet || Math.Abs(Player.Position.X - start) > 1, Lifespan);
        camera.Target = camera.Hunter;
        if (!isReady) camera.SetCameraSize(1);
    }

    /// <summary>Removes the last stage, and resets the run's data for the stage in its record.</summary>
    async Task ClearStage()
    {
        Enter(RunPhase.Closed);
        Controller.ClearSpawner();
        isCardStarted = isCardFinished = Player.isAction = false;
        Player.isVulnerable = true;
        totalKilledEnemy = totalEnemy = 0;
        stage = currentSave.stage;
        rules.OnStageStart();   // also for a continued run, since all enemies spawn again
        shownLevel = StageData.shownLevel + Kind.AddedShownLevels;
        sideQuest?.Clear();
        (sideQuest, enemyTarget) = (null, Player);
        DungeonGameUI.Instance!.timer.Clear();
        oldman.Object.Hide();
        startPoint.Object.Hide();
        platformPortal.Clear();
        platformMap?.Destroy();
        platformMap = null;
        await Tasks.NextFrame();
    }

    /// <summary>Builds and shows one of the dungeon's maps, finds its gate and plays its music.</summary>
    /// <param name="index">The map, counted from 0.</param>
    /// <param name="set">The platforms and props, counted from 0; null for none.</param>
    async Task OpenMap(int index, int? set)
    {
        mainMap = await builder.SetUpPremap(dungeonData.id + 1, index, set);
        mainMap.Show();
        builder.ConfineCamera(mainMap);
        LimitTrapDamage(mainMap);
        gate = mainMap.Find("Gates")?.Below<DungeonGateCheckPoint>() ?? throw new InvalidDataException($"{mainMap} has no gate");
        gate.SetUp(gate.Object.LocalPosition, canFinish: true);
        PlayMusicOf(mainMap);
    }

    /// <summary>Plays a map's music. If it is already playing, it continues.</summary>
    void PlayMusicOf(GameObject map)
    {
        var next = map.Get<StageTheme>()!.DungeonMusic;
        if (next != music) SoundManager.Instance?.ChangeMusic(music = next, MusicVolume, noFade: true);
    }

    /// <summary>Lowers the damage of a map's traps to the highest that a run allows.</summary>
    static void LimitTrapDamage(GameObject map)
    {
        foreach (var blade in map.AllBelow<TouchDamage>(includeHidden: true)) blade.damage = Math.Min(blade.damage, MaxTrapDamage);
        foreach (var flame in map.AllBelow<FlameThrower>(includeHidden: true)) flame.damage = Math.Min(flame.damage, MaxFlameDamage);
        foreach (var pit in map.AllBelow<DamagedTeleTrigger>(includeHidden: true)) pit.damage = Math.Min(pit.damage, MaxTrapDamage);
    }

    /// <summary>Loads the platform stage that follows this stage, still hidden.</summary>
    async Task SetUpPlatform()
    {
        platformMap = await builder.SetUpPlatform(StageData.platformId + 1);
        platformMap.Hide();
        LimitTrapDamage(platformMap);
        var fights = SheetDataManager.Instance.dungeonPlatformDataSO.stages[StageData.platformId].arenas;
        foreach (var (zone, fight) in platformMap.AllBelow<BattleArenaZone>(includeHidden: true).Zip(fights))
            zone.SetUp(fight.WithLevel(StageData.enemyLevel));
    }

    /// <summary>
    /// Chooses the stage's enemies at random, but not the same group twice in a row. The group also sets the time limit.
    /// </summary>
    void PrepareEnemies()
    {
        var group = Kind.EnemiesOf(StageData.difficulty).GetRandom(enemyGroupId - 1);
        var isLearning = Profile.userSaveData.Lesson != VillageLesson.Over;   // no time limit during the lessons
        (enemyGroupId, timeLimit) = (group.id, rules.KeepTime || isLearning ? NoLimit : group.timeLimit);
        var fight = group.GetRandom().WithLevel(StageData.enemyLevel + Kind.AddedLevels);
        totalEnemy = fight.totalEnemy;
        arena = builder.SetUpPremap([fight]);
        arena.onDone -= OnArenaCleared;
        arena.onDone += OnArenaCleared;
    }

    /// <summary>The position of the ground at an X position, below all raised platforms.</summary>
    public Vector2 FloorAt(float x) =>
        Physics.Ray(new Vector2(x, -1), new Vector2(0, -1), 20, LayerMask.Of(Layers.Platform)) is { IsHit: true } floor ? floor.Point : new Vector2(x, -3.5f);

    // Before the fight

    /// <summary>
    /// Saves the run and begins what comes before the fight. If the run was left after the fight, opens the way out instead.
    /// </summary>
    void BeginPhase()
    {
        Enter(RunPhase.BeforeFight);
        if (currentSave.step == StageStep.Cleared)
        {
            OnReady([]);
            OnArenaCleared();
            return;
        }
        SaveProgress(currentSave.step);
        if (BringsCards)
        {
            // Load the cards' pictures now, so that the animation does not stutter later.
            foreach (var drawings in (string[])["run/card-", "run/backdrop-", "icons/cards/"]) SpriteLibrary.ReadAhead(drawings);
            oldman.SetUp(OfferedCards, OnReady);
            onPhaseBegin?.Invoke(DungeonPhase.BuffCard);
        }
        else
        {
            OnReady([]);
            onPhaseBegin?.Invoke(DungeonPhase.Normal);
        }
    }

    /// <summary>
    /// Waits until the hunters are alive and no pause menu or loading screen is open, for talks and choices. Closing the menu
    /// over them would enable the controls.
    /// </summary>
    public TaskWait UntilHuntersAreReady() => Tasks.Until(() => !isLost && !SettingsPanel.IsSeen && !LevelLoading.Instance.IsShown, Lifespan);

    /// <summary>Waits until the player has chosen a style, then applies and saves it.</summary>
    async Task ChooseStyle()
    {
        await UntilHuntersAreReady();   // the player may leave in a pause
        DungeonGameUI.Instance!.Close();
        var chosen = new TaskCompletionSource<List<BuffData>>();
        (await StyleSelectPanel.CreateAsync()).SetUp(1, OfferedCards, chosen.SetResult);
        playerBuffs.AddRange(await chosen.Task);
        ForgetOffer();
        ApplyCards();
        SaveProgress(StageStep.Begin);
        Player.SetFreeze(false);
        DungeonGameUI.Instance.Show();
        DungeonGameUI.Instance.SetActiveInput(true);
    }

    /// <summary>
    /// Takes the chosen cards, if any, and saves the run. Then shows the spot that starts the fight, unless the fight is over.
    /// </summary>
    public void OnReady(List<BuffData> picks)
    {
        foreach (var pick in picks) AddBuff(new BuffData(pick.buffCard, pick.buffLevel));
        ForgetOffer();
        ApplyCards();
        foreach (var pick in picks) pick.buffCard.ApplyWhenPick(Player, pick.buffLevel);
        if (currentSave.step == StageStep.Begin) SaveProgress(StageStep.Ready);
        if (currentSave.step == StageStep.Ready)
        {
            startPoint.SetUp(Kind.StartPointX);
            DirectionMarker.Instance?.ShowDirection(startPoint.Object);
        }
        DungeonGameUI.Instance!.Show();
        DungeonGameUI.Instance.SetActiveInput(true);
    }
}
