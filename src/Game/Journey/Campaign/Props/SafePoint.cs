/*
 * Has one hunter at a time carried to the ground below this point, through a routine that waits
 * for CarryBack, and ends the carrying at once if the point is disabled meanwhile.
 */
using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Hunters;

namespace Game.Journey.Campaign.Props;

/// <summary>Where hunters stand again after a hazard near it has caught them.</summary>
public sealed class SafePoint : Component
{
    PlayerController? carried;
    Vector2 goal;

    public void Respawn(PlayerController hunter)
    {
        if (carried != null) return;
        (carried, goal) = (hunter, CarryBack.GroundBelow(Object.Position));
        StartRoutine(Carry(hunter));
    }

    IEnumerator<Wait> Carry(PlayerController hunter)
    {
        yield return Wait.For(StartRoutine(CarryBack.Run(hunter, goal)));
        carried = null;
    }

    protected override void OnDisabled()
    {
        // Gives back the gravity, control and collider that the unfinished run took.
        if (carried != null) CarryBack.Release(carried, goal);
        carried = null;
    }
}
