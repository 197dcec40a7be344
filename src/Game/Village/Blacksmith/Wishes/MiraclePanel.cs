using Engine.Drawing;
using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>The wish list: legend wishes bring the scrolls on it more often than others.</summary>
public sealed class MiraclePanel : SinglePanel<MiraclePanel>
{
    /// <summary>The slots of the wish list. A click on a scroll removes it.</summary>
    public List<ItemView> wishListSlotIcons = [];

    /// <summary>The scrolls that are not on the wish list. A click on one adds it.</summary>
    public CellList premiumPoolIcons = null!;

    /// <summary>How many slots are filled.</summary>
    public Label countText = null!;

    Cells<RewardInfo, ItemView>? pool;

    static List<RewardInfo> WishList => DataManager.Instance.miracleList;

    bool IsFull => WishList.Count >= wishListSlotIcons.Count;

    public void SetUp(Action onClosed)
    {
        Wishing.Init();
        WhenClosed(onClosed);
        foreach (var slot in wishListSlotIcons) slot.onClick = Remove;
        pool ??= premiumPoolIcons.Bind<RewardInfo, ItemView>((card, entry) =>
        {
            card.SetUp(ItemOf(entry));
            (card.Look.Count, card.Look.Locked) = ("", IsFull);
        }, Add);
        Show();
    }

    public override void Refresh() => ShowSlotsAndPool();

    static ScrollBlueprint ItemOf(RewardInfo entry) => ScrollBlueprint.Preview(ItemData.Of(entry.id));

    internal static Sprite? IconOf(RewardInfo entry) => ItemOf(entry).Picture;

    void ShowSlotsAndPool()
    {
        for (var i = 0; i < wishListSlotIcons.Count; i++)
        {
            wishListSlotIcons[i].SetUp(i < WishList.Count ? ItemOf(WishList[i]) : null);
            wishListSlotIcons[i].Look.Count = "";
            wishListSlotIcons[i].Get<Button>()!.Selectable = i < WishList.Count;   // an empty slot does nothing
            if (i >= WishList.Count) wishListSlotIcons[i].Look.Icon = SpriteLibrary.Get("ui/sign-plus");
        }
        pool!.Items = DataManager.Instance.premiumGachaPools!;
        countText.Text = string.Format(LocalizationHandler.GetText("GachaPanel/Chosen"), WishList.Count, wishListSlotIcons.Count);
    }

    /// <summary>Moves a scroll from the pool to the wish list. If the list is full, says so.</summary>
    void Add(RewardInfo entry)
    {
        if (IsFull)
        {
            QuickMessagePopup.Say(LocalizationHandler.GetText("GachaPanel/ListFull"));
            return;
        }
        Wishing.AddToWishList(entry);
        PressFilter.MeaningChanged();   // the next scroll has moved to this place
        SoundManager.Play("GachaPanel.craneSFX");
        SoundManager.Play("MiraclePanel.hangSFX");
        ShowSlotsAndPool();
    }

    /// <summary>Moves the scroll of a slot back to the pool.</summary>
    void Remove(ItemView slot)
    {
        var place = wishListSlotIcons.IndexOf(slot);
        if (place >= WishList.Count) return;
        Wishing.RemoveFromWishList(WishList[place]);
        PressFilter.MeaningChanged();
        SoundManager.Play("MiraclePanel.takeSFX");
        ShowSlotsAndPool();
    }
}
