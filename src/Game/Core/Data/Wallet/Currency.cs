using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Core.Data.Wallet;

/// <summary>The wallet in the save.</summary>
public sealed class Currency : ISavePart
{
    public int energy, coin, gem;

    /// <summary>Energy refills by itself up to this limit. Rewards can exceed it.</summary>
    public int limitEnergy;

    public int normalWish, legendWish;
    public int towerTicket = 10, limitTowerTicket = 10;

    /// <summary>When the refill of the next point began, in ticks of local time.</summary>
    public long rechargeDate, ticketRechargeDate;

    /// <summary>Whether a countdown to the next point is running.</summary>
    public bool isRecharging, isTicketRecharging;

    void ISavePart.SetStartValues()
    {
        var info = SheetDataManager.Instance.gameInfo;
        energy = limitEnergy = info.energyMax;
        towerTicket = info.towerTicketMax;
    }

    bool ISavePart.Repair()
    {
        var isRepaired = false;
        foreach (var kind in CurrencyKind.All)
            if (kind.Balance != null) isRepaired |= SaveRepair.RaiseToZero(ref kind.Balance(this));
        return isRepaired;
    }

    void ISavePart.Begin()
    {
        // Saves from before the tower was added have no tickets.
        var most = SheetDataManager.Instance.gameInfo.towerTicketMax;
        if (limitTowerTicket == 0) towerTicket = most;
        limitTowerTicket = most;
    }

    void ISavePart.ShortenWaits(DateTime now) =>
        (rechargeDate, ticketRechargeDate) = (Math.Min(rechargeDate, now.Ticks), Math.Min(ticketRechargeDate, now.Ticks));
}
