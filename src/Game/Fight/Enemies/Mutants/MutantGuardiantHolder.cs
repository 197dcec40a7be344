using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>
/// The mutant guardian's moves. Besides its attacks it sets a mutant on fire now and then, and answers hits with a block. Only
/// its death cancels these two moves.
/// </summary>
public sealed class MutantGuardiantHolder : MutantEnemiesAttackHolder
{
    static readonly LayerMask enemies = LayerMask.Of(Layers.Enemy);

    /// <summary>Game time at which the cooldown of setting a mutant on fire began.</summary>
    double timer;

    /// <summary>Also starts the time until the guardian first sets a mutant on fire.</summary>
    public override void SetUp()
    {
        base.SetUp();
        if (TriggeredMove<MutantGuardiantFireAura>() is { } aura) timer = Clock.Now - aura.timeCooldown + aura.timeToSkill;
    }

    /// <summary>Sets a mutant on fire if it is time. Otherwise starts a move for that distance.</summary>
    public override bool AttackWithRange(Character character, float distance)
    {
        if (!CanAttack(character)) return false;
        if (TriggeredMove<MutantGuardiantFireAura>() is not { isActivating: false } aura || Clock.Now - timer <= aura.timeCooldown
            || aura.FindMutantToBurn() == null)
            return base.AttackWithRange(character, distance);

        timer = Clock.Now;
        Begin(character, aura);
        return true;
    }

    /// <summary>Answers a hit with the block, if the guardian is idle or rests after throwing its axe.</summary>
    public void BlockDamage(Character character)
    {
        if (character.isCC || character.isDead || TriggeredMove<MutantGuardiantBlockCounter>() is not { isActivating: false } block) return;
        if (isAttacking)
        {
            if (!listAttacks[0].isRest) return;
            listAttacks[0].CanelAttack(character);
        }
        Begin(character, block);
    }

    /// <summary>Cancels the running move. Fire and block are cancelled only if the guardian is dead.</summary>
    public override void CancelAttack(Character character)
    {
        if (character.isDead)
            foreach (var move in listTriggeredMoves) move.CanelAttack(character);
        base.CancelAttack(character);
    }

    /// <summary>Whether a move other than the given one is running.</summary>
    public bool IsPlayingOtherThan(AttackScriptableObject move) =>
        listAttacks.Exists(other => other.isActivating) || listTriggeredMoves.Exists(other => other != move && other.isActivating);

    /// <summary>A mutant within reach that does not burn yet, else the guardian itself; null if that burns too.</summary>
    public static MutantEnemy? FindUnburnt(Character guardian, float reach)
    {
        foreach (var near in Physics.OverlapCircle(guardian.GetMidPos(), reach, enemies))
            if (near.Get<MutantEnemy>() is { } mutant && mutant != guardian && CanBurn(mutant)) return mutant;
        return guardian is MutantEnemy self && CanBurn(self) ? self : null;
    }

    /// <summary>Whether the mutant is alive and active, and does not burn yet.</summary>
    static bool CanBurn(MutantEnemy mutant) => !mutant.isDead && !mutant.isFreezeUpdate && mutant.GetMutantHolder() is { isBurning: false };
}
