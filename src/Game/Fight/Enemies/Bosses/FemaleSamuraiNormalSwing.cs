using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The samurai slashes three times, each time a step farther ahead, and rests for a moment.</summary>
public sealed class FemaleSamuraiNormalSwing : EnemyMove
{
    [NamesClip] public string comboName = "attack/combo_1";
    [NamesEffect] public List<string> effect = ["slash-1-long-demon", "slash-2-long-demon", "slash-3-long-demon"];

    Effecter[] selectedEffect = [];   // the trail of each slash

    protected override void OnInit() => selectedEffect = [.. effect.Select(MakeEffect)];

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Swing(Hit(count));
        ShowTrail(selectedEffect[count % selectedEffect.Length]);
        isRest = ++count == hitNumber;
    }
}
