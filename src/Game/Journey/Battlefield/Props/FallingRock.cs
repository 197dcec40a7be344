using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Flow;
using Game.Journey.Battlefield.Maps;

namespace Game.Journey.Battlefield.Props;

/// <summary>A falling rock. Its <see cref="TouchDamage"/> does the damage; it bursts on the first thing that it hits.</summary>
public sealed class FallingRock : Component, IFrame, ITriggerEnter
{
    const float LifeSeconds = 6, DegreesPerSecond = 140;

    public PropRenderer look = null!;

    /// <summary>Lets the rock start to fall. It disappears after some seconds, even if it hits nothing.</summary>
    protected override void OnEnabled()
    {
        look.prop = StageTheme.Prop("falling-rock");
        Get<Body>()!.Velocity = default;
        CancelAllCalls();
        CallLater(Object.Hide, LifeSeconds);
    }

    public void Frame() => Object.Rotation += DegreesPerSecond * Clock.FrameSeconds;

    /// <summary>Bursts on fighters and on solid things, but not on triggers and one-way platforms.</summary>
    public void TriggerEnter(Collider other)
    {
        if (other is { IsTrigger: false, IsOneWay: false } || other.Object.Tag is BattleGameUtility.PLAYER_TAG or BattleGameUtility.ENEMY_TAG) Break();
    }

    void Break()
    {
        EffectManager.Instance?.Get(EffectName.Dust).Active(Object.Position);
        Object.Hide();
    }
}
