using Game.Fight.Combat.Attacks;

namespace Game.Fight.Enemies;

/// <summary>An enemy that shoots with a bow.</summary>
public interface IArcher
{
    /// <summary>Shoots an arrow at the target.</summary>
    void InitArrow(ComboHit? hit);
}
