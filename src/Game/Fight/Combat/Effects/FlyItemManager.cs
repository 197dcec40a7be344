using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Game.Fight.Combat.Effects;

/// <summary>The pool of small lights that fly along a curve to a target, such as from enemies to the hunter.</summary>
public sealed class FlyItemManager : Component
{
    public static FlyItemManager? Instance { get; private set; }

    /// <summary>The drawn effect of each type. Type -1 also stands for the first.</summary>
    [NamesDrawnEffect] public List<string> prefabs = [];

    readonly List<FlyItem> items = [];

    protected override void OnCreated()
    {
        if (Instance != null) return;
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
    }

    /// <summary>Returns a hidden light. The caller starts it with <see cref="FlyItem.SetUp"/>.</summary>
    public FlyItem Get(int type)
    {
        var effect = prefabs[Math.Max(0, type)];
        foreach (var free in items)
            if (!free.Object.Shown && free.ps.clip == effect) return free;

        var home = new GameObject(effect, Object, shown: false);
        var made = home.Add(new FlyItem { ps = home.Add(new ParticleEffect { clip = effect, loops = true, order = 60 }) });
        items.Add(made);
        return made;
    }
}

/// <summary>A small light that flies along a curve to its target.</summary>
public sealed class FlyItem : Component
{
    public ParticleEffect ps = null!;

    /// <summary>Shows the light and lets it fly to the target. Calls back on arrival, or when the target is destroyed.</summary>
    /// <param name="speed">At 1 the flight takes a second, at 2 half a second.</param>
    public void SetUp(GameObject from, GameObject target, float speed, Action? onArrived = null)
    {
        Object.Position = from.Position;
        Object.Show();
        ps.Play();
        StartRoutine(Fly(from.Position, target, speed, onArrived));
    }

    IEnumerator<Wait> Fly(Vector2 from, GameObject target, float speed, Action? onArrived)
    {
        var side = Dice.InDisc() * 3 + new Vector2(0, 2);
        for (var t = 0f; t < 1; t += speed * Clock.FrameSeconds)
        {
            if (target == null) break;
            var eased = t * t;
            var goal = target.Position;
            Object.Position = Vector2.Lerp(from, goal, eased) + side * MathF.Sin(MathF.PI * eased);
            yield return Wait.Frame;
        }
        Object.Hide();
        if (target != null) EffectManager.Instance?.Get(EffectName.Collected).Active(target.Position)?.SetParent(target);
        onArrived?.Invoke();
    }
}
