using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Trials;

/// <summary>What the enemies do while a skill is measured.</summary>
enum EnemyAction { Stands, Runs, Attacks }

/// <summary>A situation in which a skill is used: the enemies, where they are and what they do.</summary>
/// <param name="Distance">The distance from the hunter to the nearest enemy.</param>
/// <param name="Spacing">The distance from one enemy to the next.</param>
sealed record Situation(string Name, string Enemy, int Amount, float Distance, float Spacing = 0.7f, EnemyAction Action = EnemyAction.Stands);

// The text of each skill tells when it works best. These situations show whether that is true.
partial class MoveTrial
{
    const int AttackCount = 10;   // attacks of an enemy that each skill tries to interrupt
    const double SecondsUntilHit = 0.7;   // after the skill has begun: an attack that has not hit by then was interrupted
    const double LongestWait = 20;   // for an enemy's attack before the skill, in seconds

    static readonly Situation attackingSoldier = new("attacks", "GoblinSoldier", 1, 3, Action: EnemyAction.Attacks);

    static readonly Situation[] situations =
    [
        new("one", "GoblinOgreWarrior", 1, 3), new("giant", "GiantSoldier", 1, 3), attackingSoldier,
        new("four near", "GoblinSoldier", 4, 2), new("four far", "GoblinSoldier", 4, 6),
        new("four run", "GoblinSoldier", 4, 9, 1.5f, EnemyAction.Runs), new("full stage", "GoblinSoldier", 8, 1.5f, 1.8f),
    ];

    /// <summary>Prints each skill's damage in all situations, and how many attacks it interrupts.</summary>
    void PrintSituations()
    {
        Console.WriteLine($"\n{"",-16} {string.Join(" ", situations.Select(static one => $"{one.Name,10}"))}  attacks interrupted");
        foreach (var hunter in new[] { PlayerController.Zeduz, PlayerController.Rovo })
            for (var id = 0; id < 3; id++)
            {
                var results = situations.Select(situation => $"{UseSkill(hunter, id, situation).Damage,10:0.0}").ToList();
                var name = hunter == PlayerController.Zeduz ? "Zeduz" : "Rovo";
                Console.WriteLine($"{name,-7} skill {id + 1} {string.Join(" ", results)}  {InterruptedAttacks(hunter, id)} of {AttackCount}");
            }
    }

    /// <summary>How many of ten enemy attacks the skill interrupts, if used after they have begun.</summary>
    int InterruptedAttacks(int hunter, int id)
    {
        var landed = 0;
        void Count(Character victim, Character? attacker, bool isFirst) { if (victim == Hunters) landed++; }
        for (var turn = 0; turn < AttackCount; turn++)
        {
            Character.onHit += Count;
            UseSkill(hunter, id, attackingSoldier, SecondsUntilHit);
            Character.onHit -= Count;
        }
        return AttackCount - landed;
    }

    /// <summary>Lets the enemies move, and can wait until one of them attacks.</summary>
    void Release(bool untilAttack)
    {
        canTargetsMove = true;
        foreach (var (enemy, _) in targets) enemy.SetFreeze(false);
        for (var frame = LongestWait * 60; untilAttack && frame > 0 && !targets.Exists(static one => one.Enemy.IsMidAttack); frame--) Frame();
    }
}
