namespace Game.Fight.Enemies;

/// <summary>The kinds of enemies. Tables and templates are ordered by these numbers.</summary>
public enum EnemyName
{
    None, GoblinSoldier, GoblinArcher, GoblinAssassin, GoblinMage, GoblinBomber, GoblinOgreWarrior, GoblinOgreGuardian,
    GiantSoldier, GiantArcher, GiantAssassin, GiantMage, GiantBomber, GiantWarrior, GiantGuardiant, GoblinSamurai,
    MutantSoldier, MutantArcher, MutantAssassin, MutantMage, MutantBomber, MutantWarrior, MutantGuardian,
    FemaleSamurai, CannonApe, BurningSoldier,
}

/// <summary>How an enemy enters the stage.</summary>
public enum SpawnerType { Single, Vortex, Bush, Portal, Expedition }
