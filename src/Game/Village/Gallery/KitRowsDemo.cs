using Engine.Drawing;
using Engine.Objects;
using Game.Core.Data;
using Game.Shell.Kit;

namespace Game.Village.Gallery;

/// <summary>Fills the third page of the developers' scene "KitSheet" with example rows.</summary>
public sealed class KitRowsDemo : Component
{
    /// <summary>A goal in the example list.</summary>
    sealed record Goal(string Text, int Done, int Target, string RewardId)
    {
        public bool IsClaimed { get; set; }
    }

    static readonly string[] playerNames = ["Lanternfox", "Old Turtle", "Papercut", "Quiet Heron", "Moth and Moon", "Tea at Dusk"];

    public CellList goals = null!;   // example goals with rewards
    public CellList ranks = null!;   // an example leaderboard

    protected override void OnStart()
    {
        KitDemo.ReadTables();
        Sprite sword = SpriteLibrary.Get("ui/icon-sword"), tower = SpriteLibrary.Get("ui/icon-tower");
        List<Goal> all =
        [
            new("Defeat 30 enemies", 30, 30, "100"),
            new("Win 4 campaign stages", 3, 4, "04000001"),
            new("Defeat 20 enemies with the bow", 20, 20, "04000000") { IsClaimed = true },
        ];
        Cells<Goal, GoalView> rows = null!;
        rows = goals.Bind<Goal, GoalView>((row, goal) =>
        {
            row.SetUp(sword, goal.Text, goal.Done, goal.Target, [RewardOf("103", 5), RewardOf(goal.RewardId, 300)], goal.IsClaimed, Claim);

            void Claim()
            {
                row.rewards.FlyToCounters();
                goal.IsClaimed = true;
                rows.Refresh();
            }
        });
        rows.Order = static (a, b) => SortKey(a).CompareTo(SortKey(b));
        rows.Items = all;
        var places = ranks.Bind<int, RankView>((row, place) => row.SetUp(place, playerNames[place - 1], (tower, $"{290 - 8 * place}")));
        places.Items = Enumerable.Range(1, playerNames.Length);
    }

    /// <summary>Sorts goals that can be claimed to the top, and claimed ones to the end.</summary>
    static int SortKey(Goal goal) => goal.IsClaimed ? 2 : goal.Done >= goal.Target ? 0 : 1;

    static RewardPackage RewardOf(string itemId, int amount) => new(ItemData.Of(itemId), amount);
}
