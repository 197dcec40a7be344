using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Mutants;

namespace Game.Fight.Enemies.Bosses;

/// <summary>A boss's moves. The signature move comes whenever its cooldown is over, at any distance to the target.</summary>
public sealed class BossHolder : MutantEnemiesAttackHolder
{
    /// <summary>Game time at which the cooldown of the signature move ends.</summary>
    double readyAt;

    SignatureMove? Signature => TriggeredMove<SignatureMove>();

    /// <summary>Also makes the signature move ready.</summary>
    public override void SetUp()
    {
        base.SetUp();
        ResetCooldown();
    }

    /// <summary>Ends the cooldown, so that the signature move comes next.</summary>
    public void ResetCooldown() => readyAt = 0;

    /// <summary>Starts the signature move if it is ready. Otherwise starts a move for that distance.</summary>
    public override bool AttackWithRange(Character character, float distance)
    {
        if (!CanAttack(character)) return false;
        if (Clock.Now < readyAt || Signature is not { MayBegin: true } move) return base.AttackWithRange(character, distance);

        readyAt = Clock.Now + move.timeCD;
        Begin(character, move);
        return true;
    }

    public override void CancelAttack(Character character)
    {
        base.CancelAttack(character);
        Signature?.CanelAttack(character);
    }
}
