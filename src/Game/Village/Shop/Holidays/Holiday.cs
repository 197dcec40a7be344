using Game.Core.Data;
using Game.Core.Data.Remote;
using Game.Core.Registry;

namespace Game.Village.Shop.Holidays;

/// <summary>The dungeons, skins and packs of a holiday.</summary>
/// <param name="FirstDungeon">The id of the first of its three dungeons.</param>
/// <param name="Set">The last four digits of its skins' item ids.</param>
/// <param name="SkinPack">The product id of the pack with both outfits.</param>
/// <param name="Place">Under which the purchase of the outfits and the energy for the dungeons are logged.</param>
/// <param name="SimpleIdPart">Part of the ids of the packs on the first shelf of the candy shop.</param>
/// <param name="EpicIdPart">Part of the ids of the packs on the second shelf.</param>
public sealed record Holiday(HolidayEventType Event, int FirstDungeon, string Set, string SkinPack, Place Place, string SimpleIdPart, string EpicIdPart)
{
    const int OutfitIndex = 3;   // index of the pack with the outfits among the packs

    public static readonly Holiday
        Halloween = new(HolidayEventType.Halloween, 100, "0408", "halloween_bundle_skin", Place.Halloween, "halloween_candy_0", "halloween_candy_1"),
        Christmas = new(HolidayEventType.Chirstmas, 200, "0412", "christmas_bundle_skin", Place.Christmas, "xmas_candy_0", "xmas_candy_1");

    static ShopItemScriptableObject Shop => SheetDataManager.Instance.shopItemData;

    /// <summary>The bundles, then the pack with the outfits.</summary>
    public List<ShopButtonData> Packs => Event == HolidayEventType.Halloween ? Shop.halloweenEvent : Shop.xmasEvent;

    /// <summary>The packs that cost candy.</summary>
    public List<ShopButtonData> CandyShop => Event == HolidayEventType.Halloween ? Shop.halloweenShopEvent : Shop.xmasShopEvent;

    /// <summary>The pack with the outfits.</summary>
    public ShopButtonData Outfits => Packs[OutfitIndex];

    /// <summary>The player has bought the outfits.</summary>
    public bool HasOutfits => DataManager.Instance.userSaveData.transactionData.GetLatestReceipt(SkinPack) != null;

    /// <summary>The player can choose between playing its dungeons and sending the hunters on a raid.</summary>
    public bool HasRaids => Event == HolidayEventType.Chirstmas;
}
