using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Effects;
using Game.Fight.Hunters;
using Game.Fight.Hunters.ScreenControls;

namespace Game.Journey.Battlefield.Props;

/// <summary>
/// Carries a hunter out of a hazard, as a small light, back to firm ground. The hazard calls <see cref="End"/> when it is hidden.
/// </summary>
sealed class CarryBack(Component hazard)
{
    const float Speed = 15;   // units per second
    const float MaxSeconds = 2;   // after which the hunter is put at the goal, however far it is
    const float LightSize = 2;   // factor on the drawing
    const float ReachedDistance = 0.15f;   // the goal counts as reached this close to it, in units

    PlayerController? carried;
    Effecter? light;   // shows the player where the invisible hunter is
    Vector2 goal;

    /// <summary>Whether a hunter is being carried.</summary>
    public bool IsBusy => carried != null;

    /// <summary>Stops a hunter, makes it invisible and carries it back. Ignored while a hunter is being carried.</summary>
    /// <param name="mark">The hunter is put back on the ground below it.</param>
    public void Begin(PlayerController hunter, Vector2 mark)
    {
        if (IsBusy) return;
        (carried, goal) = (hunter, GroundBelow(mark));
        hazard.StartRoutine(Carry(hunter));
    }

    /// <summary>Puts a hunter that is still being carried at its goal immediately.</summary>
    public void End()
    {
        if (carried != null) Release(carried);
        carried = null;
    }

    /// <summary>A place just above the ground below the mark, or the mark itself if there is no ground.</summary>
    static Vector2 GroundBelow(Vector2 mark) =>
        Physics.Ray(mark + new Vector2(0, 3), new Vector2(0, -1), 100, LayerMask.Of(Layers.Platform)) is { IsHit: true } ground
            ? ground.Point + new Vector2(0, 1.5f)
            : mark;

    /// <summary>Stops the hunter, hides it and moves it to the goal. A hunter that has died stays where it is.</summary>
    IEnumerator<Wait> Carry(PlayerController hunter)
    {
        hunter.AttackHolderCheck();   // an attack could move the hunter on the way
        if (hunter.isDashing) hunter.CancelDashing();
        hunter.StopImediatelyWithOutAnim(0);   // while it counts as running, its outfit sheds leaves
        hunter.SetFreeze(true);
        hunter.RemoveGravity();
        hunter.rb.Velocity = Vector2.Zero;
        yield return Wait.Seconds(0.25f);
        if (hunter.isDead)
        {
            hunter.AddGravity();
            hunter.SetFreeze(false);
            carried = null;
            yield break;
        }
        hunter.SetActiveView(false);
        EffectManager.Instance?.Get(EffectName.Appear).Active(hunter.Object.Position);
        light = EffectManager.Instance?.Glow(hunter.isRanger ? "charge-bow" : "charge-blade", hunter.middlePointTrans ?? hunter.Object, LightSize);
        yield return Wait.Seconds(1);

        hunter.ActiveCollider(false);
        for (var left = MaxSeconds; left > 0 && Vector2.Distance(hunter.Object.Position, goal) > ReachedDistance; left -= Clock.FrameSeconds)
        {
            var offset = goal - hunter.Object.Position;
            hunter.Object.Position += Vector2.Normalize(offset) * Math.Min(offset.Length(), Speed * Clock.FrameSeconds);
            yield return Wait.Frame;
        }
        End();
    }

    /// <summary>Puts a hunter at the goal, visible and able to move again.</summary>
    void Release(PlayerController hunter)
    {
        light?.ImediatelyStop();
        light = null;
        hunter.AddGravity();
        hunter.rb.Velocity = Vector2.Zero;
        hunter.Object.Position = goal;
        EffectManager.Instance?.Get(EffectName.Appear).Active(goal);
        hunter.SetFreeze(false);
        hunter.SetActiveView(true);
        hunter.ActiveCollider(true);
        OnScreenKeyHandler.Instance?.StopAtEdges();
    }
}
