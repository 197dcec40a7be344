using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Shell.Kit;
using Game.Shell.Services;

namespace Game.Village.Shop.Wheel;

/// <summary>A pack of tickets for the lucky wheel with its price, which is in gems if the store does not sell it.</summary>
public sealed class TicketBundle : Component, IOnPurchased
{
    public Image picture = null!;
    public Label amountText = null!, honourText = null!;

    /// <summary>Holds the honour that comes with the pack. Hidden if there is none.</summary>
    public GameObject honour = null!;
    public PriceButton buy = null!;

    ShopButtonData data = null!;

    public void SetUp(ShopButtonData data)
    {
        this.data = data;
        picture.Sprite = SpriteLibrary.Get($"icons/shop/{data.id}");
        amountText.Text = GameUtility.Amount(PackContents.AmountOf(data.listItem[0]));
        honour.Shown = data.honor > 0;
        honourText.Text = GameUtility.Amount(data.honor);
        if (Store.PriceOf(data.id!) is null) buy.SetUp(data.price, CurrencyType.gem, Place.LuckyWheel, Grant);
        else buy.SetUp(data.id!, this);
    }

    void IOnPurchased.OnPurchaseCompleted(string productId) => Grant();

    /// <summary>Grants, saves and shows the tickets and the honour.</summary>
    void Grant() => PackContents.Grant(PackContents.Of(data), Place.LuckyWheel, data.id);
}
