using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies;

/// <summary>Somebody to protect, who bears only so many hits.</summary>
public interface IFrail : ITarget
{
    int HitLimit { get; }

    /// <summary>After every hit: how many there were, and the limit.</summary>
    event Action<int, int>? onHurt;
}
