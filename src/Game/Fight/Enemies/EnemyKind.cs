namespace Game.Fight.Enemies;

/// <summary>The kinds that tasks ask for. Giants and burning enemies count like the others, mutants never.</summary>
public enum EnemyKind { Goblin, Ogre, Soldier, Archer, Assassin, Mage, Bomber, Warrior, Guardian, Samurai }

/// <summary>
/// How an enemy enters the stage. Single means out of the ground; so does Expedition, but drawn in the layer of the interface.
/// </summary>
public enum SpawnerType { Single, Vortex, Bush, Portal, Expedition }
