using Engine.Time;
using Game.Fight.Moves;

namespace Game.Journey.DungeonModes.AutoPlay.Tasks;

// Blows, skills, and the other hunter

/// <summary>Turns to the target.</summary>
public sealed class DoFlip : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        if (Known.target is not { } target) return Outcome.Failure;
        Hunter.Flip(target.Position.X >= Hunter.Position.X ? 1 : -1);
        return Outcome.Success;
    }
}

/// <summary>The next blow, if all that is asked before agrees.</summary>
public sealed class DoAttack : BehaviorTask
{
    public List<SkillChecking> checks = [];

    protected override Outcome OnUpdate() =>
        checks.TrueForAll(static check => check.CanUsing()) && Auto.hands.Attack() ? Outcome.Success : Outcome.Failure;
}

/// <summary>Skill 0, 1 or 2, if it is ready and worth it.</summary>
public sealed class DoSkill : BehaviorTask
{
    public int id;
    public List<SkillChecking> checks = [];

    protected override Outcome OnUpdate()
    {
        if (Hunter.Moves is not { } moves || moves.listSkills[id].timeCoolDown > Clock.Now) return Outcome.Failure;
        return checks.TrueForAll(static check => check.CanUsing()) && Auto.hands.Skill(id) ? Outcome.Success : Outcome.Failure;
    }
}

/// <summary>The other one would do better: less hurt, or with skills at hand while this one waits for its own.</summary>
public sealed class IsPartnerBetter : ConditionTask
{
    const float LessHurt = 0.25f, Fit = 0.15f, BetweenSwaps = 7;

    double lastSwap = double.MinValue;

    protected override bool Holds
    {
        get
        {
            if (!Hands.CanSwap) return false;
            var (mine, other) = (Hunter.currentHp / (float)Hunter.GetMaxHealth(), Hunter.storeCurrentHp / (float)Hunter.GetOtherMaxHealth());
            if (other < Fit) return false;
            var isDue = other > mine + LessHurt || Clock.Now > lastSwap + BetweenSwaps && other > mine - LessHurt && Ready(1 - Hunter.currentCharacter) > Ready(Hunter.currentCharacter);
            if (isDue || lastSwap > Clock.Now) lastSwap = Clock.Now;
            return isDue;
        }
    }

    static int Ready(int hunter)
    {
        var ready = 0;
        if (Hunter.attackHolders[hunter] is { } moves)
            foreach (var skill in moves.listSkills)
                if (skill.timeCoolDown <= Clock.Now && skill.CanUseSkill(Hunter)) ready++;
        return ready;
    }
}

public sealed class DoSwap : BehaviorTask
{
    protected override Outcome OnUpdate() => Auto.hands.Swap() ? Outcome.Success : Outcome.Failure;
}
