namespace Game.Fight.Combat.Fighters;

/// <summary>
/// Nobody is held for good. Blows may stagger and throw a fighter for a while; then it pulls itself together, and for some
/// seconds they only hurt.
/// </summary>
struct Firmness
{
    const float MostHeld = 1.6f, Firm = 2.8f;

    /// <summary>Part of a second that each free second makes good.</summary>
    const float Recovery = 0.4f;

    float held, firm;

    /// <summary>It shrugs off whatever would stagger or throw others.</summary>
    public readonly bool IsFirm => firm > 0 || held >= MostHeld;

    /// <summary>Time goes by, held or free. True at the moment in which it has had enough.</summary>
    public bool Pass(float seconds, bool isHeld)
    {
        if (isHeld)
        {
            held += seconds;
            return false;
        }
        firm -= seconds;
        if (held < MostHeld)
        {
            held = Math.Max(0, held - seconds * Recovery);
            return false;
        }
        (held, firm) = (0, Firm);
        return true;
    }
}
