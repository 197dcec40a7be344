using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Damage;

/// <summary>Fire that unrolls behind a fighter and dies from where it began. Whoever stands in it and does not burn yet begins to.</summary>
public sealed class FireLine : Component, IFixedStep
{
    const float Height = 1, SecondsBetweenChecks = 0.1f;

    public ParticleEffect flames = null!;

    /// <summary>Seconds that it burns once nobody draws it.</summary>
    public float lingers = 1;

    readonly Collider[] found = new Collider[16];
    Character character = null!;
    Func<Character, bool>? isDrawing;
    bool isActivating;
    int burnDamage;
    float burnTime, timeBetweenBurn;
    Vector2 from, to;
    float left, toCheck;

    /// <summary>Begins under the fighter's soles.</summary>
    /// <param name="burnDamage">Percent of the fighter's attack.</param>
    /// <param name="isDrawing">Asked until it says no. Without it the line grows until <see cref="NextPhase"/>.</param>
    public void SetUp(Character character, int burnDamage, float burnTime, float timeBetweenBurn, Func<Character, bool>? isDrawing = null)
    {
        (this.character, this.burnDamage, this.burnTime, this.timeBetweenBurn, this.isDrawing) = (character, burnDamage, burnTime, timeBetweenBurn, isDrawing);
        (left, toCheck, isActivating) = (lingers, 0, true);
        from = to = Position = character.Position;
        Object.Show();
        flames.Play();
    }

    /// <summary>The line has its length.</summary>
    public void NextPhase()
    {
        isActivating = false;
        flames.Stop();
    }

    public void Step(float seconds)
    {
        if (isActivating && isDrawing?.Invoke(character) == false) NextPhase();
        if (isActivating) to = Position = character.Position;
        else if ((left -= seconds) <= 0)
        {
            if (!flames.IsPlaying) Object.Hide();
            return;
        }
        if ((toCheck -= seconds) > 0) return;
        toCheck = SecondsBetweenChecks;
        Burn();
    }

    void Burn()
    {
        var count = Physics.OverlapBox(Vector2.Min(from, to), Vector2.Max(from, to) + new Vector2(0, Height), character.hitLayer, found);
        for (var i = 0; i < count; i++)
            if (BurningSpot.Unburnt(found[i]) is { } victim)
                victim.GetEffectHandler().ApplyBurnDamage(character, burnTime, timeBetweenBurn, burnDamage);
    }
}
