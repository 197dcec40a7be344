using Engine.Interface;
using Engine.Objects;
using Game.Data;
using Game.Data.Localization;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Where an item can be found, one place in each row, with a way there.</summary>
public sealed class DirectPanel : SinglePanel<DirectPanel>
{
    public List<DetailRow> detailRows = [];

    public void SetUp(ItemData item)
    {
        var places = item.GetPlaceToFind();
        for (var i = 0; i < detailRows.Count; i++)
            if (i < places.Count) detailRows[i].SetUp(places[i], canClick: true);
            else detailRows[i].Object.Hide();
        Show();
    }
}

/// <summary>A place that holds something the player looks for.</summary>
public sealed class DetailRow : Component
{
    /// <summary>Leads the player to a place; the features that know the ways put themselves in.</summary>
    public static Action<Place> GoTo = static _ => QuickMessagePopup.Instance?.SetUp(LocalizationHandler.GetText("Adventure/ComingSoon"));

    public Label placeText = null!;
    public GameObject goBtn = null!;

    Place place;

    public void SetUp(Place place, bool canClick)
    {
        this.place = place;
        placeText.Text = LocalizationHandler.GetText($"Place/{(int)place}");
        goBtn.Shown = canClick;
        Object.Show();
    }

    public void Go()
    {
        DirectPanel.Instance?.Close();
        GoTo(place);
    }
}
