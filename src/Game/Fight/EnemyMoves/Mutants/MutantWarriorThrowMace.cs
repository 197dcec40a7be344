/*
 * Hands a mace throw over to the helper that EnemyMove nests: this class supplies rest time, names
 * and sounds, and passes on the animation's marks. DoAttack starts the sequence, OnAttackTracking
 * lets the mace go, and EndAttack clears up before the base ends the move.
 */
using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>The mutant throws his mace, rushes after it and takes it back.</summary>
public sealed class MutantWarriorThrowMace : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 1;
    public string rushEffect = "dash", maceTemp = "ThrownMace";
    static readonly string? throwSFX = SoundCatalogue.Clip("MutantWarriorThrowMace.throwSFX");
    static readonly string? hitImpactSFX = SoundCatalogue.Clip("MutantWarriorThrowMace.hitImpactSFX");

    MaceThrow mace = null!;

    /// <summary>
    /// Has to wait until InitNew has set the clone's Enemy, because the helper uses it at once to
    /// make mace and trail.
    /// </summary>
    protected override void OnInit() => mace = new(this, maceTemp, rushEffect, throwSFX, hitImpactSFX);

    protected override IEnumerable<Wait> DoAttack(Character character) => mace.Play(timeRest);

    protected override void OnAttackTracking(AnimationEvent mark) => mace.Throw();

    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        mace.Hear(mark);
    }

    public override void EndAttack(Character character)
    {
        mace.End();
        base.EndAttack(character);
    }
}
