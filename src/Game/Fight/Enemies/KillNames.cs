using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Bosses;
using Game.Fight.Enemies.Goblins;
using Game.Fight.Enemies.Mutants;
using Game.Fight.Enemies.Ogres;

namespace Game.Fight.Enemies;

/// <summary>The names under which saves count defeated enemies. When a class is renamed, its name here must stay.</summary>
public static class KillNames
{
    /// <summary>The name of each class, without the ending that marks giants.</summary>
    public static IReadOnlyDictionary<Type, string> All { get; } = new Dictionary<Type, string>
    {
        [typeof(EnemyGoblin)] = "EnemyGoblin",
        [typeof(EnemyGoblinAcher)] = "EnemyGoblinAcher",
        [typeof(EnemyGoblinAssassin)] = "EnemyGoblinAssassin",
        [typeof(EnemyGoblinBomber)] = "EnemyGoblinBomber",
        [typeof(EnemyGoblinMage)] = "EnemyGoblinMage",
        [typeof(EnemyGoblinOgreGuardiant)] = "EnemyGoblinOgreGuardiant",
        [typeof(EnemyGoblinOgreWarrior)] = "EnemyGoblinOgreWarrior",
        [typeof(EnemyGoblinSamurai)] = "EnemyGoblinSamurai",
        [typeof(FemaleSamurai)] = "FemaleSamurai",
        [typeof(KingKong)] = "KingKong",
        [typeof(MutantArcher)] = "MutantArcher",
        [typeof(MutantAssassin)] = "MutantAssassin",
        [typeof(MutantBomber)] = "MutantBomber",
        [typeof(MutantGuardiant)] = "MutantGuardiant",
        [typeof(MutantMage)] = "MutantMage",
        [typeof(MutantSoldier)] = "MutantSoldier",
        [typeof(MutantWarrior)] = "MutantWarrior",
    };

    /// <summary>Whether a name that <see cref="Of"/> has returned belongs to a boss.</summary>
    public static bool IsBoss(string name) => All.Any(kind => kind.Key.IsSubclassOf(typeof(BossEnemy)) && name.StartsWith(kind.Value + "_"));

    /// <summary>The name for a defeated enemy. Giants are counted separately: "EnemyGoblin_True" is a giant one.</summary>
    public static string Of(Character victim) => $"{All.GetValueOrDefault(victim.GetType(), victim.GetType().Name)}_{victim.isGiant}";
}
