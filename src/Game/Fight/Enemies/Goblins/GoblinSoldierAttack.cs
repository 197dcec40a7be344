/*
 * Plays a single clip whose marks time the growl and the slash, while DoAttack waits for it and
 * then ends the move without a rest of its own.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The soldier slashes once, on the spot.</summary>
public sealed class GoblinSoldierAttack : EnemyMove
{
    [NamesClip] public string comboName = "attack/combo_1";
    [NamesEffect] public string slash = "slash-1-short-demon";

    Effecter slashEffect = null!;

    protected override void OnInit() => slashEffect = MakeEffect(slash);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    /// <summary>Also growls before the slash.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        // Name and text must both match, so an "attack_tracking" mark with another text brings no
        // growl here. A giant passes 1 to PlaySound, a small soldier 0.5.
        if (mark is { Name: "attack_tracking", Text: "scream" }) PlaySound(Enemy.soundData.growlSFXs, Enemy.isGiant ? 1 : 0.5f);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Swing(Hit(0));
        ShowTrail(slashEffect);
    }
}
