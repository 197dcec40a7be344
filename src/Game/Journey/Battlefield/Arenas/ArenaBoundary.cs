using Engine.Objects;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>A wall that closes an arena while its fight lasts.</summary>
public abstract class ArenaBoundary : Component
{
    /// <summary>Lets the wall appear. The caller has shown its object.</summary>
    public abstract void Show();

    /// <summary>Opens the way immediately, then lets the wall disappear and hides its object.</summary>
    public abstract void Hide();
}
