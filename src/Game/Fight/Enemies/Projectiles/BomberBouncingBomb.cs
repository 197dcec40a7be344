using System.Numerics;
using Engine.Objects;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A small bomb, scattered by a bigger one. It bounces, comes to rest and explodes a second later.</summary>
public sealed class BomberBouncingBomb : ThrowInf
{
    const float RestSpeedSquared = 2;   // below this the bomb counts as resting

    public float explodeRange = 3;   // radius of the explosion in units
    public float countTime = 1;   // seconds from coming to rest until the bomb explodes

    readonly GroundMark mark = new();
    bool isCountDown;   // whether the bomb has come to rest
    float fuse;   // seconds left from then until it explodes

    /// <summary>Throws the bomb so that it first lands that many units to the right, or to the left if negative.</summary>
    /// <param name="angle">Angle of the throw above the horizontal, in degrees.</param>
    public void SetUp(GameObject from, float toPosX, ComboHit? hit, Character own, float angle)
    {
        (owner, this.hit, isCountDown, fuse) = (own, hit, false, countTime);
        Object.Position = from.Position;
        var speed = Math3d.GetSpeedWithAngleNew(from.Position, from.Position + new Vector2(toPosX, 0), angle, rb.GravityScale);
        Launch(Math3d.Direction(float.DegreesToRadians(angle), toPosX < 0 ? -1 : 1), speed);
    }

    /// <summary>
    /// Marks the range of the explosion once the bomb rests, and lets it explode when its time is up. The ring follows the bomb,
    /// which still rolls a little, and disappears if the thrower dies.
    /// </summary>
    protected override void Fly(float seconds)
    {
        if (!isCountDown)
        {
            if (rb.Velocity.LengthSquared() >= RestSpeedSquared || timeMoving <= seconds) return;
            isCountDown = true;
        }
        if (owner.isDead) mark.Hide();
        else mark.ShowBelow(Object.Position + Vector2.UnitY, explodeRange);
        if ((fuse -= seconds) < 0) Deactive();
    }

    /// <summary>Explodes, and damages a hunter within the range unless the thrower is dead.</summary>
    protected override void PlayImpact(Vector2 point)
    {
        DamageWithin(explodeRange);
        EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.BomberNormalBombExplode).Active(point);
    }

    /// <summary>Also removes the ring on the ground.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        mark.Hide();
    }
}
