namespace Game.Fight.Combat.Fighters;

/// <summary>
/// Limits how long a fighter can be held down. After too long in staggers and throws it becomes immune to them for some
/// seconds, though not to damage.
/// </summary>
struct StaggerImmunity
{
    const float MaxHeldSeconds = 1.6f;   // seconds in staggers and throws after which the fighter becomes immune
    const float ImmuneSeconds = 2.8f;   // duration of the immunity

    /// <summary>How much <see cref="heldSeconds"/> falls per second in which the fighter is free.</summary>
    const float Recovery = 0.4f;

    float heldSeconds;   // recent seconds in staggers and throws
    float immuneSeconds;   // left of the immunity; 0 or less if there is none

    /// <summary>Immune to staggers and throws.</summary>
    public readonly bool IsActive => immuneSeconds > 0 || heldSeconds >= MaxHeldSeconds;

    /// <summary>Advances the time. Returns true when the immunity begins.</summary>
    /// <param name="isHeld">The fighter is staggered or thrown.</param>
    public bool Update(float seconds, bool isHeld)
    {
        if (isHeld)
        {
            heldSeconds += seconds;
            return false;
        }
        immuneSeconds -= seconds;
        if (heldSeconds < MaxHeldSeconds)
        {
            heldSeconds = Math.Max(0, heldSeconds - seconds * Recovery);
            return false;
        }
        (heldSeconds, immuneSeconds) = (0, ImmuneSeconds);
        return true;
    }
}
