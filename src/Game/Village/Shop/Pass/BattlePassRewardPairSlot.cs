using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Kit;
using Game.Shell.Rewards;

namespace Game.Village.Shop.Pass;

/// <summary>A level's lantern, and its one or two rewards below.</summary>
public sealed class BattlePassRewardPairSlot : Component
{
    static readonly Color Lit = Color.Parse("#5fcfa8"), Dark = Color.Parse("#2b2f57");

    BattlePassSaveData.RewardData? row;
    ItemView? clicked;

    public LevelLantern lantern = null!;

    /// <summary>Its piece of the cord.</summary>
    public Flat cord = null!;
    public List<ItemView> itemIcons = [];

    /// <summary>Its width with one reward and with two.</summary>
    public float single = 156, pair = 300;

    /// <param name="isReady">It can be taken now.</param>
    public void SetUp(int level, BattlePassSaveData.RewardData row, bool isLit, bool isReady, Action onClaim)
    {
        this.row = row;
        lantern.SetUp(level, isLit, SeasonLook.IsPrize(level));
        cord.color = isLit ? Lit : Dark;
        ((Rect)Object.Placement!).Width = row.rewards.Length > 1 ? pair : single;
        itemIcons.Fill(row.rewards, (icon, reward) =>
        {
            icon.SetUp(reward.item, reward.amount);
            if (reward.amount == 1) icon.Look.Count = "";
            (icon.Look.Claimed, icon.Look.Locked, icon.Look.IsNew) = (row.isClaimed, !isLit, isReady);
            icon.onClick = _ =>
            {
                clicked = icon;
                onClaim();
            };
        });
    }

    /// <summary>Tells more about the reward that was pressed.</summary>
    public void Preview()
    {
        if (clicked is { Item: { } item } && row != null) ItemDetails.Of(item.GetItem())?.Invoke(item.GetItem(), clicked.Amount);
    }
}
