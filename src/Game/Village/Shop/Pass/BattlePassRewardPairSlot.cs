using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Kit;
using Game.Shell.Rewards;

namespace Game.Village.Shop.Pass;

/// <summary>A level of the pass with its one or two rewards.</summary>
public sealed class BattlePassRewardPairSlot : Component
{
    static readonly Color LitColor = Color.Parse("#5fcfa8"), DarkColor = Color.Parse("#2b2f57");   // of the cord

    BattlePassSaveData.RewardData? row;
    ItemView? clicked;   // the reward that was clicked last

    public LevelLantern lantern = null!;

    /// <summary>The slot's part of the cord that connects the lanterns of all levels.</summary>
    public Flat cord = null!;
    public List<ItemView> itemIcons = [];

    /// <summary>The width of the slot with one reward, and with two, in canvas units.</summary>
    public float singleWidth = 156, pairWidth = 300;

    /// <param name="isLit">The player has reached the level.</param>
    /// <param name="isReady">The rewards can be claimed now.</param>
    /// <param name="onClaim">Called for each click on a reward, even if it cannot be claimed.</param>
    public void SetUp(int level, BattlePassSaveData.RewardData row, bool isLit, bool isReady, Action onClaim)
    {
        this.row = row;
        lantern.SetUp(level, isLit, SeasonLook.HasSkin(level));
        cord.color = isLit ? LitColor : DarkColor;
        ((Rect)Object.Placement!).Width = row.rewards.Length > 1 ? pairWidth : singleWidth;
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

    /// <summary>Shows details of the reward that was clicked.</summary>
    public void Preview()
    {
        if (clicked is { Item: { } item } && row != null) ItemDetails.Of(item.GetItem())?.Invoke(item.GetItem(), clicked.Amount);
    }
}
