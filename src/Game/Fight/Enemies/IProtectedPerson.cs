using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies;

/// <summary>A person whom the hunters protect, and who is lost after a number of hits.</summary>
public interface IProtectedPerson : ITarget
{
    /// <summary>Number of hits after which the person is lost.</summary>
    int HitLimit { get; }

    /// <summary>Raised after every hit, with the number of hits so far and the limit.</summary>
    event Action<int, int>? onHurt;
}
