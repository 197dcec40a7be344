using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Village.Blacksmith.Forge;

namespace Game.Village.DressingRoom.Details;

/// <summary>Describes a material, support item or currency: its uses, how many the player owns, and where to find more.</summary>
public sealed class ResourceDetailPanel : SinglePanel<ResourceDetailPanel>
{
    const float HeightAbovePlaces = 402;   // of the popup, in canvas units
    const float PlaceHeight = 117;   // of a row in the list of places, in canvas units
    const float HeightWithoutPlaces = 324;   // of the whole popup, in canvas units

    public Rect sheet = null!;
    public ItemView itemSlot = null!;
    public Label nameText = null!, rareText = null!, ownText = null!, purposeText = null!;
    public GameObject purposeObj = null!;
    public GameObject placesText = null!;   // the heading above the list of places
    public List<DetailRow> detailRows = [];

    ItemData item = null!;
    int amount;   // how many the player owns
    int require;   // how many the smith needs; 0 outside the smithy
    EquipRank rank;

    /// <summary>Describes an item outside the smithy.</summary>
    public void SetUpPreview(ItemData item) => SetUp(item, item.GetRemainingValue(), 0, (EquipRank)item.GetRankID());

    /// <param name="amount">How many the player owns.</param>
    /// <param name="require">How many the smith needs; 0 outside the smithy.</param>
    public void SetUp(ItemData item, int amount, int require, EquipRank rank)
    {
        (this.item, this.amount, this.require, this.rank) = (item, amount, require, rank);
        Show();
    }

    public override void Refresh()
    {
        itemSlot.SetUp(item, 0);
        (itemSlot.Look.Count, itemSlot.onClick) = ("", static _ => { });
        nameText.Text = ItemDetails.NameOf(item);
        rareText.ShowQuality(rank);
        var counted = GameUtility.Amount(amount) + (require > 0 ? $" / {GameUtility.Amount(require)}" : "");
        ownText.Text = string.Format(LocalizationHandler.GetText("ResourceDetail/OwnText"), counted);
        ownText.color = amount < require ? Palette.Missing : Palette.Ink;

        var purposes = item.GetPurpose();
        purposeObj.Shown = purposes.Count > 0;
        purposeText.Text = string.Join(" · ", purposes.Take(2).Select(static purpose => LocalizationHandler.GetText($"Purpose/{(int)purpose}")));
        if (Forging.IsUsefulAmulet(item)) purposeText.Text += $" +{Forging.AmuletBonus(item)}%";

        var places = item.GetPlaceToFind();
        placesText.Shown = places.Count > 0;
        sheet.Height = places.Count == 0 ? HeightWithoutPlaces : HeightAbovePlaces + PlaceHeight * Math.Min(places.Count, detailRows.Count);
        var canGo = DataManager.Instance.userSaveData.Lesson == VillageLesson.Over;
        detailRows.Fill(places, (row, place) => row.SetUp(place, canGo));
    }
}
