using Engine.Interface;
using Engine.Objects;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Village.Shop.Offers;

/// <summary>A pack of a growth fund, drawn as a tree: its rewards, and its price until the player has bought it.</summary>
public sealed class GrowRewardPackManager : Component, IOnPurchased
{
    public CellList rewardList = null!;

    /// <summary>Sells the pack. Null for the free one.</summary>
    public PriceButton? buy;

    GrowPackData growPackData = null!;
    Cells<int, FundReward>? cells;

    static GrowPackGroupData Funds => DataManager.Instance.growPackSaveData;

    public void SetUp(GrowPackData pack)
    {
        growPackData = pack;
        if (!pack.isUnlocked) buy?.SetUp(pack.id, this);
        else buy?.Object.Hide();
        cells ??= rewardList.Bind<int, FundReward>((view, tier) =>
            view.SetUp(growPackData.RewardOf(tier), growPackData.tierClaimState[tier], growPackData.IsReady(tier), () => Claim(tier)));
        cells.Items = Enumerable.Range(0, pack.Offer.data.Length);
    }

    /// <summary>Claims all available rewards of the pack. If the clicked one is not available, shows its details.</summary>
    void Claim(int clickedTier)
    {
        if (!growPackData.IsReady(clickedTier))
        {
            var (item, amount) = (growPackData.RewardOf(clickedTier).item, growPackData.RewardOf(clickedTier).amount);
            ItemDetails.Of(item)?.Invoke(item, amount);
            return;
        }
        var wasOpen = Funds.IsSecondOpen;
        SoundManager.Play("GrowRewardPackManager.claimSFX");
        foreach (var tier in cells!.Shown)
            if (Funds.Claim(growPackData, tier) is { } reward) FlyingPictures.Send(reward, cells.CellOf(tier)!.Object);
        cells.Refresh();
        PressFilter.MeaningChanged();
        if (!wasOpen && Funds.IsSecondOpen) Object.Owner<GrowPackPanel>()?.AnnounceSecond();
    }

    /// <summary>Unlocks the pack and grants its honour. The player claims the rewards later.</summary>
    void IOnPurchased.OnPurchaseCompleted(string productId)
    {
        if (productId != growPackData.id) return;
        var honour = GrowPackGroupData.Unlock(growPackData);
        RewardPanel.Create(panel => panel.SetUp(honour));
        if (!IsDestroyed) SetUp(growPackData);
    }
}
