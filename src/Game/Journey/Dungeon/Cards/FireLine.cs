/*
 * Keeps a strip of burning ground along a dash, with the damage numbers taken from the card's
 * rates. SetUp must come first, since Step and Burn use the hunters and card that it stores. Step
 * stretches the strip while the dash stays on the ground, then counts down its time, and calls
 * Burn at intervals.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;

namespace Game.Journey.Dungeon.Cards;

/// <summary>Fire that unrolls behind a dash and dies from where it began. Whoever stands in it and does not burn yet begins to.</summary>
public sealed class FireLine : Component, IFixedStep
{
    const float Height = 1, SecondsBetweenChecks = 0.1f;

    public ParticleEffect flames = null!;

    /// <summary>Seconds that it burns after the dash.</summary>
    public float lingers = 1;

    readonly Collider[] found = new Collider[16];
    PlayerController hunters = null!;
    BuffCardSO card = null!;
    Vector2 from, to;
    float left, toCheck;
    bool isDrawn;

    /// <summary>Begins under the hunters' soles.</summary>
    public void SetUp(PlayerController hunters, BuffCardSO card)
    {
        (this.hunters, this.card, left, toCheck, isDrawn) = (hunters, card, lingers, 0, false);
        from = to = Position = hunters.Position;
        Object.Show();
        flames.Play();
    }

    public void Step(float seconds)
    {
        // Once set, isDrawn stays so until the next SetUp, so a later dash cannot stretch the
        // line.
        if (!isDrawn && hunters is { isDashing: true, isAirborne: false }) to = Position = hunters.Position;
        else if (!isDrawn)
        {
            isDrawn = true;
            flames.Stop();
        }
        else if ((left -= seconds) <= 0)
        {
            // Nobody is set on fire any more; the object only waits for its flames to finish.
            if (!flames.IsPlaying) Object.Hide();
            return;
        }
        if ((toCheck -= seconds) > 0) return;
        toCheck = SecondsBetweenChecks;
        Burn();
    }

    void Burn()
    {
        // Min and Max order the corners for dashes to the left: from x = 5 to 2, the box spans 2
        // to 5.
        var count = Physics.OverlapBox(Vector2.Min(from, to), Vector2.Max(from, to) + new Vector2(0, Height), hunters.hitLayer, found);
        for (var i = 0; i < count; i++)
            if ((found[i].Get<Character>() ?? found[i].Get<HitBox>()?.character) is { } victim && !victim.GetEffectHandler().IsBurning)
                victim.GetEffectHandler().ApplyBurnDamage(hunters, card.rates[1], card.rates[2], card.rates[0]);
    }
}
