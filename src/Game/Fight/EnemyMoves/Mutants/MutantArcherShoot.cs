/*
 * Plays a draw sound and one clip, rests for timeRest and ends the move, while an event in the
 * clip releases the arrow through OnAttackTracking.
 */
using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Mutants;
using Game.Shell.Sound;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>A single arrow.</summary>
public sealed class MutantArcherShoot : MutantAttackScriptable
{
    [Cell(1, 8)] public float timeRest = 0.5f;
    public string comboName = "attack/combo_1";
    static readonly string? drawSFX = SoundCatalogue.Clip("MutantArcherShoot.drawSFX");
    static readonly string? shootSFX = SoundCatalogue.Clip("MutantArcherShoot.shootSFX");

    /// <summary>
    /// Runs lazily: each part waits until the next step is requested, so a move stopped during the
    /// clip or the rest never reaches EndAttack here.
    /// </summary>
    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Say(drawSFX);
        yield return PlayThrough(comboName);
        yield return Breathe(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Say(shootSFX);
        ((MutantArcher)Enemy).InitArrow(Hit(0));
    }
}
