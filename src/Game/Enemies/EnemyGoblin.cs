using Engine.Objects;

namespace Game.Enemies;

/// <summary>The goblin soldier, small or giant.</summary>
public sealed class EnemyGoblin : EnemyController
{
    /// <summary>Where the giant's scream comes from.</summary>
    public GameObject? mouthTrans;

    protected override bool Growls => false;
}
