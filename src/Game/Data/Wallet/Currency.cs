using Game.Registry;

namespace Game.Data.Wallet;

/// <summary>The wallet as it is saved.</summary>
public sealed class Currency
{
    public int energy, coin, gem;

    /// <summary>Up to here energy refills by itself; rewards may lift it higher.</summary>
    public int limitEnergy;

    public int normalWish, legendWish;
    public int towerTicket = 10, limitTowerTicket = 10;

    /// <summary>When the point in progress began, in ticks of local time.</summary>
    public long rechargeDate, ticketRechargeDate;

    public bool isRecharging, isTicketRecharging;

    /// <summary>The wallet of a new profile.</summary>
    public static Currency LoadCurrency()
    {
        var info = SheetDataManager.Instance.gameInfo;
        return new Currency
        {
            energy = info.energyMax,
            limitEnergy = info.energyMax,
            towerTicket = info.towerTicketMax,
            limitTowerTicket = info.towerTicketMax,
        };
    }
}
