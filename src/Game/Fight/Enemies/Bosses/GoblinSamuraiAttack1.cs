/*
 * Runs one slash as a coroutine that plays the clip, rests and ends the move; the hit, sound and
 * trail come from the animation's attack mark instead.
 */
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The goblin samurai slashes once and rests.</summary>
public sealed class GoblinSamuraiAttack1 : SamuraiMove
{
    [Cell("rest s")] public float breathTime = 0.5f;
    [NamesClip] public string comboName = "attack/combo_1";
    [NamesEffect] public string slashObj = "slash-1-long-demon";

    Effecter slashEffecter = null!;

    protected override void OnInit() => slashEffecter = MakeLargeEffect(slashObj);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        yield return RestFor(breathTime);
        // Comes after the rest, so the move still counts as running while he rests.
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        // His moves share this list by position, so reordering it changes their sounds too.
        PlaySound(Enemy.soundData.attackSFXs[0]);
        Enemy.CheckAttack(Hit(0));
        ShowTrail(slashEffecter);
    }
}
