using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Damage;

/// <summary>An object that breaks after some hits, such as a crate or a pot. Each hit makes it wobble and flash.</summary>
public class DestroyableObject : Component
{
    const int WobbleSteps = 10;   // length of the wobble in physics steps
    const int ShakingSteps = 8;   // physics steps of the wobble in which the object shakes and flashes; then it settles

    static readonly Color HitColor = Color.Parse("#ff5a5a");

    /// <summary>Hits left until it breaks.</summary>
    public int hitToDestroy = 1;

    Vector2 defaultScale;
    Routine wobble;

    /// <summary>Whether the object is broken.</summary>
    public bool isDestroy { get; private set; }

    protected override void OnCreated() => defaultScale = Object.Scale;

    /// <summary>Key in the sound catalogue.</summary>
    protected virtual string BreakSound => "DestroyableObject.breakSFX";

    public void SetHitCount(int hitCount) => hitToDestroy = hitCount;

    /// <summary>Takes one hit, however strong, and breaks at the last one.</summary>
    public virtual void OnHit()
    {
        if (isDestroy) return;
        SoundManager.Play("DestroyableObject.hitSFX");
        if (--hitToDestroy <= 0)
        {
            OnObjectDestroy();
            return;
        }
        wobble.Stop();
        wobble = StartRoutine(Wobble());
    }

    /// <summary>
    /// Called when fire reaches the object. Most objects ignore it. What can burn takes one hit at once, and that many
    /// more, one per second.
    /// </summary>
    public virtual void OnBurnt(int stack) { }

    /// <summary>Breaks the object. Called only once.</summary>
    protected virtual void OnObjectDestroy()
    {
        isDestroy = true;
        EffectManager.Instance?.Get(EffectName.Splinters).Active(Object.Position);
        SoundManager.Play(BreakSound);
        wobble.Stop();
        Vanish();
    }

    /// <summary>Removes the broken object from view.</summary>
    protected virtual void Vanish() => Object.Hide();

    IEnumerator<Wait> Wobble()
    {
        var looks = AllBelow<Renderer>();
        var (scale, push) = (Vector2.One, 0f);
        for (var step = 0; step < WobbleSteps; step++)
        {
            var isShaking = step < ShakingSteps;
            var goal = new Vector2(1 + (isShaking ? push : 0));
            scale = Vector2.Lerp(scale, goal, 0.4f);
            if (Vector2.Distance(scale, goal) < 0.03f) push = Dice.Range(-0.15f, 0.2f);
            foreach (var look in looks) look.color = isShaking && step / 2 % 2 == 0 ? HitColor : Color.White;
            Object.Scale = scale * defaultScale;
            yield return Wait.Step;
        }
        Object.Scale = defaultScale;
        foreach (var look in looks) look.color = Color.White;
    }
}
