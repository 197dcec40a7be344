/*
 * Plays an opening clip, walks ahead for timeFlameThrow seconds on a looped clip, then halts,
 * stops the flames and rests.
 */
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mage's turtle breathes fire while it walks ahead.</summary>
public sealed class MutantMageHellTurtle : MutantBreath
{
    [Cell("run speed")] public float speedWhileFlame = 3;   // units per second
    [NamesClip] public string comboName = "attack/mutant/combo_1_";

    protected override void OnInit() => thrower = MakeJet(((MutantMage)Enemy).turtleMouth);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName, "1");

        Play(character, comboName, "2", loop: true);
        // Counts down by frame time, so 1.5 s at 0.02 s a frame takes about 75 passes.
        for (var left = timeFlameThrow; left > 0; left -= Clock.FrameSeconds)
        {
            // Reuses the current facing, so this loop does not steer after the target.
            character.SetDirection(character.GetFacing());
            character.MoveWithVel(speedWhileFlame);
            yield return Wait.Frame;
        }
        // Ends the velocity set in the loop before the closing clip.
        character.StopImediatelyWithOutAnim(0);
        StopFlameThrow();

        yield return PlayThrough(comboName, "3");
        yield return RestFor(timeRest);
        EndAttack(character);
    }
}
