using Engine.Objects;
using Game.Fight.Hunters;

namespace Game.Journey.Battlefield.Props;

/// <summary>The place to which a hunter is carried after a hit by a hazard that names this object.</summary>
public sealed class SafePoint : Component
{
    CarryBack Carrying => field ??= new CarryBack(this);

    /// <summary>Carries a hunter to this place.</summary>
    public void Respawn(PlayerController hunter) => Carrying.Begin(hunter, Object.Position);

    /// <summary>Puts a hunter that is still being carried at its goal.</summary>
    protected override void OnDisabled() => Carrying.End();
}
