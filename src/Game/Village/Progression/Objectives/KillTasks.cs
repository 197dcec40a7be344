using Engine.Objects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies;

namespace Game.Village.Progression.Objectives;

/// <summary>Counts enemies that the hunters defeat; each kind says which.</summary>
public abstract class KillTask : TaskDataSO
{
    const int Village = 2;   // what dies there is only shown

    protected override void Subscribe() => Character.onDie += OnDie;
    protected override void Unsubscribe() => Character.onDie -= OnDie;

    void OnDie(Character victim, Character? attacker, int skillSource)
    {
        if (Scenes.ActiveIndex != Village && attacker is PlayerController hunter && Counts(victim, hunter, skillSource)) CountOne();
    }

    protected abstract bool Counts(Character victim, PlayerController hunter, int skillSource);
}

/// <summary>Counts enemies of certain kinds, their giants included.</summary>
public abstract class KindSlayTask(params EnemyName[] kinds) : KillTask
{
    protected override bool Counts(Character victim, PlayerController hunter, int skillSource) =>
        victim is EnemyController enemy && kinds.Contains(enemy.enemyName);
}

public sealed class MonsterSlayTask : KillTask
{
    protected override bool Counts(Character victim, PlayerController hunter, int skillSource) => true;
}

public sealed class MonsterSlayMeleeTask : KillTask
{
    protected override bool Counts(Character victim, PlayerController hunter, int skillSource) => !hunter.isRanger;
}

public sealed class MonsterSlayRangeTask : KillTask
{
    protected override bool Counts(Character victim, PlayerController hunter, int skillSource) => hunter.isRanger;
}

public sealed class MonsterSlayWithSkillTask : KillTask
{
    protected override bool Counts(Character victim, PlayerController hunter, int skillSource) => skillSource != 0;
}

public sealed class GiantMonsterSlayTask : KillTask
{
    protected override bool Counts(Character victim, PlayerController hunter, int skillSource) => victim.isGiant;
}

public sealed class OrgeSlayTask() : KindSlayTask(EnemyName.GoblinOgreWarrior, EnemyName.GiantWarrior, EnemyName.GoblinOgreGuardian, EnemyName.GiantGuardiant);
public sealed class BossSamurorSlayTask() : KindSlayTask(EnemyName.GoblinSamurai);
public sealed class GoblinSlayTask() : KindSlayTask(
    EnemyName.GoblinSoldier, EnemyName.GiantSoldier, EnemyName.BurningSoldier, EnemyName.GoblinArcher, EnemyName.GiantArcher,
    EnemyName.GoblinAssassin, EnemyName.GiantAssassin, EnemyName.GoblinMage, EnemyName.GiantMage, EnemyName.GoblinBomber, EnemyName.GiantBomber,
    EnemyName.GoblinSamurai);
public sealed class GoblinSoldierSlayTask() : KindSlayTask(EnemyName.GoblinSoldier, EnemyName.GiantSoldier, EnemyName.BurningSoldier);
public sealed class GoblinArcherSlayTask() : KindSlayTask(EnemyName.GoblinArcher, EnemyName.GiantArcher);
public sealed class GoblinAssassinSlayTask() : KindSlayTask(EnemyName.GoblinAssassin, EnemyName.GiantAssassin);
public sealed class GoblinMageSlayTask() : KindSlayTask(EnemyName.GoblinMage, EnemyName.GiantMage);
public sealed class GoblinBombSlayTask() : KindSlayTask(EnemyName.GoblinBomber, EnemyName.GiantBomber);
public sealed class GoblinWarriorSlayTask() : KindSlayTask(EnemyName.GoblinOgreWarrior, EnemyName.GiantWarrior);
public sealed class GoblinGuardianSlayTask() : KindSlayTask(EnemyName.GoblinOgreGuardian, EnemyName.GiantGuardiant);
