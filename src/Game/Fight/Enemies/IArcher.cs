using Game.Fight.Moves;

namespace Game.Fight.Enemies;

/// <summary>Who shoots with a bow.</summary>
public interface IArcher
{
    void InitArrow(ComboHit? hit);
}
