using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The ape smashes the ground in front of him with both fists.</summary>
public sealed class KingKongSmash : EnemyMove
{
    [NamesClip] public string comboName = "attack/combo_4";
    [NamesEffect] public string effect = "plunge-hit";

    Effecter selected = null!;   // where the fists meet the ground

    protected override void OnInit() => selected = MakeEffect(effect);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Swing(Hit(0));
        isRest = true;
        selected.Active(ImpactPoint, Enemy.GetFacing());
    }

    /// <summary>Where the fists meet the ground.</summary>
    System.Numerics.Vector2 ImpactPoint => Enemy.Object.Position with { X = Enemy.hitBox.Bounds.Centre.X };
}
