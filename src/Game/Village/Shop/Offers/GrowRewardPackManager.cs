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
        (cells ??= fruits.Bind<int, GardenFruit>((fruit, tier) =>
            fruit.SetUp(growPackData.RewardOf(tier), growPackData.tierClaimState[tier], growPackData.IsReady(tier), () => Pick(fruit, tier)))).Items = Enumerable.Range(0, pack.Offer.data.Length);
    }

    /// <summary>What is not ripe, or picked already, tells more about itself.</summary>
    void Pick(GardenFruit fruit, int tier)
    {
        var wasOpen = Funds.IsSecondOpen;
        if (Funds.Claim(growPackData, tier) is not { } reward)
        {
            var item = growPackData.RewardOf(tier);
            ItemDetails.Of(item.item)?.Invoke(item.item, item.amount);
            return;
        }
        SoundManager.Play("GrowRewardPackManager.claimSFX");
        Flights.Send(reward, fruit.Object);
        cells!.Refresh();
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
