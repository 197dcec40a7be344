using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bars;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Overlays;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>
/// Somebody beside the road asks for help. Whoever agrees has a small fight with a goal of its own, and a card if it is
/// reached; a failure costs health, and walking on costs nothing. One quest runs at a time.
/// </summary>
public abstract class SideQuestSO : DataAsset
{
    const int OfferedCards = 4, Pause = 500;   // ms
    const float TalkingDistance = 3.7f;

    public int id;

    /// <summary>The template of who asks.</summary>
    [NamesTemplate] public string npc = "";

    /// <summary>Text keys: what is said at the meeting, and after a success. A hunter's name before the key makes the hunter speak.</summary>
    [NamesText] public List<string> startDialogKeys = [], dialogKeys = [];

    /// <summary>The speaker's picture in the dialog.</summary>
    [NamesClip(Of = "speaker")] public string avatar = "";

    /// <summary>The words of the banner with which the fight begins, and the goal's picture beside it.</summary>
    [NamesText] public string titleKey = "";

    protected BattleDungeonController run = null!;
    protected BattleArenaZone arena = null!;
    protected SideQuestNPC person = null!;

    /// <summary>Who asks for help.</summary>
    public SideQuestNPC Person => person;

    Action onDone = null!;
    int enemyLevel;
    bool isOver;

    protected SideQuestConfigData Numbers => SheetDataManager.Instance.dungeonMapData.sideQuestConfigs[id];
    static PlayerController Player => PlayerController.Instance!;

    /// <summary>Where the person stands.</summary>
    protected virtual float Place => 19;

    /// <summary>How many enemies come; without an end where something else ends the fight.</summary>
    protected virtual int Enemies => int.MaxValue;

    /// <summary>They go for the person, not for the hunters.</summary>
    protected virtual bool IsTarget => false;

    /// <summary>Only the thanks are due: the run may have been left over them.</summary>
    bool IsDone => run.currentSave.offer != null;

    /// <param name="onDone">Leads on, whatever has come of it.</param>
    public async Task Init(BattleDungeonController run, BattleArenaZone arena, int enemyLevel, Action onDone)
    {
        (this.run, this.arena, this.enemyLevel, this.onDone, isOver) = (run, arena, enemyLevel, onDone, false);
        person = Assets.Copy(await Assets.Load(npc), run.Object).Get<SideQuestNPC>()!;
        person.Position = run.FloorAt(Place);
        person.SetUp(Numbers.config);
        if (IsDone)
        {
            run.Place(run.FloorAt(Place - TalkingDistance));
            Succeed();
            return;
        }
        var meeting = await PointTriggerSpawner.Instance!.GetAsync(1);
        meeting.SetPosition(run.FloorAt(Place - TalkingDistance));
        meeting.Register(() => Meet().Forget());
        meeting.SetActive(true);
        DirectionMarker.Instance?.ShowDirection(person.Object);
    }

    async Task Meet()
    {
        run.CardsAreOffered();
        DungeonGameUI.Instance!.SetActiveInput(false);
        await Talk(startDialogKeys, avatar);
        var view = CameraController.Instance!;
        var hunters = view.Target;
        view.Target = person.Object.Find("View");
        SoundManager.Play("SideQuestSO.askSFX", id);   // each in a voice of their own
        var helps = await SideQuestConfirmPanel.Ask($"SideQuest/Quest{id}Text", $"SideQuest/Quest{id}Reward");
        view.Target = hunters;
        DungeonGameUI.Instance.SetActiveInput(true);
        if (helps) StartQuest();
        else await WalkOn();
    }

    /// <summary>Nobody is angry.</summary>
    async Task WalkOn()
    {
        DungeonGameUI.Instance!.declinedBanner.SetUp(LocalizationHandler.GetText($"SideQuest/Quest{id}AbandonText"));
        await Tasks.Delay(3 * Pause, run.Lifespan);
        await UntilTheyStand();
        onDone();
    }

    void StartQuest()
    {
        var goal = LocalizationHandler.GetText(titleKey);
        RankCongratPanel.Instance?.SetUp(goal);
        DungeonGameUI.Instance!.ShowQuest(id, goal);
        if (IsTarget) run.enemyTarget = person;
        var fight = SheetDataManager.Instance.dungeonMapData.GetConfig(Numbers.difficulty, isTower: false).GetRandom(-1).GetRandom();
        arena.SetUpSequence(BattleDungeonController.AtLevel(fight, enemyLevel), Enemies, Numbers.maxEnemy);
        arena.OnActive();
        Player.isAction = true;
        person.StartQuest();
        if (person.barHeight > 0) run.personBar.Register(person, person.barHeight);
        person.onHurt += (_, _) => { if (person.isDead) OnLastHit(); };
        Begin();
    }

    /// <summary>The fight has begun: what counts now.</summary>
    protected abstract void Begin();

    /// <summary>The person has taken all hits that they bear; or the cage has, that takes them instead.</summary>
    protected virtual void OnLastHit() { }

    // The end: the first one counts, and it waits while the hunters lie on the ground

    protected void Succeed() => End(async () =>
    {
        if (!IsDone) run.KeepOffer([], deals: 0);
        person.Win();
        await Talk(dialogKeys, avatar);
        var chosen = new TaskCompletionSource<List<BuffData>>();
        BuffSelectPanel.Create(panel => panel.SetUp(1, OfferedCards, chosen.SetResult));
        foreach (var card in await chosen.Task) run.AddBuff(card);
    }).Forget();

    protected void Fail() => End(async () =>
    {
        run.Fine(Numbers.hpFine);
        run.Advance();   // whoever closes the game over it has paid, and is not asked again
        await Tasks.Delay(Pause, run.Lifespan);
        await Talk(["SideQuest/MissionFail"], "none");
    }).Forget();

    async Task End(Func<Task> farewell)
    {
        if (isOver) return;
        isOver = true;
        await UntilTheyStand();
        DungeonGameUI.Instance!.timer.Clear();
        StopFight();
        DungeonGameUI.Instance!.SetActiveInput(false);
        await farewell();
        await UntilTheyStand();
        onDone();
    }

    /// <summary>In sight, and nobody has paused, or they would get their controls back while they are spoken to.</summary>
    TaskWait UntilTheyStand() => Tasks.Until(() => !run.isLost && !SettingsPanel.IsSeen && !LevelLoading.Instance.IsShown, run.Lifespan);

    void StopFight()
    {
        run.enemyTarget = Player;
        Player.isAction = false;
        run.personBar.Object.Hide();
        DungeonGameUI.Instance!.questStrip.Hide();
        arena.Clear();
        HealthBarSpawner.Instance?.ClearAll();
        EnemyAddressableSpawner.Instance?.ClearAll();
    }

    static async Task Talk(List<string> lines, string speaker)
    {
        var isSaid = new TaskCompletionSource();
        (await DialogBox.CreateAsync()).SetUp(lines, isSaid.SetResult, speaker);
        await isSaid.Task;
    }

    /// <summary>Nothing of it is left on the stage.</summary>
    public void Clear()
    {
        isOver = true;
        if (arena != null) arena.onDone -= Succeed;
        if (person != null) person.Object.Destroy();
    }
}
