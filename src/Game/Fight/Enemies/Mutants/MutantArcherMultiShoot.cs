/*
 * Draws the bow, holds it, shoots and rests. DoAttack only times the animation parts; the arrows
 * leave at the attack mark, where MutantArcher shoots one for each entry of listHits.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The archer shoots a fan of heavy arrows. It first holds the bow drawn for a while, as a warning.</summary>
public sealed class MutantArcherMultiShoot : EnemyMove
{
    [Cell("hold s")] public float timeHold = 0.5f;
    [Cell("rest s")] public float timeRest = 0.5f;
    [NamesClip] public string comboName = "attack/combo_2_";

    public override bool IsLow => true;

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Enemy.soundHandler?.Play("MutantArcherMultiShoot.drawSFX");
        var draw = PlayThrough(comboName, "1");
        // Queued before the wait for part 1, so that the drawn pose follows it without a gap.
        Enemy.animControl.AddAnim(comboName, "2", true);
        yield return draw;
        yield return Wait.Seconds(timeHold);
        yield return PlayThrough(comboName, "3");
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        // The angles repeat when hits outnumber them: with 5, 18 and 38 degrees, a fourth arrow
        // leaves at 5.
        Enemy.soundHandler?.Play("MutantArcherMultiShoot.shootSFX");
        ((MutantArcher)Enemy).InitMultiArrow(listHits);
    }
}
