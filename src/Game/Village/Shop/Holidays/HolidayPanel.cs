using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Data;
using Game.Journey.DungeonModes.Raids;
using Game.Journey.DungeonModes.Select;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;
using Game.Village.DressingRoom;
using Game.Village.Shop.Pass;

namespace Game.Village.Shop.Holidays;

/// <summary>A holiday's screen: three dungeons, both hunters in the holiday outfits, and the buttons of its two shops.</summary>
public abstract class HolidayPanel<T> : SinglePanel<T>, IOnPurchased, IShowsRaidResult where T : HolidayPanel<T>
{
    public List<HalloweenDungeonButton> buttons = [];   // start the three dungeons
    public SkeletonGraphic zeduz = null!, rovo = null!;

    /// <summary>The contents of the pack with the outfits.</summary>
    public RewardStripView rewardView = null!;

    /// <summary>Sells the outfits.</summary>
    public PriceButton purchaseBtn = null!;

    /// <summary>Leads to the outfits in the dressing room. Replaces the purchase button once the player owns them.</summary>
    public GameObject equipBtn = null!;

    /// <summary>The time until the holiday ends. The screen closes then.</summary>
    public Countdown untilEnd = null!;

    bool isStarted;   // a dungeon is already starting

    protected abstract Holiday Holiday { get; }

    /// <summary>Opens the screen, or updates it if it is already open.</summary>
    public void SetUp()
    {
        isStarted = false;
        HunterOutfit.Dress(zeduz, "0600" + Holiday.Set, "0702" + Holiday.Set);
        HunterOutfit.Dress(rovo, "0601" + Holiday.Set, "0703" + Holiday.Set);
        if (HolidayCalendar.End is { } end) untilEnd.Until(end, EndHoliday);
        if (IsOpen)
        {
            Refresh();
            return;
        }
        SoundManager.Play("HolidayPanel.openSFX");
        Show();
    }

    /// <summary>
    /// Closes the screen, the shop that sells candy, and the question about a dungeon: candy and a run started later would be of no
    /// use before next year. The shop that takes candy may stay open.
    /// </summary>
    void EndHoliday()
    {
        ConfirmPlayDungeonPanel.Instance?.Close();
        HalloweenBundlePanel.Instance?.Close();
        Close();
    }

    public override void Refresh()
    {
        for (var i = 0; i < buttons.Count; i++) buttons[i].SetUp(Holiday, i, TryStart);
        var furthest = buttons.FindLast(static dungeon => dungeon.IsUnlocked);
        foreach (var dungeon in buttons) dungeon.Get<Button>()!.IsMain = dungeon == furthest;
        rewardView.SetUp(PackContents.Of(Holiday.Outfits));
        ShowOutfits();
    }

    /// <summary>Whether a dungeon may start. True only for the first call, so that quick presses do not start two.</summary>
    bool TryStart()
    {
        if (isStarted) return false;
        return isStarted = true;
    }

    /// <summary>Shows the button that sells the outfits, or the one that leads to them if the player owns them.</summary>
    void ShowOutfits()
    {
        equipBtn.Shown = Holiday.HasOutfits;
        purchaseBtn.confirmKey = ItemDetails.KeyOf(ItemData.Of("0600" + Holiday.Set));
        purchaseBtn.SetUp(Holiday.SkinPack, this);
        purchaseBtn.Object.Shown = !Holiday.HasOutfits;
    }

    void IOnPurchased.OnPurchaseCompleted(string productId)
    {
        if (Holiday.HasOutfits) return;
        PackContents.Grant(PackContents.Of(Holiday.Outfits), Holiday.Place, productId);
        if (IsDestroyed) return;
        purchaseBtn.Object.Hide();
        equipBtn.Show();
    }

    /// <summary>Closes the screen and opens the skins in the dressing room.</summary>
    public void EquipSkin()
    {
        Close();
        Inventory.Create(static room =>
        {
            room.SetUp();
            room.Open(InventoryTab.Skin);
        });
    }

    /// <summary>Shows both hunters in the outfits, with a button to try them on.</summary>
    public void PreviewSkin() =>
        PreviewBattlePassPanel.Create(panel => panel.SetUp(Holiday.Set, "shop/season-lantern", HolidaysFeature.HolidayEvent));

    /// <summary>Opens the shop for bundles.</summary>
    public void ShowBundleShop() => HalloweenBundlePanel.Create(panel => panel.SetUp(Holiday));

    /// <summary>Opens the shop in which everything costs candy.</summary>
    public void ShowEventShop() => HalloweenShopPanel.Create(panel => panel.SetUp(Holiday));
}

public sealed class HalloweenPanel : HolidayPanel<HalloweenPanel>
{
    protected override Holiday Holiday => Holiday.Halloween;
}

public sealed class ChristmasPanel : HolidayPanel<ChristmasPanel>
{
    protected override Holiday Holiday => Holiday.Christmas;
}
