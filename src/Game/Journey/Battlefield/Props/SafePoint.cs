using Engine.Objects;
using Game.Fight.Combat.Hunters;

namespace Game.Journey.Battlefield.Props;

/// <summary>Where hunters stand again after a hazard near it has caught them.</summary>
public sealed class SafePoint : Component
{
    CarryBack Carrying => field ??= new CarryBack(this);

    public void Respawn(PlayerController hunter) => Carrying.Begin(hunter, Object.Position);

    protected override void OnDisabled() => Carrying.End();
}
