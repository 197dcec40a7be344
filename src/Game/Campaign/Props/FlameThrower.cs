using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Combat;

namespace Game.Campaign.Props;

/// <summary>A flame that burns and rests in turn.</summary>
public sealed class FlameThrower : Component, IFixedStep, ITriggerStay
{
    public ParticleEffect par = null!;

    /// <summary>Seconds of the flame and of the pause.</summary>
    public float throwTime = 2, delayTime = 2;

    /// <summary>Health taken in each step in the flame.</summary>
    public int dmg = 1;

    bool isFlameThrowing;
    float timer;

    protected override void OnEnabled() => (timer, isFlameThrowing) = (0, false);

    public void Step(float seconds)
    {
        if (timer < 0)
        {
            isFlameThrowing = !isFlameThrowing;
            timer = isFlameThrowing ? throwTime : delayTime;
            if (isFlameThrowing) par.Play();
            else par.Stop();
            return;
        }
        timer -= seconds;
    }

    public void TriggerStay(Collider other)
    {
        if (isFlameThrowing && other.Object.Tag == BattleGameUtility.PLAYER_TAG && other.Owner<PlayerController>() is { isDead: false } hunter)
            hunter.HurtThroughDefByObject(dmg, Object, isUpdate: true);
    }
}
