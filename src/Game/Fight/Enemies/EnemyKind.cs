namespace Game.Fight.Enemies;

/// <summary>What tasks call an enemy. Giants and burning ones are of the same kinds as the others.</summary>
public enum EnemyKind { Goblin, Ogre, Soldier, Archer, Assassin, Mage, Bomber, Warrior, Guardian, Samurai }

/// <summary>How an enemy enters the stage.</summary>
public enum SpawnerType { Single, Vortex, Bush, Portal, Expedition }
