using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Start;

namespace Game.Shell.Popups;

/// <summary>Lists the places where an item can be found. A button leads to each.</summary>
public sealed class DirectPanel : SinglePanel<DirectPanel>
{
    public List<DetailRow> detailRows = [];
    public ItemView card = null!;
    public Label nameText = null!;

    ItemData item = null!;

    public void SetUp(ItemData item)
    {
        this.item = item;
        Show();
    }

    public override void Refresh()
    {
        card.SetUp(item, 0);
        card.Look.Count = "";
        nameText.Text = ItemDetails.FullNameOf(item);
        detailRows.Fill(item.GetPlaceToFind(), static (row, place) => row.SetUp(place, canClick: true));
    }
}

/// <summary>A row with a place, and a button that leads there.</summary>
public sealed class DetailRow : Component
{
    public LocalizationTextUI placeText = null!;
    public GameObject goBtn = null!;

    Place place;

    /// <summary>Shows the place. If it is closed, its button shows a lock.</summary>
    /// <param name="canClick">Shows the button that leads there. In a fight it is always hidden.</param>
    public void SetUp(Place place, bool canClick)
    {
        this.place = place;
        placeText.textID = $"Place/{(int)place}";
        goBtn.Shown = canClick && Scenes.ActiveName is not (SceneKey.CAMPAIGN or SceneKey.DUNGEON);   // a fight cannot be left this way
        goBtn.Get<Button>()!.Clickable = FeatureRegistry.WhyClosed(place) is null;
        Object.Show();
    }

    /// <summary>Closes all panels and opens the place, or says why it is closed.</summary>
    public void Go() => FeatureRegistry.GoTo(place).Forget();
}
