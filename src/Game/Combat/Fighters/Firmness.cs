using Engine.Time;

namespace Game.Combat.Fighters;

/// <summary>
/// Nobody is held for good. Blows may stagger and throw a fighter for some seconds on end; then it pulls itself together,
/// and for a while they only hurt.
/// </summary>
struct Firmness
{
    const float MostHeld = 3, Firm = 3;

    /// <summary>Seconds without a blow that end a series.</summary>
    const float Pause = 1.5f;

    double heldFrom, heldLast, firmUntil;

    /// <summary>Asked before each stagger and each throw. True when the fighter cannot withstand it.</summary>
    public bool GivesWay()
    {
        var now = Clock.Now;
        if (now < firmUntil) return false;
        if (now > heldLast + Pause) heldFrom = now;
        heldLast = now;
        if (now < heldFrom + MostHeld) return true;
        firmUntil = now + Firm;
        return false;
    }
}
