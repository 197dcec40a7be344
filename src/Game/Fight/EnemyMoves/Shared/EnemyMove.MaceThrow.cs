/*
 * Runs a mace throw for the EnemyMove that owns the helper. Play is the sequence of wind-up, rush,
 * pick-up and rest, and closes with the owner's EndAttack. Throw and Hear come in between, when
 * the owner passes on marks of the animation; Throw uses the goal that Play has set.
 */
using System.Numerics;
using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.EnemyMoves.Shared;

public abstract partial class EnemyMove
{
    /// <summary>The mace flies to where the player stood; its owner rushes after it and takes it back.</summary>
    protected sealed class MaceThrow(EnemyMove move, string template, string rushEffect, string? throwSFX, string? hitImpactSFX)
    {
        const string Combo = "attack/combo_4_";
        readonly WarriorMace mace = WarriorMace.Make(template, move.Enemy);
        readonly Effecter trail = move.Effect(rushEffect);
        Vector2 goal;

        public IEnumerable<Wait> Play(float rest)
        {
            // Fixed before the wind-up, so the mace flies to this spot even if the player leaves
            // it meanwhile.
            goal = PlayerController.Instance!.GetMidPos();
            yield return move.PlayThrough(Combo, "1");

            move.Play(move.Enemy, Combo, "2", loop: true);
            // The rush strikes with hit 1, the flying mace with hit 0, so the move's table needs
            // two hits.
            foreach (var wait in move.RushAfter(mace, move.Hit(1)!, trail, hitImpactSFX)) yield return wait;

            trail.ImediatelyStop();
            yield return move.PlayThrough(Combo, "3");
            yield return move.Breathe(rest);
            move.EndAttack(move.Enemy);
        }

        /// <summary>The mace leaves the hand.</summary>
        public void Throw()
        {
            move.Say(throwSFX);
            move.Say(move.Enemy.soundData.growlSFXs);
            mace.SetUp(move.Enemy.weaponTrans!.Position, goal, move.Hit(0));
        }

        public void Hear(AnimationEvent mark)
        {
            if (mark is { Name: "attack_tracking", Text: "end" }) mace.Hide();
            else if (mark.Name == "shake") move.Stamp(mark);
        }

        /// <summary>However the move ends, the mace is in its owner's hand again.</summary>
        public void End()
        {
            // A move played to its end has already stopped the trail in Play, so stopping it twice
            // must do no harm.
            mace.Hide();
            trail.ImediatelyStop();
        }
    }
}
