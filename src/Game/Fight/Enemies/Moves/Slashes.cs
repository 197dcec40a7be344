using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Moves;

/// <summary>The enemy slashes on the spot, once for each attack mark in the animation.</summary>
public sealed class Slashes : EnemyMove
{
    [NamesClip] public string comboName = "attack/combo_1";
    [NamesEffect] public List<string> slashEffect = ["slash-1-short-demon", "slash-2-short-demon"];

    Effecter[] currentSlash = [];   // the trail of each slash

    protected override void OnInit() => currentSlash = [.. slashEffect.Select(MakeEffect)];

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark) => Slash(currentSlash);
}
