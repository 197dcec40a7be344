using Engine.Objects;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The ogre with the stove in his belly. Fire comes out of him at both ends.</summary>
public sealed class MutantWarrior : MutantEnemy
{
    public GameObject mouthTrans = null!;

    /// <summary>Where the chimney blows, turned to the back.</summary>
    public GameObject backTrans = null!;
}
