using Engine.Time;
using Game.Core.Data;
using Game.Shell.Features;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Says that the player has too little of something. A button leads to the shop.</summary>
public sealed class NotEnoughResourcePanel : SinglePanel<NotEnoughResourcePanel>
{
    public void SetUp() => Show();

    /// <summary>Closes the panel and opens the shop, or says why it is locked.</summary>
    public void OnClickToShop()
    {
        Close();
        FeatureRegistry.GoTo(Place.Shop).Forget();
    }
}
