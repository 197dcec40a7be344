using Engine.Drawing;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;

namespace Game.Journey.Battlefield.Props;

/// <summary>Somebody sits in it until it is broken.</summary>
public sealed class TrapCage : DestroyableObject
{
    public ParticleEffect? hitPS;

    Action? onDestroyed;
    Action<int>? onHit;

    /// <summary>Hits still due from burning.</summary>
    int burnStack;

    /// <param name="onHit">Told the hits that are left, this one included.</param>
    public DestroyableObject SetUp(Action onDestroyed, Action<int>? onHit = null)
    {
        (this.onDestroyed, this.onHit) = (onDestroyed, onHit);
        return this;
    }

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
