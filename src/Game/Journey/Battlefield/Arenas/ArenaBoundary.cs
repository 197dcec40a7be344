using Engine.Objects;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>A wall that closes an arena while its fight lasts.</summary>
public abstract class ArenaBoundary : Component
{
    /// <summary>Its object has just been shown.</summary>
    public abstract void Show();

    /// <summary>Opens the way at once; the wall hides itself when it is gone.</summary>
    public abstract void Hide();
}
