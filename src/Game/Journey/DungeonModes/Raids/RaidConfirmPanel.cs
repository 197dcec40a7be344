using Engine.Interface;
using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.AutoPlay;
using Game.Shell.Kit;
using Game.Shell.Panels;

namespace Game.Journey.DungeonModes.Raids;

/// <summary>Asks whether to start a raid, with its price, rewards and duration, and how many are left today.</summary>
public sealed class RaidConfirmPanel : SinglePanel<RaidConfirmPanel>
{
    public Label time = null!, left = null!;   // the raid's duration; how many raids are left today
    public RewardStripView rewards = null!;
    public PriceButton start = null!;

    int dungeonId;

    /// <param name="price">In energy.</param>
    /// <param name="mayStart">Called before anything is paid; false cancels the payment.</param>
    public void SetUp(int dungeonId, int price, Func<bool> mayStart, Action onPaid)
    {
        this.dungeonId = dungeonId;
        time.Text = GameUtility.Duration(TimeSpan.FromSeconds(SheetDataManager.Instance.dungeonMapData.raidTime));
        start.mayPay = mayStart;
        start.SetUp(price, CurrencyType.energy, Place.Dungeon, () =>
        {
            Close();
            onPaid();
        });
        Show();
    }

    public override void Refresh()
    {
        rewards.SetUp(DungeonGroupSaveData.RewardsOf(dungeonId));
        left.Text = AutoUses.LeftToday;
    }
}
