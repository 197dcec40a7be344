/*
 * Plays one clip through and ends without a rest, while events in the clip trigger the slashes.
 */
using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>The mutant's slashes.</summary>
public sealed class GoblinSoldierMuttantAttack : MutantAttackScriptable
{
    public string comboName = "attack/mutant/combo_1";
    public List<string> slash = ["slash-1-mid", "slash-2-mid", "slash-4-mid"];

    Effecter[] slashEffect = [];

    /// <summary>
    /// Builds one effect per name, in the order of the list; later changes to slash no longer reach
    /// the effects.
    /// </summary>
    protected override void OnInit() => slashEffect = [.. slash.Select(Effect)];

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark) => Slash(slashEffect);
}
