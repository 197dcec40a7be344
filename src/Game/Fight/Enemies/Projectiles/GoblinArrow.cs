using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>An enemy's arrow. It falls on its way, and points where it flies.</summary>
public sealed class GoblinArrow : ThrowInf
{
    /// <summary>Shown only on the heavy arrows of mutants.</summary>
    public GameObject? heavyLook;

    const float HeavyGravity = 5;   // factor on gravity for heavy arrows
    const float BowDistance = 0.6f;   // a target closer to the bow than this is shot from the archer's middle, in units

    const float SteepestAngle = 60;   // of a shot, up or down, in degrees
    static readonly Vector2 chest = new(0, 1.4f);   // from the target's feet to where the arrow is aimed
    const int StepsPerHitTest = 3;   // an arrow looks for a hit only in every third physics step
    int steps;   // physics steps since the shot

    /// <summary>
    /// Shoots the arrow at the target, as high as the distance requires. Without a target it leaves along the line from hand to
    /// bow. A big arrow only looks bigger.
    /// </summary>
    public void SetUp(Character own, GameObject hand, GameObject bow, ComboHit? hit, bool isBig)
    {
        var (from, direction) = ((hand.Position + bow.Position) / 2, bow.Position - hand.Position);
        if (Controller.Target is { } target)
        {
            var goal = target.GetTransfrom().Position + chest;
            if ((goal.X - from.X) * own.GetFacing() < BowDistance) from = own.GetMidPos();   // the target is closer than the bow
            direction = Aim(from, goal, own.GetFacing(), SpeedFor(hit));
        }
        SetUp(own, from, direction, hit, isBig, isHeavy: false);
    }

    /// <summary>The direction of the flattest shot that reaches the goal. If none does, it is level or steep.</summary>
    static Vector2 Aim(Vector2 from, Vector2 goal, int facing, float speed)
    {
        var most = float.DegreesToRadians(SteepestAngle);
        var offset = goal - from;
        if (!Math3d.LaunchAngle(speed, Math.Abs(offset.X), offset.Y, Physics.Gravity.Length(), out _, out var angle)) angle = offset.Y > 0 ? most : 0;
        return Math3d.Direction(Math.Clamp(angle, -most, most), facing);
    }

    /// <summary>Shoots a mutant's heavy arrow, which falls much faster.</summary>
    public void SetUpMutant(Character own, Vector2 from, Vector2 direction, ComboHit? hit) =>
        SetUp(own, from, direction, hit, isBig: false, isHeavy: true);

    void SetUp(Character own, Vector2 from, Vector2 direction, ComboHit? hit, bool isBig, bool isHeavy)
    {
        (owner, this.hit, steps) = (own, hit, 0);
        Object.Position = from;
        Object.Scale = new Vector2(isBig ? 1.6f : 1);
        heavyLook?.Shown = isHeavy;
        rb.GravityScale = isHeavy ? HeavyGravity : 1;
        Launch(direction, LaunchSpeed);
        PointForward();
    }

    void PointForward() => Object.Rotation = float.RadiansToDegrees(MathF.Atan2(rb.Velocity.Y, rb.Velocity.X));

    /// <summary>
    /// Points the arrow to where it flies, and looks for a hit ahead. Arrows of a dead archer pass through hunters and other
    /// people, and only hit the ground and walls.
    /// </summary>
    protected override void Fly(float seconds)
    {
        PointForward();
        if (++steps % StepsPerHitTest != 0) return;

        var ahead = Physics.Ray(Object.Position, rb.Velocity, 1, contactLayer);
        if (ahead.Collider is not { } other) return;
        var (target, person) = (other.Get<Character>(), other.Get<IHurtable>());
        if (owner.isDead && (target != null || person != null)) return;
        if (target != null) OnHitObject(target);
        else person?.OnHurt();
        DeactiveAt(ahead.Point);
    }
}
