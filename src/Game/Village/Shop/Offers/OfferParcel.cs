using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;

namespace Game.Village.Shop.Offers;

/// <summary>One of the three parcels on the string: taken, on offer, or still behind its lock.</summary>
public sealed class OfferParcel : Component
{
    public Image paper = null!, picture = null!;
    public GameObject locked = null!, taken = null!, glow = null!;

    /// <param name="ahead">How many parcels come before it; below 0 it is taken.</param>
    public void SetUp(string product, int ahead)
    {
        var isLit = ahead == 0;
        picture.Sprite = SpriteLibrary.Get($"icons/shop/{product}");
        picture.color = Color.White.WithAlpha(isLit ? 1 : 0.6f);
        paper.Sprite = SpriteLibrary.Get(isLit ? "shop/parcel-lit" : "shop/parcel-later");
        var size = (Rect)paper.Object.Placement!;
        size.Size = paper.NativeSize;
        ((Rect)picture.Object.Placement!).Size = size.Size * 0.76f;
        (locked.Shown, taken.Shown, glow.Shown) = (ahead > 0, ahead < 0, isLit);
    }
}
