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
    public int towerTicket = 10;
    public int limitTowerTicket = 10;   // tower tickets refill by themselves up to this

    public long rechargeDate;   // when the refill of the next energy began, in ticks of local time
    public long ticketRechargeDate;   // the same for the next tower ticket
    public bool isRecharging;   // a countdown to the next energy is running
    public bool isTicketRecharging;   // a countdown to the next tower ticket is running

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

    /// <summary>Takes the limit of tower tickets from the tables.</summary>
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
