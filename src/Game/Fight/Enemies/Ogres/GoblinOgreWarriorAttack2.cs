/*
 * DoAttack only plays the clip and ends the move; the hit, growl and trail come from
 * OnAttackTracking, when the animation reaches its attack mark.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Ogres;

/// <summary>A single swing of the ogre's club.</summary>
public sealed class GoblinOgreWarriorAttack2 : EnemyMove
{
    [NamesClip] public string comboName = "attack/combo_1";
    [NamesEffect] public string slash = "slash-2-long-demon";

    Effecter slashEffect = null!;

    protected override void OnInit() => slashEffect = MakeEffect(slash);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        PlaySound(Enemy.soundData.growlSFXs);
        Swing(Hit(0));
        ShowTrail(slashEffect);
        // Set while the clip still plays, so its remainder after the blow is the rest; DoAttack
        // adds no pause before EndAttack.
        isRest = true;
    }
}
