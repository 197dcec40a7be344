using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Combat.Fighters;
using Game.Moves;

namespace Game.Enemies.Projectiles;

/// <summary>A goblin's arrow. It drops on its way and turns with its flight.</summary>
public sealed class GoblinArrow : ThrowInf
{
    /// <summary>The heavier look of giants' and mutants' arrows.</summary>
    public GameObject? heavyLook;

    const float HeavyGravity = 5;
    const int StepsPerLook = 3;
    int steps;

    /// <summary>Shot along a line through two points of the archer, mostly its hand and its bow.</summary>
    public void SetUp(Character own, GameObject from, GameObject to, ComboHit? hit, bool isBig) =>
        SetUp(own, (from.Position + to.Position) / 2, to.Position - from.Position, hit, isBig, isHeavy: false);

    /// <summary>A mutant's arrow, which drops much faster.</summary>
    public void SetUpMutant(Character own, Vector2 from, Vector2 direction, ComboHit? hit) =>
        SetUp(own, from, direction, hit, isBig: false, isHeavy: true);

    void SetUp(Character own, Vector2 from, Vector2 direction, ComboHit? hit, bool isBig, bool isHeavy)
    {
        (owner, this.hit, steps) = (own, hit, 0);
        Object.Position = from;
        Object.Scale = new Vector2(isBig ? 1.6f : 1);
        heavyLook?.Shown = isHeavy;
        rb.GravityScale = isHeavy ? HeavyGravity : 1;
        Launch(direction, hit is { speed: > 0 } ? hit.speed : speed);
        Turn();
    }

    void Turn() => Object.Rotation = float.RadiansToDegrees(MathF.Atan2(rb.Velocity.Y, rb.Velocity.X));

    protected override void Fly(float seconds)
    {
        Turn();
        if (owner.isDead || ++steps % StepsPerLook != 0) return;

        var ahead = Physics.Ray(Object.Position, rb.Velocity, 1, contactLayer);
        if (ahead.Collider is not { } other) return;
        if (other.Get<Character>() is { } target) OnHitObject(target);
        else other.Get<IHurtable>()?.OnHurt();
        DeactiveAt(ahead.Point);
    }
}
