using Game.Shell.Panels;
using Game.Shell.Wallet;

namespace Game.Shell.Popups;

/// <summary>Shows gems, coins, energy and wishes in a row above the open screen.</summary>
public sealed class CurrencyPanel : SinglePanel<CurrencyPanel>
{
    public CurrencyElement gemElement = null!, coinElement = null!, energyElement = null!, normalWishElement = null!, legendWishElement = null!;

    /// <summary>Above screens and popups, which stay visible.</summary>
    public override PanelLayer Layer => PanelLayer.Reward;
}
