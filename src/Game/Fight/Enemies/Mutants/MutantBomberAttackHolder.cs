using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The bomb king's moves. He calls for help after his entrance and in his second act, and explodes in the end.</summary>
public sealed class MutantBomberAttackHolder : MutantEnemiesAttackHolder
{
    int sumCount;   // calls since his entrance or the start of his second act
    double timer;   // game time of his entrance

    MutantBomberSummoningHelp? sumSkill => TriggeredMove<MutantBomberSummoningHelp>();

    /// <summary>Also starts the time until he calls for help.</summary>
    public override void SetUp()
    {
        base.SetUp();
        (sumCount, timer) = (0, Clock.Now);
    }

    /// <summary>Lets his next moves be calls for help again, as many as after his entrance.</summary>
    public void ResetCallsForHelp() => sumCount = 0;

    /// <summary>Calls for help if it is time. Otherwise starts a move for that distance.</summary>
    public override bool AttackWithRange(Character character, float distance)
    {
        if (!CanAttack(character)) return false;
        if (sumSkill is not { } help || sumCount >= help.maxSum || Clock.Now - timer <= help.timeToSum) return base.AttackWithRange(character, distance);

        sumCount++;
        Begin(character, help);
        return true;
    }

    public override void CancelAttack(Character character)
    {
        base.CancelAttack(character);
        sumSkill?.CanelAttack(character);
    }

    /// <summary>Starts the run and explosion with which he dies.</summary>
    public void Suicide(Character character) => Begin(character, TriggeredMove<BomberSuicide>()!);
}
