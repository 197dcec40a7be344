using Game.Fight.Moves;

namespace Game.Fight.Enemies;

/// <summary>An enemy that shoots with a bow.</summary>
public interface IArcher
{
    void InitArrow(ComboHit? hit);
}
