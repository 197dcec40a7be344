namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin assassin, small or giant.</summary>
public sealed class EnemyGoblinAssassin : EnemyController;
