using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Hunters;
using Game.Fight.Combat.ScreenControls;

namespace Game.Journey.Campaign.Props;

/// <summary>Brings a hunter who fell into a hazard back to firm ground: a puff, a short dark moment, a glide, a puff.</summary>
static class CarryBack
{
    const float Speed = 15, AtMost = 2, Near = 0.15f;

    /// <summary>Where somebody can stand below a mark; the mark itself if there is no ground.</summary>
    public static Vector2 GroundBelow(Vector2 mark) =>
        Physics.Ray(mark + new Vector2(0, 3), new Vector2(0, -1), 100, LayerMask.Of(Layers.Platform)) is { IsHit: true } ground
            ? ground.Point + new Vector2(0, 1.5f)
            : mark;

    /// <summary>Run it on the hazard and end it with <see cref="Release"/> if that is hidden meanwhile.</summary>
    public static IEnumerator<Wait> Run(PlayerController hunter, Vector2 goal)
    {
        hunter.AttackHolderCheck();   // nothing that has begun may move the hunter on the way
        if (hunter.isDashing) hunter.CancelDashing();
        hunter.SetFreeze(true);
        Hold(hunter);
        yield return Wait.Seconds(0.25f);
        if (hunter.isDead)
        {
            hunter.AddGravity();
            hunter.SetFreeze(false);
            yield break;
        }
        hunter.SetActiveView(false);
        EffectManager.Instance?.Get(EffectName.Appear).Active(hunter.Object.Position);
        yield return Wait.Seconds(1);

        OnScreenKeyHandler.Instance?.ReleaseButton();
        hunter.ActiveCollider(false);
        for (var left = AtMost; left > 0 && Vector2.Distance(hunter.Object.Position, goal) > Near; left -= Clock.FrameSeconds)
        {
            var way = goal - hunter.Object.Position;
            hunter.Object.Position += Vector2.Normalize(way) * Math.Min(way.Length(), Speed * Clock.FrameSeconds);
            yield return Wait.Frame;
        }
        Release(hunter, goal);
    }

    /// <summary>Whoever is carried doesn't go on falling.</summary>
    static void Hold(PlayerController hunter)
    {
        hunter.RemoveGravity();
        hunter.rb.Velocity = Vector2.Zero;
    }

    public static void Release(PlayerController hunter, Vector2 goal)
    {
        hunter.AddGravity();
        hunter.rb.Velocity = Vector2.Zero;
        hunter.Object.Position = goal;
        EffectManager.Instance?.Get(EffectName.Appear).Active(goal);
        hunter.SetFreeze(false);
        hunter.SetActiveView(true);
        hunter.ActiveCollider(true);
    }
}
