using Engine.Objects;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant ogre with a stove in his belly. He breathes fire forwards, and backwards out of a chimney.</summary>
public sealed class MutantWarrior : MutantEnemy
{
    public GameObject mouthTrans = null!;

    /// <summary>The chimney's mouth, which points backwards.</summary>
    public GameObject backTrans = null!;
}
