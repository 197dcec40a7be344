/*
 * Begins a fresh fall whenever it is enabled, so that a pooled rock can be used again, and ends by
 * hiding itself, on a hit or after Life seconds.
 */
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Campaign.Maps;
using Game.Combat;

namespace Game.Campaign.Props;

/// <summary>Falls, hurts through its blade, and bursts on whatever it meets.</summary>
public sealed class FallingRock : Component, ICollisionEnter, ITriggerEnter
{
    const int Burst = 5;
    const float Life = 6;

    public PropRenderer look = null!;

    protected override void OnEnabled()
    {
        look.prop = StageTheme.Prop("falling-rock");
        Get<Body>()!.Velocity = default;
        // A hide call left from an earlier fall would cut this one short.
        CancelAllCalls();
        CallLater(Object.Hide, Life);
    }

    public void CollisionEnter(Collider other) => Break();
    /// <summary>
    /// Triggers other than the player's let the rock pass, while any solid contact breaks it.
    /// </summary>
    public void TriggerEnter(Collider other)
    {
        if (other.Object.Tag == BattleGameUtility.PLAYER_TAG) Break();
    }

    void Break()
    {
        EffectManager.Instance?.Get(Burst).Active(Object.Position);
        Object.Hide();
    }
}
