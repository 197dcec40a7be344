using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin bomber explodes a bomb at his own feet, which damages hunters close to him, and jumps back.</summary>
public sealed class GoblinBomberComboNormal2 : EnemyMove
{
    [Cell("blast radius")] public float rangeBomb = 1;   // in units
    [Cell("jump back")] public float rangeMove = 2;   // length of the jump, in units
    public float totalTimeJump = 0.25f;   // seconds of the jump
    [NamesClip] public string comboName = "attack/combo_1";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    /// <summary>Explodes the bomb and starts the jump back, at the same mark of the animation.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark is not { Name: "jump_tracking", Text: "start" }) return;
        Enemy.JumpToTarget(Enemy.Object.Position.X - Enemy.GetFacing() * rangeMove, totalTimeJump);
        PlaySound(Enemy.soundData.growlSFXs, 0.7f);
        Blast(EffectEnemyName.BomberNormalBombExplode, rangeBomb, Hit(0));
        isRest = true;
    }
}
