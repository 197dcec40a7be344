/*
 * Plays three clips in a row, rests and ends, while a mark in the animation launches a pooled axe
 * at a point fixed at the start.
 */
using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The guardian throws its axe to where the player stood when the move began.</summary>
public sealed class MutantGuardiantAxeThrow : EnemyMove
{
    [Cell("rest s")] public float timeRest = 1;
    [NamesClip] public string comboName = "attack/combo_1_";

    Vector2 toPos;   // where the axe is thrown

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs, 0.3f);
        // Read once, before the clips, so a player who keeps moving can get clear of the throw.
        toPos = PlayerController.Instance!.GetMidPos();
        for (var part = 1; part <= 3; part++) yield return PlayThrough(comboName + part);
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        // Without a hit or a pool nothing is thrown, yet the move runs on.
        if (Hit(0) is { } hit) PoolingManager.Instance?.GetGuardianAxe().SetUpLaunch(Enemy, hit, toPos, ((MutantGuardiant)Enemy).axeHandTrans);
    }
}
