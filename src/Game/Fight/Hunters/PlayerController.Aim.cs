using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters.Moves;

namespace Game.Fight.Hunters;

/// <summary>Chooses the target of an attack: the hunter turns and steps toward it.</summary>
public sealed partial class PlayerController
{
    // Units from the hunter's middle to an enemy's body

    const float ArmsLength = 1;   // up to here, an attack makes no step
    const float FarthestStep = 5;   // up to here, Zeduz's attack reaches an enemy with a leap
    const float LongStep = 4;   // up to here, a long step is enough
    const float NextReach = 5.5f;   // up to here, a long step brings Zeduz so close that his next attack hits
    const float SkillReach = 10;   // up to here, an enemy counts for the direction of Zeduz's skills
    const float ArrowReach = 14;   // up to here, Rovo aims at enemies
    internal const float BladeReach = 3;   // up to here, the katana hits without a long step

    const float NarrowestGap = 0.5f;   // into which a hunter could fall, in units
    const float HighestLift = 6.5f;   // height above the ground up to which air attacks lift the hunter, in units

    /// <summary>Factors on the step toward an enemy out of reach.</summary>
    const float LongStepFactor = 4, LeapFactor = 8;

    /// <summary>Units within which an attack reaches an enemy: Zeduz's with its step, Rovo's with an arrow.</summary>
    float Reach => isRanger ? ArrowReach : FarthestStep;

    /// <summary>Units within which an enemy counts for the direction of the active hunter's skills.</summary>
    float ReachOfSkills => isRanger ? ArrowReach : SkillReach;

    /// <summary>An enemy stands right in front of the hunter.</summary>
    public bool IsAtArmsLength => IsEnemyWithin(ArmsLength);

    /// <summary>
    /// Turns to an enemy behind if the attack would hit nothing ahead. Zeduz also turns to one a step away, Rovo to one
    /// who is clearly nearer. A held direction has priority if an enemy is in reach there.
    /// </summary>
    void LookNearEnemy()
    {
        if (IsEnemyWithin(BladeReach)) return;
        if (isPressing && IsEnemyWithin(Reach)) return;
        if (IsEnemyWithin(BladeReach, -1) || !isPressing && IsBetterTargetBehind) Flip(-GetFacing());
    }

    /// <summary>Whether an enemy behind, out of the blade's reach, is a better target for the active hunter than any ahead.</summary>
    bool IsBetterTargetBehind => isRanger ? IsBetterShotBehind : IsStepBehind;

    /// <summary>
    /// Turns to an enemy behind if the skill would reach none ahead. While a direction is held, only to one close behind, as attacks
    /// do.
    /// </summary>
    internal void TurnToEnemyBehind()
    {
        if (IsEnemyWithin(ReachOfSkills)) return;
        var reachBehind = isPressing ? BladeReach : ReachOfSkills;
        if (IsEnemyWithin(reachBehind, -1)) Flip(-GetFacing());
    }

    /// <summary>Whether a direction still turns the running skill, even one that blocks all other controls.</summary>
    public bool MayTurnSkill => Moves is { isSkilling: true } && Clock.Now < skillBegan + TurnSeconds && !isAuto;

    /// <summary>Turns a skill that has just begun, unless only the present side has an enemy in reach.</summary>
    void TurnSkill(int x)
    {
        if (x != GetFacing() && (IsEnemyWithin(ReachOfSkills, -1) || !IsEnemyWithin(ReachOfSkills))) Flip(x);
    }

    /// <summary>A step would reach an enemy behind, but none ahead.</summary>
    bool IsStepBehind => !IsEnemyWithin(FarthestStep) && IsEnemyWithin(FarthestStep, -1);

    /// <summary>No enemy stands in the line of fire ahead, or one behind is clearly nearer.</summary>
    bool IsBetterShotBehind => ShotLength(-GetFacing()) * 2 < ShotLength(GetFacing());

    /// <summary>Length in units of a shot at the best target on that side; infinite if there is none.</summary>
    /// <param name="side">1 to the right, -1 to the left.</param>
    float ShotLength(int side) => Aim.At(GetMidPos(), new Vector2(side, 0), LayerMask.Of(Layers.Enemy), groundLayer).Distance;

    /// <summary>An enemy in the air is within reach of the next attack.</summary>
    bool CanJuggle
    {
        get
        {
            foreach (var near in CollidersWithin(BladeReach, GetFacing(), LayerMask.Of(Layers.Enemy)))
                if (near.Owner<Character>() is { isAirborne: true } && HasLineOfFire(near)) return true;
            return false;
        }
    }

    /// <summary>
    /// An attack would reach an enemy, or something breakable close by. In the air, Zeduz's attacks make no step toward farther enemies.
    /// </summary>
    bool HasTargetInReach => IsAnyWithin(BladeReach, GetFacing(), hitLayer) || IsEnemyWithin(BladeReach, -1)
        || (isRanger || !isAirborne) && IsEnemyWithin(Reach);

    /// <summary>
    /// Whether an enemy is that near on one side. Beyond the reach of blades, Rovo counts only enemies that an arrow
    /// would hit, also above and below.
    /// </summary>
    /// <param name="side">1 ahead, -1 behind.</param>
    bool IsEnemyWithin(float reach, int side = 1) => isRanger && reach > BladeReach
        ? ShotLength(side * GetFacing()) < reach
        : IsAnyWithin(reach, side * GetFacing(), LayerMask.Of(Layers.Enemy));

    /// <summary>Whether anything on these layers is that near on one side and not shielded by ground.</summary>
    /// <param name="side">1 to the right, -1 to the left.</param>
    bool IsAnyWithin(float reach, int side, LayerMask layers)
    {
        foreach (var near in CollidersWithin(reach, side, layers))
            if (HasLineOfFire(near)) return true;
        return false;
    }

    /// <summary>
    /// No ground shields the target. Blades cut through thin rock, arrows don't. The line goes from the bow to the top of
    /// the target, so that the edge of a step doesn't shield it; one-way platforms never do.
    /// </summary>
    internal bool HasLineOfFire(Collider near)
    {
        var bow = Object.Position + new Vector2(0, HunterArrow.MaxBowHeight);
        return !isRanger || !Aim.IsBlocked(bow, near.Bounds.Centre with { Y = near.Bounds.Max.Y }, groundLayer);
    }

    /// <summary>Everything within reach of a blade, which also hits targets a step lower or on a platform above.</summary>
    /// <param name="side">1 to the right, -1 to the left.</param>
    internal Found<Collider> CollidersWithin(float reach, int side, LayerMask layers)
    {
        var feet = Object.Position + new Vector2(0, 0.1f);
        return Physics.OverlapBox(feet, feet + new Vector2(reach * side, 2.9f), layers);
    }

    /// <summary>
    /// Adapts the step of an attack: it ends in front of the enemy or a pit, and is longer if the enemy is just out of
    /// reach. A step up a slope doesn't end in the air.
    /// </summary>
    public override void MoveWhileAttacking(float speed)
    {
        if (speed > 0 && Moves is { isAttacking: true }) speed *= StepFactor;
        base.MoveWhileAttacking(speed);
        if (speed == 0 && !isAirborne) rb.Velocity = rb.Velocity with { Y = Math.Min(rb.Velocity.Y, 0) };
    }

    /// <summary>Factor on the step of an attack. 0 lets the hunter stand.</summary>
    float StepFactor =>
        IsAtArmsLength || !GroundAt(GetFacing()).IsHit ? 0
        : IsEnemyWithin(BladeReach) || !IsEnemyWithin(NextReach) || !IsFloorLevel(3) ? 1
        : IsEnemyWithin(LongStep) || !IsEnemyWithin(FarthestStep) || !IsFloorLevel(4.5f) ? LongStepFactor
        : LeapFactor;

    /// <summary>The ground ahead has no gap and no step down until that distance. Hunters don't step down for an attack.</summary>
    bool IsFloorLevel(float until)
    {
        for (var ahead = NarrowestGap; ahead <= until; ahead += NarrowestGap)
            if (GroundDepth(ahead * GetFacing()) >= 1) return false;
        return true;
    }

    /// <summary>The hunter is so high that air attacks stop lifting it: after a double jump it would leave the picture.</summary>
    bool IsTooHighToLift => !Physics.Ray(Object.Position, -Vector2.UnitY, HighestLift, groundLayer).IsHit;
}
