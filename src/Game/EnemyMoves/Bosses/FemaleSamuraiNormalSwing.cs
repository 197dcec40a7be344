using Engine.Skeletons;
using Engine.Time;
using Game.Combat.Effects;
using Game.Combat.Fighters;
using Game.Data;
using Game.EnemyMoves.Mutants;

namespace Game.EnemyMoves.Bosses;

/// <summary>Three strokes, each a step farther than the last. After the third she is down for a moment.</summary>
public sealed class FemaleSamuraiNormalSwing : MutantAttackScriptable
{
    /// <summary>Part of the animation's end: it has no rest of its own.</summary>
    [Cell(1, 8)] public float timeRest = 0.5f;
    public string comboName = "attack/combo_1";
    public List<string> effect = ["slash-1-long-demon", "slash-2-long-demon", "slash-3-long-demon"];

    Effecter[] selectedEffect = [];

    protected override void OnInit() => selectedEffect = [.. effect.Select(Effect)];

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Strike(Hit(count));
        Trail(selectedEffect[count % selectedEffect.Length]);
        isRest = ++count == hitNumber;
    }
}
