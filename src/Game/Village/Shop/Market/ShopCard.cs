using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Rewards;

namespace Game.Village.Shop.Market;

/// <summary>Shows a pack with its price. The parts that may be null are left out where they are not needed.</summary>
public sealed class ShopCard : Component
{
    const float SoldAlpha = 0.45f;   // opacity of a sold-out pack

    public Image picture = null!;
    public PriceButton priceBtn = null!;   // first asks for confirmation; takes free packs at once

    /// <summary>The pack's name, or that it is sold out.</summary>
    public Label? nameTmp;

    /// <summary>The amount of the pack's first item, including doubling.</summary>
    public Label? numberTmp;

    /// <summary>The amount without doubling. Hidden unless this purchase gives twice as much.</summary>
    public Label? oldNumberTmp;

    /// <summary>The tag "×2". Hidden unless this purchase gives twice as much.</summary>
    public GameObject? x2TagObj;

    /// <summary>The format of the amount in <see cref="numberTmp"/>, such as "× {0}".</summary>
    public string counted = "{0}";

    /// <summary>All items of the pack with their amounts.</summary>
    public List<ItemLine> lines = [];

    /// <summary>The sheet with name and amounts. It fades when the pack is sold out.</summary>
    public FadeGroup? paper;

    /// <summary>Marks a free pack that can be taken now.</summary>
    public GameObject? notice;

    static readonly Color DoubledColor = Color.Parse("#b8402c");   // of a doubled amount

    /// <summary>Shows a pack. Its button opens <see cref="ConfirmMultiBuyPanel"/>, or takes a free pack at once.</summary>
    /// <param name="onBought">Called after a purchase, and when a sold-out pack comes back.</param>
    public void SetUp(ShopOffer offer, Action onBought)
    {
        picture.Sprite = SpriteLibrary.Get(offer.Picture);
        nameTmp?.Text = offer.IsSold ? LocalizationHandler.GetText("ShopPanel/SoldOut") : offer.Name;
        var first = offer.Pack.listItem[0];
        numberTmp?.Text = string.Format(counted, GameUtility.Amount(offer.AmountOf(first)));
        numberTmp?.color = offer.IsDoubled ? DoubledColor : Palette.Ink;
        x2TagObj?.Shown = offer.IsDoubled;
        oldNumberTmp?.Object.Shown = offer.IsDoubled;
        oldNumberTmp?.Text = GameUtility.Amount(PackContents.Amount(first.quantity));
        lines.Fill(offer.Pack.listItem, (line, item) => line.SetUp(item.id, offer.AmountOf(item)));
        paper?.alpha = offer.IsSold ? SoldAlpha : 1;
        notice?.Shown = offer is { IsFree: true, IsSold: false };
        priceBtn.Get<TagLook>()!.Kind = offer.IsFree ? TagKind.Jade : TagKind.Indigo;
        offer.SetUp(priceBtn, onBought);
        priceBtn.mayPay = offer.IsFree ? null : () => !priceBtn.CanPay || Ask();

        bool Ask()
        {
            ConfirmMultiBuyPanel.Create(panel => panel.SetUp(nameTmp is null ? offer.ItemName : offer.Name, offer, onBought));
            return false;
        }
    }
}

/// <summary>Shows an item's picture and amount. Pointing at it shows its name, a click its details.</summary>
public sealed class ItemLine : Component, IHasTooltip, IPointerClick
{
    public Image? icon;
    public Label? number;

    ItemData? item;

    public void SetUp(string id, int amount)
    {
        item = ItemData.Of(id);
        icon?.Sprite = item.Picture;
        number?.Text = GameUtility.Amount(amount);
    }

    string? IHasTooltip.Tooltip => item is null ? null : ItemDetails.FullNameOf(item);

    void IPointerClick.OnPointerClick(Pointer? pointer)
    {
        if (item != null) ItemDetails.Of(item)?.Invoke(item, 1);
    }
}
