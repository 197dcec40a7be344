using System.Reflection;
using Game.Fight.Enemies;
using Game.Journey.Campaign.Props;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.Objectives;
using Game.Tests.Core.Data;
using Game.Village.Blacksmith.Forge;
using Game.Village.Blacksmith.Wishes;
using Game.Village.Progression;

namespace Game.Tests.Village.Progression;

public sealed class TaskTests
{
    static readonly DiduzaQuest daily = new() { type = (int)TaskOwner.ClanDaily }, challenge = new() { type = (int)TaskOwner.ClanChallenge };

    /// <summary>Everything that happens once, and the tasks that count it.</summary>
    public static TheoryData<Type, string, object?[], int[]> Deeds => new()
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

    [Theory, MemberData(nameof(Deeds))]
    public void Each_deed_counts_once_for_the_tasks_that_name_it(Type owner, string happening, object?[] what, int[] counting)
    {
        using var player = Player.Start();
        var tasks = Enumerable.Range(0, CampaignTaskCollectionSO.Count).Where(static id => id != 30)
            .Select(static id => CampaignTaskCollectionSO.GetTask(id).SetUp([3, 2]).Init().Init()).ToList();
        Raise();
        Assert.Equal(counting, tasks.Where(static task => task.progress == 1).Select(static task => task.id));

        foreach (var task in tasks) task.Clear();
        Raise();
        Assert.DoesNotContain(tasks, static task => task.progress > 1 || task is InTimeTask { isFinished: true });

        void Raise() => ((Delegate?)owner.GetField(happening, BindingFlags.Static | BindingFlags.NonPublic)!.GetValue(null))?.DynamicInvoke(what);
    }

    [Fact]
    public void A_login_counts_once_a_game_day_however_often_the_game_is_started()
    {
        using var player = Player.Start();
        var login = CampaignTaskCollectionSO.GetTask(30).SetUp([3]).Init().Init();
        Assert.Equal(1, login.progress);

        player.Profile.loginCountOfDay = 1;   // the second start of the day
        var restored = login.SetUp([3]);
        restored.progress = 1;
        Assert.Equal(1, restored.Init().progress);

        player.Now = player.Now.AddDays(1);
        player.Profile.loginCountOfDay = 0;
        Assert.Equal(2, restored.Init().progress);
    }

    [Fact]
    public void Every_enemy_is_counted_under_a_name_of_its_own()
    {
        var kinds = typeof(EnemyController).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(EnemyController)) && !type.IsAbstract);
        Assert.Equal(kinds.OrderBy(static type => type.Name), KillNames.All.Keys.OrderBy(static type => type.Name));
        Assert.Distinct(KillNames.All.Values);
    }
}
