using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Battlefield.Props;
using Game.Journey.Campaign;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

// How a stage is set up, and what happens in it before the fight: a style for the run, the old man and his cards.
partial class BattleDungeonController
{
    static readonly Vector2 entrance = new(0, -3), towerFloor = new(20, -3);

    const int OfferedCards = 4;
    const float FightBegins = 17, SecondsForSet = 1.1f;

    /// <summary>Percent of a hunter's health: in a run wounds stay until the next fountain.</summary>
    const int MostTrapDamage = 2;

    /// <summary>One burns several times while a flame lasts.</summary>
    const float MostFlameDamage = 0.5f;

    /// <summary>From 0.</summary>
    public int stage { get; private set; }

    public int totalEnemy { get; private set; }
    public int totalKilledEnemy { get; private set; }

    /// <summary>The stage's offer of cards has been opened.</summary>
    public bool isCardStarted { get; private set; }

    /// <summary>The player has chosen.</summary>
    public bool isCardFinished { get; private set; }

    public GameObject? mainMap { get; private set; }
    public GameObject? platformMap { get; private set; }

    BattleArenaZone arena = null!;
    string? music;
    int enemyGroupId;
    double stageStartTime;

    DungeonMapData Maps => SheetDataManager.Instance.dungeonMapData;
    static ChallengeDungeonDataSO Tiers => SheetDataManager.Instance.challengeDungeonDataSO;
    DungeonStageData StageData => Dungeon.stages[stage];

    bool BringsCards =>
        !dungeonData.isTower && currentSave.step == StageStep.Begin
        && (stage == 0 || Maps.GetBuffStage(dungeonData.id) is > 0 and var every && (stage + 1) % every == 0);

    bool BringsStyle =>
        !dungeonData.isTower && stage == 0 && currentSave.step == StageStep.Begin && dungeonData.id >= Maps.styleStartDungeon - 1
        && !playerBuffs.Exists(static held => held.buffCard.rarelity == CardRarelity.Style);

    public void CardsAreOffered() => isCardStarted = true;
    public void CardsAreChosen() => isCardFinished = true;

    /// <summary>How many cards the old man lets the hunters take.</summary>
    public int CardsPerOffer => Player.GetEffectHandler().IsEffectApplied(StyleBuffType.MoreBuff1) ? 2 : 1;

    async Task SetUpStage()
    {
        await ClearStage();
        DungeonGameUI.Instance!.SetUp();
        if (dungeonData.id < 2) AnalyticsController.LogEvent($"Dungeon_S{dungeonData.id + 1:00}_{stage + 1:00}");

        var route = new Route(dungeonData, currentSave.sets);
        await OpenMap(route.PlaceOf(stage), route.SetOf(stage));
        if (StageData.platformId >= 0) await SetUpPlatform();
        gate!.Object.Shown = platformMap == null && !dungeonData.isTower;
        Place(dungeonData.isTower ? towerFloor : entrance);
        if (dungeonData.isTower) RiseToFloor().Forget();
        CallEnemies();
        if (BringsStyle) Player.SetFreeze(true);   // who dashes off at once would have the old man's cards first

        stageStartTime = Clock.Now;
        Announce().Forget();
        RaiseStageStart();
        onStageBegin?.Invoke();
        BeginPhase();
    }

    /// <summary>The player knows that the tower's season has run out during this climb.</summary>
    bool isEndTold;

    /// <summary>The curtain opens on the new set. Then comes a style, where the run has none yet, then the stage.</summary>
    async Task Announce()
    {
        await ShowSet();
        if (BringsStyle) await ChooseStyle();
        if (dungeonData.isTower && !isEndTold && Profile.towerSaveData.IsExpired())
        {
            isEndTold = true;
            QuickMessagePopup.Say(LocalizationHandler.GetText("Tower/SeasonEnded"));
        }

        // In the same place the run's title may hang, or the clock of whoever was quick.
        await Tasks.Until(static () => RankCongratPanel.Instance is not { Object.Shown: true } && !StageBanner.IsSeen, Lifespan);
        DungeonGameUI.Instance?.ShowBanner(StageData.warning);
    }

    /// <summary>All of it is in the picture while it comes down; who goes on at once sees the hunters at once.</summary>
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

    /// <summary>Nothing of the last stage is left.</summary>
    async Task ClearStage()
    {
        Enter(RunPhase.Closed);
        Controller.ClearSpawner();
        isCardStarted = isCardFinished = Player.isAction = false;
        Player.isVulnerable = true;
        totalKilledEnemy = totalEnemy = 0;
        stage = currentSave.stage;
        rules.OnStageStart();   // also for whoever comes back: all enemies are there again
        shownLevel = StageData.shownLevel + (challengeTier == NoChallenge ? 0 : Tiers.GetShownIncrease(dungeonData.id, challengeTier));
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

    /// <summary>One of the dungeon's places, with one of its sets or none.</summary>
    async Task OpenMap(int index, int? set)
    {
        mainMap = await builder.SetUpPremap(dungeonData.id + 1, index, set);
        mainMap.Show();
        builder.ConfineCamera(mainMap);
        Soften(mainMap);
        gate = mainMap.Find("Gates")?.Below<DungeonGateCheckPoint>() ?? throw new InvalidDataException($"{mainMap} has no gate");
        gate.SetUp(gate.Object.LocalPosition, canFinish: true);
        PlayMusicOf(mainMap);
    }

    /// <summary>It goes on from stage to stage.</summary>
    void PlayMusicOf(GameObject map)
    {
        var next = map.Get<StageTheme>()!.DungeonMusic;
        if (next != music) SoundManager.Instance?.ChangeMusic(music = next, MusicVolume, noFade: true);
    }

    static void Soften(GameObject map)
    {
        foreach (var blade in map.AllBelow<Blade>(includeHidden: true)) blade.damage = Math.Min(blade.damage, MostTrapDamage);
        foreach (var flame in map.AllBelow<FlameThrower>(includeHidden: true)) flame.damage = Math.Min(flame.damage, MostFlameDamage);
        foreach (var pit in map.AllBelow<DamagedTeleTrigger>(includeHidden: true)) pit.damage = Math.Min(pit.damage, MostTrapDamage);
    }

    async Task SetUpPlatform()
    {
        platformMap = await builder.SetUpPlatform(StageData.platformId + 1);
        platformMap.Hide();
        Soften(platformMap);
        var fights = SheetDataManager.Instance.dungeonPlatformDataSO.stages[StageData.platformId].arenas;
        foreach (var (zone, fight) in platformMap.AllBelow<BattleArenaZone>(includeHidden: true).Zip(fights)) zone.SetUp(AtLevel(fight, StageData.enemyLevel));
    }

    /// <summary>Draws the stage's enemies; the same group never comes twice in a row.</summary>
    void CallEnemies()
    {
        var level = StageData.enemyLevel + (challengeTier == NoChallenge ? 0 : Tiers.GetMonsterIncreaseLevel(dungeonData.id, challengeTier));
        var group = Maps.GetConfig(StageData.difficulty, dungeonData.isTower).GetRandom(enemyGroupId - 1);
        var isLearning = Profile.userSaveData.Lesson != VillageLesson.Over;   // nobody learns against the clock
        (enemyGroupId, timeLimit) = (group.id, rules.KeepTime || isLearning ? NoLimit : group.timeLimit);
        var fight = AtLevel(group.GetRandom(), level);
        totalEnemy = fight.totalEnemy;
        arena = builder.SetUpPremap([fight]);
        arena.onDone -= OnArenaCleared;
        arena.onDone += OnArenaCleared;
    }

    /// <summary>The line-ups of the tables are shared and fit every level.</summary>
    public static CampaignLevel.LevelArena AtLevel(CampaignLevel.LevelArena fight, int level)
    {
        foreach (var wave in fight.waves)
            foreach (var point in wave.spawns)
                foreach (var enemy in point.enemies) enemy.enemyLevel = level;
        return fight;
    }

    /// <summary>Every floor of a tower finds fresh hunters, who come up through it onto the start point. Nobody strikes unseen.</summary>
    async Task RiseToFloor()
    {
        var player = Player;   // the scene may end meanwhile
        player.SetFreeze(true);
        player.SetHealth(player.GetMaxHealth(), player.GetOtherMaxHealth());
        player.animPars.Hide();
        await Tasks.Delay(1000, Lifespan);
        await ShowPlayer(player);
        player.SetFreeze(false);
    }

    /// <summary>The firm ground of the road at a distance, below all boards.</summary>
    public Vector2 FloorAt(float x) =>
        Physics.Ray(new Vector2(x, -1), new Vector2(0, -1), 20, LayerMask.Of(Layers.Platform)) is { IsHit: true } floor ? floor.Point : new Vector2(x, -3.5f);

    // Before the fight

    void BeginPhase()
    {
        Enter(RunPhase.Road);
        if (currentSave.step == StageStep.Cleared)
        {
            OnReady([]);
            OnArenaCleared();
            return;
        }
        SaveProgress(currentSave.step);
        if (BringsCards)
        {
            // The cards must not stumble when they are dealt.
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

    async Task ChooseStyle()
    {
        await Tasks.Until(static () => !SettingsPanel.IsSeen, Lifespan);
        DungeonGameUI.Instance!.Close();
        var chosen = new TaskCompletionSource<List<BuffData>>();
        (await StyleSelectPanel.CreateAsync()).SetUp(1, OfferedCards, chosen.SetResult);
        playerBuffs.AddRange(await chosen.Task);
        EndOffer();
        ApplyCards();
        SaveProgress(StageStep.Begin);
        Player.SetFreeze(false);
        DungeonGameUI.Instance.Show();
        DungeonGameUI.Instance.SetActiveInput(true);
    }

    /// <summary>The cards are chosen, if there were any: the hunters may go to the fight.</summary>
    public void OnReady(List<BuffData> picks)
    {
        foreach (var pick in picks) AddBuff(new BuffData(pick.buffCard, pick.buffLevel));
        EndOffer();
        ApplyCards();
        foreach (var pick in picks) pick.buffCard.ApplyWhenPick(Player, pick.buffLevel);
        if (currentSave.step == StageStep.Begin) SaveProgress(StageStep.Ready);
        if (currentSave.step == StageStep.Ready)
        {
            startPoint.SetUp(dungeonData.isTower ? towerFloor.X : FightBegins);
            DirectionMarker.Instance?.ShowDirection(startPoint.Object);
        }
        DungeonGameUI.Instance!.Show();
        DungeonGameUI.Instance.SetActiveInput(true);
    }
}
