using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Damage;

/// <summary>A line of fire that grows behind a fighter. Sets enemies on fire that touch it and don't burn yet.</summary>
public sealed class FireLine : Component, IFixedStep
{
    const float Height = 1;   // of the fire, in units
    const float SecondsBetweenChecks = 0.1f;   // from one search for enemies in the fire to the next

    public ParticleEffect flames = null!;

    /// <summary>Seconds the fire keeps burning after it has stopped growing.</summary>
    public float lingerSeconds = 1;

    readonly Collider[] found = new Collider[16];   // what the last search found; reused to avoid garbage
    Character character = null!;   // the fighter who draws the line
    Func<Character, bool>? isGrowing;   // asked in every step; the line grows until it returns false
    bool isActivating;   // still growing
    int burnDamage;   // percent of the fighter's attack per tick
    float burnTime;   // seconds for which an enemy burns
    float timeBetweenBurn;   // seconds between two ticks of an enemy's burn
    Vector2 from;   // where the line began
    Vector2 to;   // the end that grows
    float secondsLeft;   // until the fire ends; counted only once it has stopped growing
    float secondsToCheck;   // until the next search for enemies in the fire

    /// <summary>Starts the line at the fighter's feet.</summary>
    /// <param name="burnDamage">Percent of the fighter's attack that an enemy takes per tick.</param>
    /// <param name="burnTime">Seconds for which an enemy burns once it has touched the line.</param>
    /// <param name="timeBetweenBurn">Seconds between two ticks.</param>
    /// <param name="isGrowing">The line grows until this returns false. Without it, it grows until <see cref="NextPhase"/>.</param>
    public void SetUp(Character character, int burnDamage, float burnTime, float timeBetweenBurn, Func<Character, bool>? isGrowing = null)
    {
        (this.character, this.burnDamage, this.burnTime, this.timeBetweenBurn, this.isGrowing) = (character, burnDamage, burnTime, timeBetweenBurn, isGrowing);
        (secondsLeft, secondsToCheck, isActivating) = (lingerSeconds, 0, true);
        from = to = Position = character.Position;
        Object.Show();
        flames.Play();
    }

    /// <summary>Stops growing. The fire burns on for <see cref="lingerSeconds"/>.</summary>
    public void NextPhase()
    {
        isActivating = false;
        flames.Stop();
    }

    public void Step(float seconds)
    {
        if (isActivating && isGrowing?.Invoke(character) == false) NextPhase();
        if (isActivating) to = Position = character.Position;
        else if ((secondsLeft -= seconds) <= 0)
        {
            if (!flames.IsPlaying) Object.Hide();
            return;
        }
        if ((secondsToCheck -= seconds) > 0) return;
        secondsToCheck = SecondsBetweenChecks;
        Burn();
    }

    /// <summary>Sets enemies on fire that touch the line.</summary>
    void Burn()
    {
        var count = Physics.OverlapBox(Vector2.Min(from, to), Vector2.Max(from, to) + new Vector2(0, Height), character.hitLayer, found);
        for (var i = 0; i < count; i++)
            if (BurningSpot.FighterToBurn(found[i]) is { } victim)
                victim.GetEffectHandler().ApplyBurnDamage(character, burnTime, timeBetweenBurn, burnDamage);
    }
}
