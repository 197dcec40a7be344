using Game.Shell.Panels;
using Game.Shell.Wallet;

namespace Game.Shell.Popups;

/// <summary>All balances of the wallet in one row, over whatever screen is open.</summary>
public sealed class CurrencyPanel : SinglePanel<CurrencyPanel>
{
    public CurrencyElement gemElement = null!, coinElement = null!, energyElement = null!, normalWishElement = null!, legendWishElement = null!;

    /// <summary>Whatever is open stays in sight below it.</summary>
    public override PanelLayer Layer => PanelLayer.Reward;
}
