using System.Numerics;
using Engine.Physics;
using Game.Combat.Effects;
using Game.Combat.Fighters;
using Game.Combat.Flow;

namespace Game.Enemies;

/// <summary>Walking toward the target: up the steps that bar the way, and back into a stage that it has fallen out of.</summary>
partial class EnemyController
{
    const float DeepestFall = 30;

    /// <summary>Seconds for which it runs against a step before it hops up.</summary>
    const float Patience = 0.3f;
    const float HighestHop = 4.5f, ToTheStep = 0.9f, OverTheEdge = 0.6f;

    float barred, lastX;

    public virtual void Step(float seconds)
    {
        if (Controller.Target is { } target && Object.Position.Y < target.GetTransfrom().Position.Y - DeepestFall) ComeBack(target);
        if (PullsItselfTogether(seconds) && !isDead) ShowFirmness();
        if (!isCC && !isDead && !isFreezeUpdate && !isAirborne) Crowd.GiveRoom(this, seconds);
        if (!isMoving || isCC || isFreezeUpdate || attackHolder is not { isActivating: false }) return;

        Move();
        barred = Math.Abs(Object.Position.X - lastX) < 0.01f ? barred + seconds : 0;
        lastX = Object.Position.X;
        if (barred < Patience) return;
        barred = 0;
        HopUp();
    }

    void HopUp()
    {
        var above = Object.Position + new Vector2(ToTheStep * direction, HighestHop);
        var step = Physics.Ray(above, -Vector2.UnitY, HighestHop, groundLayer);
        if (!step.IsHit || step.Distance == 0) return;   // nothing to climb, or a wall

        var height = HighestHop - step.Distance + OverTheEdge;
        rb.Velocity = rb.Velocity with { Y = MathF.Sqrt(2 * height * rb.GravityScale * Physics.Gravity.Length()) };
        EffectManager.Instance?.Get(8).Active(Object.Position);
    }

    /// <summary>Who has fallen out of the stage drops in beside its target: a fight ends only when everybody is beaten.</summary>
    void ComeBack(ITarget target)
    {
        rb.Velocity = Vector2.Zero;
        Object.Position = target.GetTransfrom().Position + new Vector2(0, 2);
        EffectManager.Instance?.Get(7).Active(Object.Position);
    }
}
