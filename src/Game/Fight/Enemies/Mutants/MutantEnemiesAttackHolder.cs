using System.Numerics;
using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>A mutant's moves. Some of them set it on fire: then it burns hunters who are close to it, until it dies.</summary>
public class MutantEnemiesAttackHolder : NormalEnemiesAttackHolder
{
    /// <summary>How far the fire reaches, in units from the mutant's middle to the hunter's.</summary>
    protected float burningRange = 2;

    /// <summary>Seconds between two hits of the fire.</summary>
    protected float burningDelayTime = 0.5f;

    /// <summary>Whether the mutant is on fire.</summary>
    public bool isBurning { get; private set; }

    ComboHit? burnHit;   // null: the mutant's full attack, without status effects
    Routine burnRoutine;

    /// <summary>Also puts out the mutant's fire.</summary>
    public override void SetUp()
    {
        base.SetUp();
        StopBurning();
    }

    /// <summary>Sets the hit that the mutant's fire deals.</summary>
    public void SetBurningHit(ComboHit? hit) => burnHit = hit;

    /// <summary>Sets the mutant on fire until it dies or <see cref="StopBurning"/> is called.</summary>
    public void Burning(Character character)
    {
        StopBurning();
        isBurning = true;
        burnRoutine = character.StartRoutine(DoBurning(character));
    }

    public void StopBurning()
    {
        isBurning = false;
        burnRoutine.Stop();
    }

    /// <summary>Shows the flames and, after a first interval, hits a hunter within reach at intervals, until the mutant dies.</summary>
    IEnumerator<Wait> DoBurning(Character character)
    {
        var flames = EffectManager.Instance?.GetEnemyEffects(EffectEnemyName.EnemySelfBurning);
        flames?.Active(character);
        try
        {
            yield return Wait.Seconds(burningDelayTime);   // so that a hunter beside the mutant can get away
            while (!character.isDead)
            {
                if (PlayerController.Instance is not { } player || Vector2.Distance(character.GetMidPos(), player.GetMidPos()) >= burningRange)
                {
                    yield return Wait.Frame;
                    continue;
                }
                character.GetAttackHandler().Attack(player, isFinalAttack: false, isUpdate: true, burnHit);
                yield return Wait.Seconds(burningDelayTime);
            }
        }
        finally { flames?.Stop(); }   // the last flames fade
    }
}
