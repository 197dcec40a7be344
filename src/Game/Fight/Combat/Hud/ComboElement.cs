using System.Numerics;
using Engine;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Hud;

/// <summary>
/// Base of the combo badge and the hit counter. Both count the hunters' hits, including the ticks of burns. They
/// shake at each hit, and appear, pulse and disappear by themselves.
/// </summary>
public abstract class ComboElement : Component
{
    public float shakePower = 10;   // how far the element shakes at a hit, in canvas units
    public float shakeTimer = 0.2f;   // seconds for which it shakes

    protected float hitCoolDown = 4;   // of the current tier: longest gap between two hits, in seconds
    protected int requireHitCount = 5;   // hits from the current tier to the next
    protected int comboIndex = -1;   // the current tier; -1 before the first
    protected int hitCount;   // hits in the current tier
    protected double lastHitTime;   // scene time
    Vector2 defaultPos;   // resting place of the part that shakes
    Routine showC;   // the running animation of DoShow
    Routine shakeC;   // the running shake
    IEnumerable<Wait>? show, shake;   // reused to avoid garbage, since each hit restarts them

    protected static ComboConfig[] Tiers => SheetDataManager.Instance.comboData.configs;

    /// <summary>The part that shakes at each hit.</summary>
    protected abstract Rect Shaken { get; }

    protected override void OnStart()
    {
        Character.onHit += OnHit;
        defaultPos = Shaken.At;
        LoadTier(0);
        Object.Hide();
    }

    /// <summary>Hides itself, so that it does not come back with the rest of the screen.</summary>
    protected override void OnDisabled() => Object.Hide();
    protected override void OnDestroyed() => Character.onHit -= OnHit;

    void OnHit(Character target, Character? attacker, bool isFirstHit)
    {
        if (attacker is not { Object.Tag: "Player" }) return;
        var now = Clock.SceneSeconds;
        Count(isNewSeries: now - lastHitTime >= hitCoolDown);
        if (Object.IsActive)
        {
            shakeC.Stop();
            shakeC = StartRoutine(shake ??= Shake());
        }
        lastHitTime = now;
    }

    /// <summary>Counts a hit. A new series begins if the last hit was too long ago.</summary>
    protected abstract void Count(bool isNewSeries);

    /// <summary>Applies the time limit and the required hits of a tier.</summary>
    protected void LoadTier(int tier) => (hitCoolDown, requireHitCount) = (Tiers[tier].cooldown, Tiers[tier].requireHit);

    /// <summary>Shows the element and plays its animation from the start.</summary>
    protected void Restart()
    {
        Object.Show();
        showC.Stop();
        showC = StartRoutine(show ??= DoShow());
    }

    /// <summary>The animation: the element appears, pulses, fades and is hidden.</summary>
    protected abstract IEnumerable<Wait> DoShow();

    // Motions, one value per physics step

    /// <summary>The scales of three slow pulses.</summary>
    protected static readonly Vector2[] Pulses =
        [.. Enumerable.Range(0, 300).Select(static step => new Vector2(1 + MathF.Sin(step * MathF.PI / 50) / 20)), Vector2.One];

    /// <summary>Values that rise from 0 to almost 1, ever more slowly. There are half as many as steps.</summary>
    protected static float[] EaseOut(int steps) =>
        [.. Enumerable.Range(0, (steps + 1) / 2).Select(step => MathF.Sin(step * MathF.PI / steps))];

    IEnumerable<Wait> Shake()
    {
        var goal = defaultPos;
        var step = 0;
        for (var left = shakeTimer; left > 0; left -= Clock.StepSeconds)
        {
            if (step++ % 4 == 0) goal = defaultPos + Dice.InDisc() * shakePower;
            Shaken.At += (goal - Shaken.At) / 2;
            yield return Wait.Step;
        }
        Shaken.At = defaultPos;
    }
}
