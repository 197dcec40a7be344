/*
 * Plays one bow clip through, rests for timeRest and then ends the move. The arrow itself leaves
 * from OnAttackTracking, while the clip is still running.
 */
using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Goblins;
using Game.Fight.EnemyMoves.Shared;
using Game.Shell.Sound;

namespace Game.Fight.EnemyMoves.Goblins;

/// <summary>One arrow, then a look at where it went.</summary>
public sealed class GoblinArcherAttack : EnemyAttackSriptable
{
    [Cell(1, 8)] public float timeRest = 1;
    public string comboName = "attack/combo_1";
    /// <summary>
    /// Looked up once for the class, so the clones of all archers share it.
    /// </summary>
    static readonly string? drawSFX = SoundCatalogue.Clip("GoblinArcherAttack.drawSFX");
    static readonly string? shootSFX = SoundCatalogue.Clip("GoblinArcherAttack.shootSFX");

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Enemy.soundHandler?.PlaySFX(drawSFX, 1);
        yield return PlayThrough(comboName);
        yield return Breathe(timeRest);
        EndAttack(character);
    }

    /// <summary>
    /// An event in the clip, not a step of DoAttack, times the arrow: a clip without one would
    /// shoot nothing.
    /// </summary>
    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.PlaySFX(shootSFX, 1);
        ((EnemyGoblinAcher)Enemy).InitArrow(Hit(0));
    }
}
