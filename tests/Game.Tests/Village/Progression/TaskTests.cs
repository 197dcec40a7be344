/*
 * Checks which tasks of CampaignTaskCollectionSO count which happenings: static events raised
 * through reflection, a real kill in an arena, and the login that Init itself counts. The event
 * and kill tests compare the ids of the tasks whose progress is exactly 1 with an expected list,
 * so a missing task, a surplus one and a double count all fail. Tasks listen to static events that
 * outlive a test, which is why those two tests clear their tasks before they end.
 */
using System.Reflection;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Props;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.Objectives;
using Game.Tests.Core.Data;
using Game.Tests.Fight;
using Game.Village.Blacksmith.Forge;
using Game.Village.Blacksmith.Wishes;
using Game.Village.Progression;

namespace Game.Tests.Village.Progression;

public sealed class TaskTests
{
    /// <summary>
    /// The two quests differ only in their type, which decides whether onQuestFinished counts for
    /// task 28 or for task 29.
    /// </summary>
    static readonly DiduzaQuest daily = new() { type = (int)TaskOwner.ClanDaily }, challenge = new() { type = (int)TaskOwner.ClanChallenge };

    /// <summary>Events of the game, and the tasks that count them.</summary>
    public static TheoryData<Type, string, object?[], int[]> Events => new()
    {
        { typeof(CombinePanel), "onCombine", [null], [17] },
        { typeof(CraftPanel), "onCraft", [null], [18, 19] },
        { typeof(EvolutionPanel), "onEvolve", [null], [19, 21] },
        { typeof(EnhancePanel), "onEnhance", [null], [20] },
        { typeof(RerollPanel), "onReroll", [null], [22] },
        { typeof(Wishing), "onGacha", [], [23] },
        { typeof(BuffSelectPanel), "onCardSelected", [], [24] },
        { typeof(BonusBuffSelectPanel), "onCardSelected", [], [24] },
        { typeof(BattleDungeonController), "onDungeonEnter", [], [25] },
        { typeof(BattleDungeonController), "onStageEnded", [3, 2], [31] },
        { typeof(BattleDungeonController), "onStageEnded", [3, 1], [] },
        { typeof(CampaignGameController), "onStageEnded", [], [26] },
        { typeof(CampaignTaskManager), "onCompaignTaskCompleted", [null], [27] },
        { typeof(DiduzaQuest), "onQuestFinished", [daily], [28] },
        { typeof(DiduzaQuest), "onQuestFinished", [challenge], [29] },
        { typeof(GoldChest), "onChestBroke", [new GoldChest { chestType = GoldChest.ChestType.GoldenChest }], [32] },
        { typeof(GoldChest), "onChestBroke", [new GoldChest()], [] },
    };

    /// <summary>
    /// Every task is set up with the parameters 3 and 2. That is why onStageEnded with 3, 2 counts
    /// for task 31 while 3, 1 counts for none.
    /// </summary>
    [Theory, MemberData(nameof(Events))]
    public void Event_counts_once_and_only_for_its_tasks(Type owner, string eventName, object?[] what, int[] counting)
    {
        using var player = Player.Start();
        // Task 30 is left out because it counts the login during Init, without any event. Init
        // runs twice on purpose: a task that subscribed twice would reach 2 on a single event.
        var tasks = Enumerable.Range(0, CampaignTaskCollectionSO.Count).Where(static id => id != 30)
            .Select(static id => CampaignTaskCollectionSO.GetTask(id).SetUp([3, 2]).Init().Init()).ToList();
        Raise();
        Assert.Equal(counting, tasks.Where(static task => task.progress == 1).Select(static task => task.id));

        // After Clear a second event must change nothing, so progress stays at 1 and no InTimeTask
        // ends up finished.
        foreach (var task in tasks) task.Clear();
        Raise();
        Assert.DoesNotContain(tasks, static task => task.progress > 1 || task is InTimeTask { isFinished: true });

        // An event's delegate is stored in a private static field of the same name, and it is null
        // while nobody listens; then nothing is invoked.
        void Raise() => ((Delegate?)owner.GetField(eventName, BindingFlags.Static | BindingFlags.NonPublic)!.GetValue(null))?.DynamicInvoke(what);
    }

    /// <summary>
    /// Comparing the rows shows what separates the tasks: 1 goes with Zeduz and 2 with Rovo, 9
    /// appears only for the archer, and 3 only when the skill is not 0.
    /// </summary>
    [Theory]
    [InlineData("GoblinSoldier", PlayerController.Zeduz, 0, new[] { 0, 1, 7, 8 })]
    [InlineData("GoblinArcher", PlayerController.Rovo, 0, new[] { 0, 2, 7, 9 })]
    [InlineData("GiantSoldier", PlayerController.Zeduz, 2, new[] { 0, 1, 3, 4, 7, 8 })]
    [InlineData("GoblinBomber", PlayerController.Zeduz, 1, new[] { 0, 1, 3, 7, 12 })]
    public void Kill_counts_for_the_tasks_of_its_enemy_hunter_and_skill(string enemy, int hunter, int skill, int[] counting)
    {
        using var arena = new Arena();
        if (arena.Player.currentCharacter != hunter) Assert.True(arena.RunUntil(arena.Player.ChangeCharacter, 20), "no swap");
        var victim = arena.WaitForEntrance(arena.Spawn(enemy, 3));
        var tasks = Enumerable.Range(0, 15).Select(static id => CampaignTaskCollectionSO.GetTask(id).SetUp([3]).Init()).ToList();
        // With one health point left, the single attack below is sure to be the kill.
        victim.currentHp = 1;
        arena.Player.GetAttackHandler().Attack(victim, isFinalAttack: false, isUpdate: false, hit: null, skillType: skill);
        // Task 0 is in every expected list, so its progress tells that the kill has been counted
        // and the others can be compared.
        Assert.True(arena.RunUntil(() => tasks[0].progress == 1, 3), "no task counts it");
        Assert.Equal(counting, tasks.Where(static task => task.progress == 1).Select(static task => task.id));
        foreach (var task in tasks) task.Clear();
    }

    [Fact]
    public void Login_counts_once_per_game_day()
    {
        using var player = Player.Start();
        // The second Init on the same day must not count the login again.
        var login = CampaignTaskCollectionSO.GetTask(30).SetUp([3]).Init().Init();
        Assert.Equal(1, login.progress);

        player.Profile.loginCountOfDay = 1;   // the second start of the day
        // Stands for a task loaded from a save with its progress; as loginCountOfDay is no longer
        // 0, Init leaves it at 1.
        var restored = login.SetUp([3]);
        restored.progress = 1;
        Assert.Equal(1, restored.Init().progress);

        player.Now = player.Now.AddDays(1);
        player.Profile.loginCountOfDay = 0;
        Assert.Equal(2, restored.Init().progress);
    }

    [Fact]
    public void Every_enemy_has_its_own_name_for_counting_kills()
    {
        var kinds = typeof(EnemyController).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(EnemyController)) && !type.IsAbstract);
        // Compares in both directions: a concrete enemy without a name fails, and so does a name
        // without an enemy. Sorting is needed because neither side promises an order.
        Assert.Equal(kinds.OrderBy(static type => type.Name), KillNames.All.Keys.OrderBy(static type => type.Name));
        Assert.Distinct(KillNames.All.Values);
    }
}
