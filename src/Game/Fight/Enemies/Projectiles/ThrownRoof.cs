using System.Numerics;
using Engine.Physics;
using Engine.Templates;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>
/// The goblin samurai's thrown roof. It leaves at the height of his head, sinks to the ground, slows down, and returns from the
/// end of its range or from a wall. It flies over hunters who stand right in front of him.
/// </summary>
public sealed class ThrownRoof : TouchShot
{
    /// <summary>Distance at which the roof turns back, in units.</summary>
    public float distance = 13;

    public float start = 4;   // height above the owner's feet close to the owner, in units
    public float low = 1.05f;   // height above the owner's feet when the roof has sunk, in units
    public float sinksFrom = 4.2f;   // distance from the owner at which the roof begins to sink, in units
    public float sinksTo = 8;   // distance from the owner at which it has sunk, in units

    int side;   // to which the roof was thrown: 1 or -1
    float deceleration;   // units per second squared, toward the owner

    bool HasTurned => rb.Velocity.X * side < 0;

    /// <summary>Distance from the owner, in the direction of the throw.</summary>
    float DistanceFromOwner => (Object.Position.X - owner.Position.X) * side;

    /// <summary>Height at which the roof flies at its present distance from the owner.</summary>
    float Height
    {
        get
        {
            var sunk = Math.Clamp((DistanceFromOwner - sinksFrom) / (sinksTo - sinksFrom), 0, 1);
            return owner.Position.Y + float.Lerp(start, low, sunk * sunk * (3 - 2 * sunk));
        }
    }

    /// <summary>Creates the hidden roof of one owner, which each throw uses again.</summary>
    public static ThrownRoof Make(string template, Character owner)
    {
        var roof = Assets.Copy(template, owner.Object.Parent).Get<ThrownRoof>()!;
        roof.owner = owner;
        roof.Hide();
        return roof;
    }

    /// <summary>Throws the roof to the side that its owner faces.</summary>
    public void SetUp(ComboHit? hit)
    {
        (this.hit, side) = (hit, owner.GetFacing());
        var launch = LaunchSpeed;
        deceleration = launch * launch / (2 * distance);
        Object.Position = owner.Position + new Vector2(0, start);
        Launch(new Vector2(side, 0), launch);
    }

    protected override void Fly(float seconds)
    {
        rb.Velocity = new Vector2(rb.Velocity.X - side * deceleration * seconds, (Height - Object.Position.Y) / seconds);
        if (HasTurned && DistanceFromOwner <= 0) Hide();
    }

    /// <summary>The roof flies on after a hit.</summary>
    protected override void OnTouchPlayer(Character target) => OnHitObject(target);

    /// <summary>Hurts a person in a side quest, and flies on.</summary>
    protected override void OnTouchOther(IHurtable somebody) => somebody.OnHurt();

    /// <summary>Turns back at a wall, except close to the owner.</summary>
    protected override void OnTouchGround(Collider ground)
    {
        if (!HasTurned && DistanceFromOwner > sinksFrom) rb.Velocity = new Vector2(-rb.Velocity.X, 0);
    }
}
