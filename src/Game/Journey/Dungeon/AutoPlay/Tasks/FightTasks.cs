using System.Numerics;
using Engine.Time;
using Game.Fight.Hunters.Moves;

namespace Game.Journey.Dungeon.AutoPlay.Tasks;

// Attacks, skills, and swapping hunters

/// <summary>Turns the hunter to the target.</summary>
public sealed class DoFlip : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        if (Variables.target is not { } target) return Outcome.Failure;
        Hunter.Flip(target.Position.X >= Hunter.Position.X ? 1 : -1);
        return Outcome.Success;
    }
}

/// <summary>Attacks if all checks pass.</summary>
public sealed class DoAttack : BehaviorTask
{
    public List<SkillChecking> checks = [];

    protected override Outcome OnUpdate() =>
        checks.TrueForAll(static check => check.CanUsing()) && Auto.controls.Attack() ? Outcome.Success : Outcome.Failure;
}

/// <summary>Uses skill 0, 1 or 2 if it is ready and all checks pass.</summary>
public sealed class DoSkill : BehaviorTask
{
    public int id;
    public List<SkillChecking> checks = [];

    protected override Outcome OnUpdate()
    {
        if (Hunter.Moves is not { } moves || moves.listSkills[id].timeCoolDown > Clock.Now) return Outcome.Failure;
        return checks.TrueForAll(static check => check.CanUsing()) && Auto.controls.Skill(id) ? Outcome.Success : Outcome.Failure;
    }
}

/// <summary>
/// If the hunter has neither hurt an enemy nor come nearer for ten seconds, swaps hunters and ignores danger for a moment. If
/// an enemy is near but cannot be hit, also attacks from the other side.
/// </summary>
public sealed class GetUnstuck : BehaviorTask
{
    const double StuckSeconds = 10;   // longest time without progress
    const double IgnoreDangerSeconds = 4;
    const double DetourSeconds = 2;   // how long the hunter runs to the other side
    const double Pause = 3;   // seconds without an update after which another fight begins
    const float MinProgress = 1;   // the hunter must come this much nearer for it to count as progress, in units
    const float NearDistance = 4;   // the hunter attacks from the other side only if an enemy is nearer than this, in units
    const float WallDistance = 2;   // between the end of the detour and the wall, in units

    double lastUpdate;   // game time
    double lastProgress;   // game time
    double detourUntil;   // game time
    int health;   // of all enemies together
    float nearestDistance;   // distance of the nearest enemy at the last progress
    float x;   // X position to which the detour leads

    /// <summary>Succeeds only while the hunter runs to the other side. Otherwise fails, so that the fight goes on.</summary>
    protected override Outcome OnUpdate()
    {
        var isNew = Clock.Now > lastUpdate + Pause || Clock.Now < lastUpdate;   // another fight
        lastUpdate = Clock.Now;
        var (sum, near) = (0, float.MaxValue);
        foreach (var foe in Variables.Enemies) (sum, near) = (sum + foe.currentHp, Math.Min(near, Vector2.Distance(foe.Position, Hunter.Position)));
        var hasProgress = isNew || sum != health || near < nearestDistance - MinProgress;
        if (hasProgress) (lastProgress, health, nearestDistance) = (Clock.Now, sum, near);
        if (isNew) detourUntil = Variables.ignoresDangerUntil = 0;
        if (Clock.Now >= lastProgress + StuckSeconds)
        {
            Auto.controls.Swap();
            (lastProgress, nearestDistance, Variables.ignoresDangerUntil) = (Clock.Now, near, Clock.Now + IgnoreDangerSeconds);
            if (near < NearDistance) detourUntil = Clock.Now + DetourSeconds;
            x = Hunter.Position.X < Variables.centerPosX ? Variables.rightBoundaryPosX - WallDistance : Variables.leftBoundaryPosX + WallDistance;
        }
        if (Clock.Now >= detourUntil) return Outcome.Failure;
        Auto.Movement.Go(Hunter.Position with { X = x });
        return Outcome.Success;
    }
}

/// <summary>The hunter ignores danger for a moment, see <see cref="GetUnstuck"/>.</summary>
public sealed class IgnoresDanger : ConditionTask
{
    protected override bool Holds => Clock.Now < Variables.ignoresDangerUntil;
}

/// <summary>
/// The hunters can swap, and the other one has clearly more health or more skills ready. Skills alone count only every seven
/// seconds.
/// </summary>
public sealed class IsOtherHunterBetter : ConditionTask
{
    const float HealthLead = 0.25f;   // by which the other hunter must be ahead to have clearly more, as a share of full health
    const float MinHealth = 0.15f;   // a hunter with less health is never better, as a share of full health
    const float SecondsBetweenSwaps = 7;   // before skills alone are a reason for the next swap

    double lastSwap = double.MinValue;   // game time

    protected override bool Holds
    {
        get
        {
            if (!AutoControls.CanSwap) return false;
            var (mine, other) = (Hunter.currentHp / (float)Hunter.GetMaxHealth(), Hunter.storeCurrentHp / (float)Hunter.GetOtherMaxHealth());
            if (other < MinHealth) return false;
            var hasMoreHealth = other > mine + HealthLead;
            var maySwapForSkills = Clock.Now > lastSwap + SecondsBetweenSwaps && other > mine - HealthLead;
            var isDue = hasMoreHealth
                || maySwapForSkills && CountReadySkills(1 - Hunter.currentCharacter) > CountReadySkills(Hunter.currentCharacter);
            if (isDue || lastSwap > Clock.Now) lastSwap = Clock.Now;
            return isDue;
        }
    }

    static int CountReadySkills(int hunter)
    {
        var ready = 0;
        if (Hunter.attackHolders[hunter] is { } moves)
            foreach (var skill in moves.listSkills)
                if (skill.timeCoolDown <= Clock.Now && skill.CanUseSkill(Hunter)) ready++;
        return ready;
    }
}

/// <summary>Swaps the hunters. Fails if they cannot swap now.</summary>
public sealed class DoSwap : BehaviorTask
{
    protected override Outcome OnUpdate() => Auto.controls.Swap() ? Outcome.Success : Outcome.Failure;
}
