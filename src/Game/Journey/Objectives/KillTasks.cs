using Engine.Objects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Shell.Start;

namespace Game.Journey.Objectives;

/// <summary>
/// Counts enemies defeated by the hunters, except in the village. Derived classes decide which enemies or attacks count.
/// </summary>
public abstract class KillTask : TaskDataSO
{
    public override TaskUse Uses => TaskUse.Campaign | TaskUse.Clan | TaskUse.Pass;

    protected override void Subscribe() => Character.onDie += OnDie;
    protected override void Unsubscribe() => Character.onDie -= OnDie;

    void OnDie(Character victim, Character? attacker, int skillSource)
    {
        if (Scenes.ActiveName != SceneKey.MENU && attacker is { IsHunter: true } && Matches(victim) && Counts(victim, skillSource)) CountOne();
    }

    /// <summary>Whether the enemy is of the right kind.</summary>
    public virtual bool Matches(Character victim) => true;

    /// <summary>Whether the enemy was defeated in the right way.</summary>
    /// <param name="skillSource">The skill that defeated it, from 1 to 3; 0 for an attack.</param>
    protected virtual bool Counts(Character victim, int skillSource) => true;
}

/// <summary>Counts enemies of one kind, their giants included.</summary>
public abstract class KindSlayTask(EnemyKind kind) : KillTask
{
    public override bool Matches(Character victim) => victim is EnemyController enemy && enemy.kinds.Contains(kind);
}

/// <summary>Counts all enemies.</summary>
[Objective(0, "ui/icon-sword", Figure = "goblin-soldier")]
public sealed class MonsterSlayTask : KillTask;

/// <summary>Counts enemies whose last hit was not by the bow.</summary>
[Objective(1, "ui/icon-katana", Figure = "goblin-soldier")]
public sealed class MonsterSlayMeleeTask : KillTask
{
    protected override bool Counts(Character victim, int skillSource) => !victim.wasHitByBow;
}

/// <summary>Counts enemies whose last hit was by the bow.</summary>
[Objective(2, "ui/icon-bow", Figure = "goblin-archer")]
public sealed class MonsterSlayRangeTask : KillTask
{
    protected override bool Counts(Character victim, int skillSource) => victim.wasHitByBow;
}

/// <summary>Counts enemies that are defeated by a skill.</summary>
[Objective(3, "icons/skills/0", Figure = "goblin-mage-alone")]
public sealed class MonsterSlayWithSkillTask : KillTask
{
    protected override bool Counts(Character victim, int skillSource) => skillSource != 0;
}

/// <summary>Counts giants of all kinds.</summary>
[Objective(4, "icons/places/boss", Figure = "giant-soldier")]
public sealed class GiantMonsterSlayTask : KillTask
{
    public override bool Matches(Character victim) => victim.isGiant;
}

/// <summary>Counts all ogres: warriors and guardians.</summary>
[Objective(5, "ui/icon-shield", Figure = "goblin-ogre-warrior")]
public sealed class OrgeSlayTask() : KindSlayTask(EnemyKind.Ogre);

/// <summary>Counts goblin samurai.</summary>
[Objective(6, "icons/places/boss", Figure = "goblin-samurai")]
public sealed class BossSamurorSlayTask() : KindSlayTask(EnemyKind.Samurai);

/// <summary>Counts all goblins, but no ogres.</summary>
[Objective(7, "ui/icon-sword", Figure = "goblin-soldier")]
public sealed class GoblinSlayTask() : KindSlayTask(EnemyKind.Goblin);

[Objective(8, "ui/icon-sword", Figure = "goblin-soldier")]
public sealed class GoblinSoldierSlayTask() : KindSlayTask(EnemyKind.Soldier);

[Objective(9, "ui/icon-bow", Figure = "goblin-archer")]
public sealed class GoblinArcherSlayTask() : KindSlayTask(EnemyKind.Archer);

[Objective(10, "ui/icon-sword", Figure = "goblin-assassin")]
public sealed class GoblinAssassinSlayTask() : KindSlayTask(EnemyKind.Assassin);

[Objective(11, "icons/skills/10", Figure = "goblin-mage-alone")]
public sealed class GoblinMageSlayTask() : KindSlayTask(EnemyKind.Mage);

[Objective(12, "icons/cards/19", Figure = "goblin-bomber")]
public sealed class GoblinBombSlayTask() : KindSlayTask(EnemyKind.Bomber);

/// <summary>Counts ogre warriors.</summary>
[Objective(13, "ui/icon-shield", Figure = "goblin-ogre-warrior")]
public sealed class GoblinWarriorSlayTask() : KindSlayTask(EnemyKind.Warrior);

/// <summary>Counts ogre guardians.</summary>
[Objective(14, "ui/icon-shield", Figure = "goblin-ogre-guardian")]
public sealed class GoblinGuardianSlayTask() : KindSlayTask(EnemyKind.Guardian);
