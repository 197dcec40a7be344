using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Hunters;

namespace Game.Journey.Campaign.Lessons;

/// <summary>A flame that pushes hunters back without hurting them. Dashing hunters get through.</summary>
public sealed class PushBackFlame : Component, ITriggerStay
{
    const float Speed = 11;   // of the push, in units per second
    const float Seconds = 0.3f;   // how long the push lasts

    Routine push;

    /// <summary>Pushes a hunter back, unless the hunter is invulnerable or a push is still running.</summary>
    public void TriggerStay(Collider other)
    {
        if (!push.IsRunning && other.Owner<PlayerController>() is { CanBeHurt: true } hunter) push = StartRoutine(PushBack(hunter));
    }

    /// <summary>Pushes the hunter away from the flame. The hunter cannot act meanwhile.</summary>
    IEnumerator<Wait> PushBack(PlayerController hunter)
    {
        hunter.HurtThroughDefByObject(0, Object);
        hunter.AttackHolderCheck();
        hunter.animControl.KnockBackStart(hunter.currentWeapName);
        hunter.SetFreeze(true);
        hunter.rb.Velocity = new Vector2(Speed * Math.Sign(hunter.Position.X - Object.Position.X), 0);
        yield return Wait.Seconds(Seconds);
        hunter.rb.Velocity = Vector2.Zero;
        hunter.SetFreeze(false);
        hunter.ToIdleAnim();
    }
}
