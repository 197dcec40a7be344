using Engine.Interface;
using Engine.Objects;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Village.Shop.Offers;

/// <summary>One tree of the garden: its fruits, and its price until it is the player's.</summary>
public sealed class GrowRewardPackManager : Component, IOnPurchased
{
    public CellList fruits = null!;

    /// <summary>The free tree has none.</summary>
    public PriceButton? buy;

    GrowPackData growPackData = null!;
    Cells<int, GardenFruit>? cells;

    static GrowPackGroupData Funds => DataManager.Instance.growPackSaveData;

    public void SetUp(GrowPackData pack)
    {
        growPackData = pack;
        if (!pack.isUnlocked) buy?.SetUp(pack.id, this);
        else buy?.Object.Hide();
        cells ??= fruits.Bind<int, GardenFruit>((fruit, tier) =>
            fruit.SetUp(growPackData.RewardOf(tier), growPackData.tierClaimState[tier], growPackData.IsReady(tier), () => Pick(tier)));
        cells.Items = Enumerable.Range(0, pack.Offer.data.Length);
    }

    /// <summary>A ripe fruit brings all ripe ones of its tree along. What is not ripe, or picked already, tells more about itself.</summary>
    void Pick(int tapped)
    {
        if (!growPackData.IsReady(tapped))
        {
            var (item, amount) = (growPackData.RewardOf(tapped).item, growPackData.RewardOf(tapped).amount);
            ItemDetails.Of(item)?.Invoke(item, amount);
            return;
        }
        var wasOpen = Funds.IsSecondOpen;
        SoundManager.Play("GrowRewardPackManager.claimSFX");
        foreach (var tier in cells!.Shown)
            if (Funds.Claim(growPackData, tier) is { } reward) Flights.Send(reward, cells.CellOf(tier)!.Object);
        cells.Refresh();
        PressFilter.MeaningChanged();
        if (!wasOpen && Funds.IsSecondOpen) Object.Owner<GrowPackPanel>()?.TellOfSecond();
    }

    void IOnPurchased.OnPurchaseCompleted(string productId)
    {
        if (productId != growPackData.id) return;
        var honour = GrowPackGroupData.Unlock(growPackData);
        RewardPanel.Create(panel => panel.SetUp(honour));
        if (!IsDestroyed) SetUp(growPackData);
    }
}
