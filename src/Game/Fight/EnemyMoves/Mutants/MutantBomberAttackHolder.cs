using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.EnemyMoves.Shared;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>The bomb king's moves: soon after he has come, and again in his second act, he calls for help. His last move is his death.</summary>
public sealed class MutantBomberAttackHolder : MutantEnemiesAttackHolder
{
    int sumCount;
    double timer;

    MutantBomberSummoningHelp? sumSkill => Occasion<MutantBomberSummoningHelp>();

    public override void SetUp()
    {
        base.SetUp();
        (sumCount, timer) = (0, Clock.Now);
    }

    /// <summary>He may summon once more as often as at first.</summary>
    public void CallForHelp() => sumCount = 0;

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

    public void Suicide(Character character) => Begin(character, Occasion<BomberSuicide>()!);
}
