/*
 * Plays one clip, rests and ends the move; the arrow starts in OnAttackTracking, on a mark of the
 * animation, while DoAttack waits for the clip's end.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Moves;

/// <summary>The archer shoots a single arrow and rests.</summary>
public sealed class ArrowShot : EnemyMove
{
    [Cell("rest s")] public float timeRest = 1;
    [NamesClip] public string comboName = "attack/combo_1";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Enemy.soundHandler?.Play("ArrowShot.drawSFX");
        yield return PlayThrough(comboName);
        // Sets isRest, which EndAttack clears; RestFactor scales the seconds.
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    /// <summary>
    /// The enemy must implement IArcher, or the cast throws.
    /// </summary>
    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("ArrowShot.shootSFX");
        ((IArcher)Enemy).InitArrow(Hit(0));
    }
}
