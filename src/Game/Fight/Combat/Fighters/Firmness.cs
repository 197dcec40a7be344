namespace Game.Fight.Combat.Fighters;

/// <summary>
/// Limits how long a fighter can be held down. After too long in staggers and throws it becomes immune to them for some
/// seconds, though not to damage.
/// </summary>
struct Firmness
{
    const float MostHeld = 1.6f, Firm = 2.8f;

    /// <summary>Seconds of being held that each free second makes up for.</summary>
    const float Recovery = 0.4f;

    float held, firm;

    /// <summary>Immune to staggers and throws.</summary>
    public readonly bool IsFirm => firm > 0 || held >= MostHeld;

    /// <summary>Advances the time. Returns true when the immunity begins.</summary>
    /// <param name="isHeld">The fighter is staggered or thrown.</param>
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
