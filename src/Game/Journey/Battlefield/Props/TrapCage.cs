using Engine.Drawing;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;

namespace Game.Journey.Battlefield.Props;

/// <summary>Holds a captive until it is broken.</summary>
public sealed class TrapCage : DestroyableObject
{
    public ParticleEffect? hitPS;

    Action? onDestroyed;
    Action<int>? onHit;

    /// <summary>Hits that are still to come from burning, one a second.</summary>
    int burnStack;

    /// <summary>Sets what to call when the cage breaks and at each hit. Returns the cage.</summary>
    /// <param name="onHit">Called at each hit with the number of hits left, including this one.</param>
    public DestroyableObject SetUp(Action onDestroyed, Action<int>? onHit = null)
    {
        (this.onDestroyed, this.onHit) = (onDestroyed, onHit);
        return this;
    }

    /// <summary>Takes a hit. While the cage burns, the next hit follows a second later.</summary>
    public override void OnHit()
    {
        if (isDestroy) return;
        onHit?.Invoke(hitToDestroy);
        hitPS?.Play();
        base.OnHit();
        if (isDestroy) return;
        Get<PropRenderer>()?.Turn("lock", hitToDestroy % 2 == 0 ? 14 : -14);
        if (burnStack <= 0) return;
        burnStack--;
        CallLater(OnHit, 1);
    }

    /// <summary>Hits the cage now, and that many more times, once a second.</summary>
    public override void OnBurnt(int stack)
    {
        burnStack = stack;
        OnHit();
    }

    protected override void OnObjectDestroy()
    {
        onDestroyed?.Invoke();
        EffectManager.Instance?.Get(EffectName.Dust).Active(Object.Position);
        base.OnObjectDestroy();
    }
}
