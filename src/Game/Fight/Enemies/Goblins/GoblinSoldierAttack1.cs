using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The soldier runs up and slashes twice.</summary>
public sealed class GoblinSoldierAttack1 : EnemyMove
{
    [Cell("min distance")] public float minDistance = 2;   // the run ends this close to the goal, in units
    [Cell("run speed")] public int speed = 400;   // 50 means one unit per second
    [NamesClip] public string comboName = "attack/combo_2";
    [NamesEffect] public List<string> slash = ["slash-1-short-demon", "slash-2-short-demon"];

    Effecter[] slashEffect = [];   // the trail of each slash

    protected override void OnInit() => slashEffect = [.. slash.Select(MakeEffect)];

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        foreach (var wait in RunToTarget(speed, minDistance)) yield return wait;
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    /// <summary>Also growls before the first slash.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is { Name: "attack_tracking", Text: "scream" }) PlaySound(Enemy.soundData.growlSFXs, Enemy.isGiant ? 1 : 0.5f);
    }

    protected override void OnAttackTracking(AnimationEvent mark) => Slash(slashEffect);
}
