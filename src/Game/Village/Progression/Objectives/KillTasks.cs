/*
 * Counts kills toward objectives by listening to the static Character.onDie event while a task is
 * subscribed. KillTask filters each death by scene, attacker, victim and manner of the kill, then
 * passes it to CountOne. Derived tasks narrow only the victim, through IsMeant, or the manner,
 * through Counts.
 */
using Engine.Objects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies;

namespace Game.Village.Progression.Objectives;

/// <summary>Counts enemies that the hunters defeat; each task says which, or how.</summary>
public abstract class KillTask : TaskDataSO
{
    const int Village = 2;   // what dies there is only shown

    protected override void Subscribe() => Character.onDie += OnDie;
    protected override void Unsubscribe() => Character.onDie -= OnDie;

    /// <summary>
    /// A null attacker fails the type pattern, so a death that no hunter caused counts nothing. The
    /// overrides run last and can rely on a hunter who is not null.
    /// </summary>
    void OnDie(Character victim, Character? attacker, int skillSource)
    {
        if (Scenes.ActiveIndex != Village && attacker is PlayerController hunter && IsMeant(victim) && Counts(hunter, skillSource)) CountOne();
    }

    /// <summary>
    /// Both defaults accept everything, so a derived task overrides only the test it needs.
    /// </summary>
    public virtual bool IsMeant(Character victim) => true;
    protected virtual bool Counts(PlayerController hunter, int skillSource) => true;
}

/// <summary>Counts enemies of one kind, their giants included.</summary>
public abstract class KindSlayTask(EnemyKind kind) : KillTask
{
    /// <summary>
    /// An enemy can carry several kinds: one with Goblin and Archer advances both of those tasks
    /// with a single death.
    /// </summary>
    public override bool IsMeant(Character victim) => victim is EnemyController enemy && enemy.kinds.Contains(kind);
}

/// <summary>
/// Keeps both defaults, so any victim of a hunter counts outside the village scene.
/// </summary>
public sealed class MonsterSlayTask : KillTask;

public sealed class MonsterSlayMeleeTask : KillTask
{
    protected override bool Counts(PlayerController hunter, int skillSource) => !hunter.isRanger;
}

/// <summary>
/// The exact complement of the melee task: a counted kill advances one of the two, never both.
/// </summary>
public sealed class MonsterSlayRangeTask : KillTask
{
    protected override bool Counts(PlayerController hunter, int skillSource) => hunter.isRanger;
}

public sealed class MonsterSlayWithSkillTask : KillTask
{
    /// <summary>
    /// A source of 0 does not count; any other value does, whichever skill it came from.
    /// </summary>
    protected override bool Counts(PlayerController hunter, int skillSource) => skillSource != 0;
}

public sealed class GiantMonsterSlayTask : KillTask
{
    /// <summary>
    /// Looks at size alone, so a giant goblin advances this task and the goblin task together.
    /// </summary>
    public override bool IsMeant(Character victim) => victim.isGiant;
}

public sealed class OrgeSlayTask() : KindSlayTask(EnemyKind.Ogre);
public sealed class BossSamurorSlayTask() : KindSlayTask(EnemyKind.Samurai);
public sealed class GoblinSlayTask() : KindSlayTask(EnemyKind.Goblin);
public sealed class GoblinSoldierSlayTask() : KindSlayTask(EnemyKind.Soldier);
public sealed class GoblinArcherSlayTask() : KindSlayTask(EnemyKind.Archer);
public sealed class GoblinAssassinSlayTask() : KindSlayTask(EnemyKind.Assassin);
public sealed class GoblinMageSlayTask() : KindSlayTask(EnemyKind.Mage);
public sealed class GoblinBombSlayTask() : KindSlayTask(EnemyKind.Bomber);
public sealed class GoblinWarriorSlayTask() : KindSlayTask(EnemyKind.Warrior);
public sealed class GoblinGuardianSlayTask() : KindSlayTask(EnemyKind.Guardian);
