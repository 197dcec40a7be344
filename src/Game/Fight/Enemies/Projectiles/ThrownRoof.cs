using System.Numerics;
using Engine.Physics;
using Engine.Templates;
using Game.Fight.Combat.Fighters;
using Game.Fight.Moves;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>
/// A roof that leaves its owner's head, sinks to the ground and whirls along it, slower and slower, until it turns at the
/// end of its way or at a wall and comes back. It passes over whoever stands right before him.
/// </summary>
public sealed class ThrownRoof : TouchShot
{
    /// <summary>Units to where it turns.</summary>
    public float distance = 13;

    /// <summary>Above its owner's soles, at his head and later on.</summary>
    public float start = 4, low = 1.05f;

    /// <summary>How far from him it begins to sink, and where it is down.</summary>
    public float sinksFrom = 4.2f, sinksTo = 8;

    int way;
    float pull;

    bool HasTurned => rb.Velocity.X * way < 0;

    /// <summary>From its owner, on the way it was thrown.</summary>
    float Away => (Object.Position.X - owner.Position.X) * way;

    float Height
    {
        get
        {
            var sunk = Math.Clamp((Away - sinksFrom) / (sinksTo - sinksFrom), 0, 1);
            return owner.Position.Y + float.Lerp(start, low, sunk * sunk * (3 - 2 * sunk));
        }
    }

    public static ThrownRoof Make(string template, Character owner)
    {
        var roof = Assets.Copy(template, owner.Object.Parent).Get<ThrownRoof>()!;
        roof.owner = owner;
        roof.Hide();
        return roof;
    }

    public void SetUp(ComboHit? hit)
    {
        (this.hit, way) = (hit, owner.GetFacing());
        var launch = hit is { speed: > 0 } ? hit.speed : speed;
        pull = launch * launch / (2 * distance);
        Object.Position = owner.Position + new Vector2(0, start);
        Launch(new Vector2(way, 0), launch);
    }

    protected override void Fly(float seconds)
    {
        rb.Velocity = new Vector2(rb.Velocity.X - way * pull * seconds, (Height - Object.Position.Y) / seconds);
        if (HasTurned && Away <= 0) Hide();
    }

    /// <summary>It sweeps on through whom it strikes.</summary>
    protected override void OnTouchPlayer(Character target) => OnHitObject(target);
    protected override void OnTouchOther(IHurtable somebody) => somebody.OnHurt();

    protected override void OnTouchGround(Collider ground)
    {
        if (!HasTurned && Away > sinksFrom) rb.Velocity = new Vector2(-rb.Velocity.X, 0);
    }
}
