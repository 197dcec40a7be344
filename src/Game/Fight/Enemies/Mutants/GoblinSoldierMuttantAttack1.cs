/*
 * Breathes fire in three animation parts. OnInit makes the jet, which MutantBreath lights at the
 * attack mark and StopFlameThrow puts out.
 */
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant soldier breathes fire.</summary>
public sealed class GoblinSoldierMuttantAttack1 : MutantBreath
{
    [NamesClip] public string comboName = "attack/mutant/combo_2_";

    protected override void OnInit() => thrower = MakeJet(((MutantSoldier)Enemy).skillFromTrans);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        Play(Enemy, comboName, "1");
        Enemy.animControl.AddAnim(comboName, "2", true);
        // Runs from the start of part 1, not from the mark that lights the jet.
        yield return Wait.Seconds(timeFlameThrow);
        StopFlameThrow();
        yield return PlayThrough(comboName, "3");
        yield return RestFor(timeRest);
        EndAttack(character);
    }
}
