using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Hud;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>
/// A side quest: a person beside the road asks for help. If the player agrees, a small fight with a goal of its own follows.
/// Success brings a card, failure costs health, and declining costs nothing. Only one quest runs at a time.
/// </summary>
public abstract class SideQuestSO : DataAsset
{
    const int OfferedCards = 4;   // of which the player takes one after a success
    const int Pause = 500;   // after a failure, in ms; after declining it is three times as long
    const float TalkingDistance = 3.7f;   // from the person to where the hunters are asked for help, in units

    public int id;

    /// <summary>The template of the person.</summary>
    [NamesTemplate] public string npc = "";

    /// <summary>Text keys of the dialogue at the meeting. With a hunter's name before the key, the hunter speaks.</summary>
    [NamesText] public List<string> startDialogKeys = [];

    /// <summary>Text keys of the dialogue after a success. With a hunter's name before the key, the hunter speaks.</summary>
    [NamesText] public List<string> dialogKeys = [];

    /// <summary>The clip that shows the person in the dialogue.</summary>
    [NamesClip(Of = "speaker")] public string avatar = "";

    /// <summary>Text key of the goal, shown on a banner at the start of the fight and then in the HUD.</summary>
    [NamesText] public string titleKey = "";

    protected BattleDungeonController run = null!;
    protected BattleArenaZone arena = null!;
    protected SideQuestNPC person = null!;

    public SideQuestNPC Person => person;

    Action onDone = null!;   // called when the quest is over
    int enemyLevel;
    bool isOver;   // the result is certain, or the quest has been removed

    protected SideQuestConfigData Config => SheetDataManager.Instance.dungeonMapData.sideQuestConfigs[id];
    static PlayerController Player => PlayerController.Instance!;

    /// <summary>The X position of the person, in units.</summary>
    protected virtual float Place => 19;

    /// <summary>How many enemies spawn in all. Unlimited if something else ends the fight.</summary>
    protected virtual int Enemies => int.MaxValue;

    /// <summary>The enemies attack the person instead of the hunters.</summary>
    protected virtual bool IsTarget => false;

    /// <summary>
    /// The quest has succeeded, and only the thanks and the card are left. Also true at the start if the run was left before the
    /// card was taken.
    /// </summary>
    bool HasSucceeded => run.currentSave.offer != null;

    /// <summary>Puts the person on the stage. When the hunters come near, the person asks for help.</summary>
    /// <param name="onDone">Called when the quest is over, whatever its result.</param>
    public async Task Init(BattleDungeonController run, BattleArenaZone arena, int enemyLevel, Action onDone)
    {
        (this.run, this.arena, this.enemyLevel, this.onDone, isOver) = (run, arena, enemyLevel, onDone, false);
        person = Assets.Copy(await Assets.Load(npc), run.Object).Get<SideQuestNPC>()!;
        person.Position = run.FloorAt(Place);
        person.SetUp(Config.config);
        if (HasSucceeded)
        {
            run.Place(run.FloorAt(Place - TalkingDistance));
            Succeed();
            return;
        }
        var meeting = await PointTriggerSpawner.Instance!.GetAsync(1);
        meeting.SetPosition(run.FloorAt(Place - TalkingDistance));
        meeting.Register(() => OfferQuest().Forget());
        meeting.SetActive(true);
        DirectionMarker.Instance?.ShowDirection(person.Object);
    }

    /// <summary>Shows the dialogue and asks whether the player accepts the quest.</summary>
    async Task OfferQuest()
    {
        await run.UntilHuntersAreReady();   // a dash can reach the person while the pause menu opens
        run.OnCardsOffered();
        DungeonGameUI.Instance!.SetActiveInput(false);
        await Talk(startDialogKeys, avatar);
        var view = CameraController.Instance!;
        var hunters = view.Target;
        view.Target = person.Object.Find("View");
        SoundManager.Play("SideQuestSO.askSFX", id);   // each person has a sound of their own
        var helps = await SideQuestConfirmPanel.Ask($"SideQuest/Quest{id}Text", $"SideQuest/Quest{id}Reward");
        view.Target = hunters;
        DungeonGameUI.Instance.SetActiveInput(true);
        if (helps) StartQuest();
        else await Decline();
    }

    /// <summary>The player has declined. The quest ends after a short message.</summary>
    async Task Decline()
    {
        DungeonGameUI.Instance!.declinedBanner.SetUp(LocalizationHandler.GetText($"SideQuest/Quest{id}AbandonText"));
        await Tasks.Delay(3 * Pause, run.Lifespan);
        await run.UntilHuntersAreReady();
        onDone();
    }

    /// <summary>The player has accepted the quest: starts its fight.</summary>
    void StartQuest()
    {
        var goal = LocalizationHandler.GetText(titleKey);
        RankCongratPanel.Instance?.SetUp(goal);
        DungeonGameUI.Instance!.ShowQuest(id, goal);
        if (IsTarget) run.enemyTarget = person;
        var fight = SheetDataManager.Instance.dungeonMapData.GetConfig(Config.difficulty, isTower: false).GetRandom(-1).GetRandom();
        arena.SetUpSequence(fight.WithLevel(enemyLevel), Enemies, Config.maxEnemy);
        arena.OnActive();
        Player.isAction = true;
        person.StartQuest();
        if (person.barHeight > 0) run.personBar.Register(person, person.barHeight);
        person.onHurt += (_, _) => { if (person.isDead) OnLastHit(); };
        Begin();
    }

    /// <summary>Called when the fight begins: starts to watch the quest's goal.</summary>
    protected abstract void Begin();

    /// <summary>The person, or the cage around them, has taken the last possible hit.</summary>
    protected virtual void OnLastHit() { }

    // The end. Only the first result counts, and it waits while the hunters are dead

    /// <summary>Ends the quest with the person's thanks and a card of the player's choice.</summary>
    protected void Succeed() => EndQuest(async () =>
    {
        if (!HasSucceeded) run.SaveOffer([], exchanges: 0);
        person.Win();
        await Talk(dialogKeys, avatar);
        var chosen = new TaskCompletionSource<List<BuffData>>();
        BuffSelectPanel.Create(panel => panel.SetUp(1, OfferedCards, chosen.SetResult));
        foreach (var card in await chosen.Task) run.AddBuff(card);
    }).Forget();

    /// <summary>Ends the quest and takes some of both hunters' health.</summary>
    protected void Fail() => EndQuest(async () =>
    {
        Player.DecreaseHP(Config.hpFine);
        run.Advance();   // saved now, so that closing the game neither avoids the fine nor repeats the quest
        await Tasks.Delay(Pause, run.Lifespan);
        await Talk(["SideQuest/MissionFail"], "none");
    }).Forget();

    /// <summary>Stops the fight, runs the last steps of the quest and leaves it. Ignored if the quest is already over.</summary>
    /// <param name="finish">The last steps, which depend on the result.</param>
    async Task EndQuest(Func<Task> finish)
    {
        if (isOver) return;
        isOver = true;
        await run.UntilHuntersAreReady();
        DungeonGameUI.Instance!.timer.Clear();
        StopFight();
        DungeonGameUI.Instance!.SetActiveInput(false);
        await finish();
        await run.UntilHuntersAreReady();
        onDone();
    }

    /// <summary>Ends the fight and removes its enemies, with everything they have thrown.</summary>
    void StopFight()
    {
        run.enemyTarget = Player;
        Player.isAction = false;
        run.personBar.Object.Hide();
        DungeonGameUI.Instance!.questStrip.Hide();
        arena.Clear();
        Controller.ClearSpawner();
    }

    /// <summary>Shows a dialogue, and waits until the player has read it.</summary>
    static async Task Talk(List<string> lines, string speaker)
    {
        var isSaid = new TaskCompletionSource();
        (await DialogBox.CreateAsync()).SetUp(lines, isSaid.SetResult, speaker);
        await isSaid.Task;
    }

    /// <summary>Removes the quest and its person from the stage, whether the quest is over or not.</summary>
    public void Clear()
    {
        isOver = true;
        if (arena != null) arena.onDone -= Succeed;
        if (person != null) person.Object.Destroy();
    }
}
