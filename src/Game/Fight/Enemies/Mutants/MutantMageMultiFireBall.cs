using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant mage casts several fireballs, all to where the player stood when the move began.</summary>
public sealed class MutantMageMultiFireBall : MutantSpell
{
    [Cell("rest s")] public float timeRest;
    [NamesClip] public string comboName = "attack/combo_2";

    Vector2 playerPos;   // where the fireballs fly

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        playerPos = PlayerController.Instance!.GetMidPos();
        yield return PlayThrough(comboName);
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("MutantMageFireBoulder.shootFireBallSFX");
        PoolingManager.Instance?.GetMageOrbSkill().SetUp(Enemy, Hit(0), playerPos, Mage.staff);
    }
}
