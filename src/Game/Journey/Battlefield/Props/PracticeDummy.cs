using System.Numerics;
using Engine.Drawing;
using Engine.Time;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Shell.Sound;

namespace Game.Journey.Battlefield.Props;

/// <summary>A practice target in lessons.</summary>
public sealed class PracticeDummy : DestroyableObject
{
    const float GrowthPerSecond = 9;   // 1 is the full height
    const float SwaySeconds = 0.9f;   // for which the dummy sways after a hit
    const float SwayDegrees = 11;   // largest angle to each side
    const float SwaySpeed = 18;   // radians per second of the swaying's phase

    public ParticleEffect? hitPS;

    Action? onDestroyed;
    Routine sway;

    /// <summary>Sets what to call when the dummy breaks. Returns the dummy.</summary>
    public DestroyableObject SetUp(Action onDestroyed)
    {
        this.onDestroyed = onDestroyed;
        return this;
    }

    protected override void OnEnabled()
    {
        SoundManager.Play("PracticeDummy.appearSFX");
        StartRoutine(PopUp());
    }

    IEnumerator<Wait> PopUp()
    {
        EffectManager.Instance?.Get(EffectName.Appear).Active(Object.Position);
        for (var height = 0f; height < 1; height += GrowthPerSecond * Clock.FrameSeconds)
        {
            Object.Scale = new Vector2(1, Math.Max(0.01f, height));
            yield return Wait.Frame;
        }
        Object.Scale = Vector2.One;
    }

    public override void OnHit()
    {
        hitPS?.Play();
        base.OnHit();
        sway.Stop();
        if (!isDestroy) sway = StartRoutine(Sway());
    }

    /// <summary>Rocks the dummy on its post; its arms swing along.</summary>
    IEnumerator<Wait> Sway()
    {
        var look = Get<PropRenderer>()!;
        for (var t = 0f; t < SwaySeconds; t += Clock.FrameSeconds)
        {
            var damping = 1 - t / SwaySeconds;
            look.Turn("body", SwayDegrees * damping * MathF.Sin(t * SwaySpeed));
            look.Turn("arms", -SwayDegrees * damping * MathF.Sin(t * SwaySpeed - 0.6f));
            look.Turn("head", SwayDegrees * damping * MathF.Sin(t * SwaySpeed - 1));
            yield return Wait.Frame;
        }
    }

    protected override void OnObjectDestroy()
    {
        onDestroyed?.Invoke();
        SoundManager.Play("PracticeDummy.appearSFX");
        EffectManager.Instance?.Get(EffectName.Dust).Active(Object.Position);
        base.OnObjectDestroy();
    }
}
