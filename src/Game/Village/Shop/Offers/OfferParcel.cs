using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Popups;
using Game.Shell.Rewards;

namespace Game.Village.Shop.Offers;

/// <summary>
/// One of the three special offers: taken, current or locked. Pointing at it or selecting it shows its items; a press on a
/// locked one tells when it will be offered.
/// </summary>
public sealed class OfferParcel : Component, IHasTooltip, IPointerClick, ISelectable
{
    /// <summary>The wrapping paper behind the picture. It is brighter for the current offer.</summary>
    public Image paper = null!;

    /// <summary>The picture of the offer.</summary>
    public Image picture = null!;

    /// <summary>Mark an offer that comes later, one that the player already has, and the current one.</summary>
    public GameObject locked = null!, taken = null!, glow = null!;

    string goods = "";   // the names of its items

    string? IHasTooltip.Tooltip => goods;

    /// <param name="product">The product id, after which the picture is named.</param>
    /// <param name="ahead">How many offers come before this one: 0 for the current one, below 0 if it is taken.</param>
    public void SetUp(string product, IEnumerable<RewardPackage> goods, int ahead)
    {
        this.goods = ItemDetails.ListOf(goods);
        var isLit = ahead == 0;
        picture.Sprite = SpriteLibrary.Get($"icons/shop/{product}");
        picture.color = Color.White.WithAlpha(isLit ? 1 : 0.6f);
        paper.Sprite = SpriteLibrary.Get(isLit ? "shop/parcel-lit" : "shop/parcel-later");
        var size = (Rect)paper.Object.Placement!;
        size.Size = paper.NativeSize;
        ((Rect)picture.Object.Placement!).Size = size.Size * 0.76f;
        (locked.Shown, taken.Shown, glow.Shown) = (ahead > 0, ahead < 0, isLit);
    }

    bool ISelectable.Selectable => true;
    void ISelectable.Choose() => OnPointerClick(null);

    public void OnPointerClick(Pointer? pointer) =>
        QuickMessagePopup.Say(locked.Shown ? LocalizationHandler.GetText("FirstPurchasePackPanel/Later") : goods);
}
