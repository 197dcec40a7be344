using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A jet of fire from a fighter's mouth. A hunter in it is hit at once, and then again and again.</summary>
public sealed class FlameThrowerMage : Component, IFixedStep, IFrame
{
    /// <summary>The area in which the jet burns hunters.</summary>
    public Collider col = null!;
    public ParticleEffect effecter = null!;

    const float GiantSize = 1.5f;   // scale of a giant's jet

    Character ec = null!;   // the fighter that breathes the fire
    GameObject mouth = null!;
    ComboHit? hit;
    float timeDelay;   // seconds between two hits
    float timer;   // seconds until the next hit
    bool isThrowing;   // the jet burns
    bool isFirstHit;   // the jet has not hit yet

    /// <summary>Makes a jet that belongs to a fighter and comes out of a point of its body, always horizontally.</summary>
    public static FlameThrowerMage Make(string template, Character owner, GameObject mouth, float timeDelay, ComboHit? hit)
    {
        var jet = Assets.Copy(template, owner.Object).Get<FlameThrowerMage>()!;
        (jet.ec, jet.mouth, jet.timeDelay, jet.hit) = (owner, mouth, timeDelay, hit);
        if (owner.isGiant) jet.Object.Scale = new Vector2(GiantSize);
        if (MathF.Abs(mouth.Rotation) == 180) jet.Object.Facing = -1;   // the jet points backwards
        return jet;
    }

    /// <summary>Starts the jet. A hunter in it is hit at once.</summary>
    public void Active()
    {
        (timer, isFirstHit, isThrowing) = (0, true, true);
        effecter.Play();
    }

    /// <summary>Ends the jet. Its last flames fade, but do no damage.</summary>
    public void Deactive()
    {
        isThrowing = false;
        effecter.Stop();
    }

    /// <summary>One frame: keeps the jet at the mouth.</summary>
    public void Frame() => Object.Position = mouth.Position;

    /// <summary>One physics step: hits a hunter in the jet, at intervals.</summary>
    public void Step(float seconds)
    {
        if (!isThrowing) return;
        if (timer > 0)
        {
            timer -= seconds;
            return;
        }
        if (!IsOverLap()) return;
        timer = timeDelay;
        ec.GetAttackHandler().Attack(PlayerController.Instance!, isFinalAttack: false, isUpdate: false, hit, isFirstHit: isFirstHit);
        isFirstHit = false;
    }

    /// <summary>Whether a living hunter is in the jet.</summary>
    bool IsOverLap() => PlayerController.Instance is { isDead: false } player && Physics.Touch(col, player.getDmgBox);

    /// <summary>Ends the jet: it does not burn again when its fighter comes back.</summary>
    protected override void OnDisabled() => isThrowing = false;
}
