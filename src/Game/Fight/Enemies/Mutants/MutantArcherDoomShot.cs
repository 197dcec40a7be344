using System.Numerics;
using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant archer's aimed shot with a big arrow. A skull above the player announces it.</summary>
public sealed class MutantArcherDoomShot : EnemyMove
{
    [Cell("rest s")] public float timeTired = 0.5f;
    const string comboName = "attack/combo_3_";

    Effecter? ea;   // the skull above the hunter; null while none is shown

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Enemy.rb.Velocity = Vector2.Zero;
        if (PlayerController.Instance is { } player) ea = EffectManager.Instance?.GetGiantArcherEffect(player.middlePointTrans ?? player.Object);
        yield return PlayThrough(comboName, "4");
        yield return PlayThrough(comboName, "5");
        yield return RestFor(timeTired);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("MutantArcherDoomShot.shootSFX");
        ((MutantArcher)Enemy).InitBigArrow(Hit(count++ % Math.Max(1, hitNumber)));
        RemoveSkull();
    }

    /// <summary>Also removes the skull, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        base.EndAttack(character);
        RemoveSkull();
    }

    void RemoveSkull()
    {
        ea?.ImediatelyStop();
        ea = null;
    }
}
