using Game.Core.Data;
using Game.Core.Data.Remote;
using Game.Core.Registry;

namespace Game.Village.Shop.Holidays;

/// <summary>What a holiday brings besides its looks.</summary>
/// <param name="FirstDungeon">The first of its three dungeons.</param>
/// <param name="Set">The last four digits of its outfits and weapons.</param>
/// <param name="SkinPack">The product that holds both outfits.</param>
/// <param name="Simple">How the ids of the candy shop's first shelf begin; the second shelf's: <paramref name="Epic"/>.</param>
public sealed record Holiday(HolidayEventType Event, int FirstDungeon, string Set, string SkinPack, Place Place, CurrencyType Candy, string Simple, string Epic)
{
    const int SkinEntry = 3;

    public static readonly Holiday
        Halloween = new(
            HolidayEventType.Halloween, 100, "0408", "halloween_bundle_skin", Place.Halloween,
            CurrencyType.candy, "halloween_candy_0", "halloween_candy_1"),
        Christmas = new(
            HolidayEventType.Chirstmas, 200, "0412", "christmas_bundle_skin", Place.Christmas,
            CurrencyType.xmasCandy, "xmas_candy_0", "xmas_candy_1");

    static ShopItemScriptableObject Shop => SheetDataManager.Instance.shopItemData;

    /// <summary>Its baskets, then the outfits.</summary>
    public List<ShopButtonData> Packs => Event == HolidayEventType.Halloween ? Shop.halloweenEvent : Shop.xmasEvent;

    public List<ShopButtonData> CandyShop => Event == HolidayEventType.Halloween ? Shop.halloweenShopEvent : Shop.xmasShopEvent;

    public ShopButtonData Outfits => Packs[SkinEntry];

    public bool HasOutfits => DataManager.Instance.userSaveData.transactionData.GetLatestReceipt(SkinPack) != null;

    /// <summary>Its dungeons ask first whether to play them or to send the hunters alone.</summary>
    public bool HasRaids => Event == HolidayEventType.Chirstmas;
}
