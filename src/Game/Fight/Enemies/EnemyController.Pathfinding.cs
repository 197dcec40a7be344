using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies;

/// <summary>
/// Reaching the target: up and down to other floors, over steps that block the way, and back onto the stage or into the arena
/// when the enemy has fallen or been thrown out.
/// </summary>
partial class EnemyController
{
    const float DeepestFall = 30;   // an enemy this far below its target is brought back into the fight, in units
    const float BeyondTheFence = 0.5f;   // an enemy this far outside the arena's walls is brought back too, in units

    const float SecondsBeforeJump = 0.3f;   // for which something must block an enemy's way before it jumps

    const float HighestStep = 4.5f;   // that an enemy jumps onto, in units
    const float HalfWidth = 0.9f;   // of a usual enemy, in units
    const float JumpClearance = 0.9f;   // how far a jump rises above its step, in units
    const float WidestHalfWidth = 1.3f;   // of the widest enemy: how far ahead a jump looks for the wall of a step, in units
    const float StepDepth = 0.3f;   // how far behind that wall a jump looks for the top of the step, in units

    /// <summary>From a hunter's feet to its chest, where enemies aim.</summary>
    static readonly Vector2 chest = new(0, 1.4f);
    const float HunterHeight = 2.7f;   // units
    const float PointBlank = 2.2f;   // from an enemy to a target right beside it, in units
    const float Margin = 0.3f;   // tolerance of searches for ground and of the reach of attacks, in units
    const float WalkableStep = EnemyPathfinder.WalkableStep;   // highest step that enemies walk up or down, in units

    const float Skin = 0.2f;   // free space beside a leaping body, in units: more than it moves in a physics step

    const float FastestSteering = 9;   // highest sideways speed in a leap, in units per second
    const float SteeringPerUnit = 7;   // sideways speed per unit of distance to the leap's goal, in units per second
    const float LongestLeap = 2;   // seconds
    const float SamePlace = 1;   // largest distance between the starts of two leaps that count as made from the same place, in units
    const int CarefulLeaps = 2;   // leaps from the same place that keep away from overhangs, before one that does not
    const double LongestSearch = 2;   // seconds for which an enemy looks for a place without an overhang before it leaps all the same
    const float SearchRange = 3;   // farther from where the search began, it begins anew, in units

    float secondsBlocked;   // for which something has blocked the enemy's way
    float lastX;   // position in the last physics step of walking

    readonly AttacksInVain attacksInVain = new();

    Vector2 leapGoal;   // where the current leap to another floor ends
    float leapSecondsLeft;   // of that leap; 0 without one
    Vector2 leapStart;   // where the last leap began
    int leapsInPlace;   // careful leaps in a row from the same place; 0 after one that was not careful
    Vector2 searchStart;   // where the enemy began to look for a place to leap from
    double searchSince;   // game time of that; 0 after a leap
    float dropGoal;   // height below which platforms hold the enemy again

    /// <summary>Whether the enemy leaps to another floor. Leaps of attacks do not count.</summary>
    bool IsLeaping => leapSecondsLeft > 0;

    /// <summary>Ends a leap or fall and forgets attacks in vain, for an enemy that spawns.</summary>
    void ClearPathfinding()
    {
        (leapSecondsLeft, leapsInPlace, searchSince, rb.DropsThrough) = (0, 0, 0, false);
        attacksInVain.Clear();
    }

    /// <summary>
    /// One physics step: walks or leaps, keeps apart from others, and returns to the fight if the enemy has left it.
    /// </summary>
    public virtual void Step(float seconds)
    {
        if (!isFreezeUpdate) animControl.anim.order = IsMidAttack ? AttackingOrder : defaultOrder;
        if (Controller.Target is { } target && HasLeftFight(target)) ReturnToFight(target);
        if (UpdateStaggerImmunity(seconds) && !isDead) ShowStaggerImmunity();
        if (CanAct)
        {
            if (isAirborne && !IsLeaping) CheckAirBorne();   // also after a cancelled move that leaps
            if (!isAirborne) Crowd.PushApart(this, seconds);
        }
        if (rb.DropsThrough && Object.Position.Y < dropGoal) rb.DropsThrough = false;
        var isFree = CanAct && attackHolder is { isActivating: false };
        if (IsLeaping) SteerLeap(seconds);
        else if (isMoving && isFree) Walk(seconds);
        if (isFree) UpdatePose();
    }

    /// <summary>
    /// Lets the figure of an enemy between two moves show whether it falls, walks or stands. Otherwise it would stay in the last pose of
    /// a stagger, or walk on the spot after a hit that ended its entrance.
    /// </summary>
    void UpdatePose()
    {
        const float Fast = 5;   // vertical speed from which an enemy without ground below is in the air, in units per second
        var showsFall = animControl.IsFalling("");
        var isInAir = IsLeaping || (showsFall || Math.Abs(rb.Velocity.Y) > Fast) && !IsStanding;
        var isPoseOver = animControl.CurrentTrack is { Loops: true } or { IsComplete: true };
        if (isInAir)
        {
            if (!showsFall) OnAirAnim();
        }
        else if (isMoving)
        {
            if (showsFall) Run();
        }
        else if (isPoseOver && restTimer <= Clock.Now && !animControl.IsIdleAnim("", isFight)) Idle();
    }

    /// <summary>Whether ground is right below the feet, or the enemy rests on a peak or an edge.</summary>
    bool IsStanding => IsGroundBelow(Margin) || IsAtRest;

    /// <summary>Whether a ray hits ground. Platforms through which the enemy passes do not count, such as one in which the ray begins.</summary>
    public override bool CastRayNear(Vector2 from, Vector2 direction, float distance) =>
        FindGround(from, direction, distance, isSolid: rb.DropsThrough).IsHit;

    /// <summary>Also ends a fall on a peak or an edge.</summary>
    public override void CheckAirBorne()
    {
        base.CheckAirBorne();
        if (IsAtRest) isAirborne = false;
    }

    /// <summary>Moves the enemy ahead, and lets it jump when something has blocked its way for a moment.</summary>
    void Walk(float seconds)
    {
        Move();
        secondsBlocked = Math.Abs(Object.Position.X - lastX) < 0.01f ? secondsBlocked + seconds : 0;
        lastX = Object.Position.X;
        if (secondsBlocked < SecondsBeforeJump) return;
        secondsBlocked = 0;
        JumpUpStep();
    }

    /// <summary>
    /// Jumps onto the step ahead. If something else blocks the way, such as ground that hangs beside a platform, the enemy falls through
    /// the platform to a target below.
    /// </summary>
    void JumpUpStep()
    {
        var wall = Physics.Ray(Object.Position + new Vector2(0, 0.5f), new Vector2(direction, 0), WidestHalfWidth, groundLayer);
        var ahead = wall.IsHit ? Math.Max(HalfWidth, wall.Distance + StepDepth) : HalfWidth;
        var step = FindGround(Object.Position + new Vector2(ahead * direction, HighestStep), -Vector2.UnitY, HighestStep);
        if (step.IsHit && step.Distance > 0)
        {
            Jump(HighestStep - step.Distance);
            return;
        }
        var isTargetBelow = Controller.Target is { } target && target.GetTransfrom().Position.Y < Object.Position.Y - WalkableStep;
        if (isTargetBelow && GroundAt(0) is { IsHit: true, Collider.IsOneWay: true }) Drop();
    }

    /// <summary>The nearest ground on a ray. A platform in which the ray begins does not count.</summary>
    /// <param name="isSolid">Other platforms that can be jumped through do not count either, but what stands on them does.</param>
    RayHit FindGround(Vector2 from, Vector2 direction, float length, bool isSolid = false)
    {
        foreach (var ground in Physics.RayAll(from, direction, length, groundLayer))
            if (!ground.Collider!.IsOneWay || !isSolid && ground.Distance > 0) return ground;
        return default;
    }

    /// <summary>Jumps upward, high enough for a step of that height in units.</summary>
    void Jump(float height)
    {
        rb.Velocity = rb.Velocity with { Y = MathF.Sqrt(2 * (height + JumpClearance) * rb.GravityScale * Physics.Gravity.Length()) };
        EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
    }

    // To other floors

    /// <summary>
    /// Whether an attack can reach a target at that position, however far away: for melee enemies within the height of the
    /// hitbox, for archers and the like with a clear line of fire.
    /// </summary>
    bool CanReach(Vector2 feet)
    {
        if (Math.Abs(feet.X - Object.Position.X) < PointBlank)
        {
            var above = feet.Y - Object.Position.Y;
            if (Math.Abs(above) < WalkableStep) return true;   // no platform fits between them
            if (isRanger && above > 0 && Controller.Target is Character { isAirborne: false }) return false;   // the edge of the hunter's floor stops the shots
        }
        if (attacksInVain.AreBlocked(feet)) return false;
        var from = GetMidPos();
        var line = feet + chest - from;
        var barrier = Physics.Ray(from, line, line.Length(), groundLayer);
        if (isRanger) return !barrier.IsHit;
        if (barrier is { IsHit: true, Collider.IsOneWay: false }) return false;   // solid ground stops blades, platforms do not
        var hitArea = hitBox.Bounds;
        return feet.Y < hitArea.Max.Y - Margin && feet.Y > hitArea.Min.Y - HunterHeight;
    }

    /// <summary>Takes one step, leap or fall toward the target. Returns false if there is no way, or no need.</summary>
    bool FollowPath()
    {
        if (!EnemyPathfinder.Next(Object.Position, out var place, out var dropsThrough)) return false;
        var isUnderPlace = Math.Abs(place.X - Object.Position.X) < Margin;   // such as a low platform, which cannot be walked onto
        if (dropsThrough || place.Y < Object.Position.Y - WalkableStep && HangsOnEdge(place.X)) Drop();
        else if (place.Y > Object.Position.Y + (isUnderPlace ? Margin : WalkableStep)) LeapTo(place);
        else Moving(place.X);
        return true;
    }

    /// <summary>
    /// Whether a wide enemy rests on the very end of a floor, with no ground below its middle. Also true while the enemy gets off there:
    /// if it turned back, it would climb up again.
    /// </summary>
    /// <param name="toX">Where its way leads.</param>
    bool HangsOnEdge(float toX)
    {
        if (Math.Abs(toX - Object.Position.X) > 2 * HalfWidth) return false;   // its way leads across that floor
        var below = GroundAt(0);
        if (rb.DropsThrough) return below is not { IsHit: true, Collider.IsOneWay: false };   // it is still getting off the edge
        return IsLevel && !below.IsHit && (GroundAt(-HalfWidth).IsHit || GroundAt(HalfWidth).IsHit);
    }

    /// <summary>The ground at the height of the feet, that far to the right, or to the left if negative.</summary>
    RayHit GroundAt(float aside) => Physics.Ray(Object.Position + new Vector2(aside, Margin), -Vector2.UnitY, 2 * Margin, groundLayer);

    /// <summary>
    /// Lets the enemy fall through the platform on which it stands. If the end of solid ground still holds it, it walks off that.
    /// </summary>
    void Drop()
    {
        if (!rb.DropsThrough) (rb.DropsThrough, dropGoal, rb.Velocity) = (true, Object.Position.Y - WalkableStep, new Vector2(0, -1));
        else if (IsLevel) Moving(Object.Position.X + (GroundAt(-HalfWidth) is { IsHit: true, Collider.IsOneWay: false } ? 1 : -1));
    }

    /// <summary>Lets an enemy that leaps at its target fall through the platforms above it.</summary>
    public void DropToTarget()
    {
        if (Controller.Target is not { } target) return;
        var height = target.GetTransfrom().Position.Y + WalkableStep;
        if (Object.Position.Y > height) (rb.DropsThrough, dropGoal) = (true, height);
    }

    /// <summary>Starts a leap to a higher place, or first steps out from under an overhang. Does nothing in the air.</summary>
    void LeapTo(Vector2 place)
    {
        if (!IsStanding) return;
        leapGoal = place;
        if (Vector2.Distance(leapStart, Object.Position) > SamePlace) leapsInPlace = 0;
        var beginsSearch = searchSince == 0 || Vector2.Distance(searchStart, Object.Position) > SearchRange;
        if (beginsSearch) (searchStart, searchSince) = (Object.Position, Clock.Now);
        var isCareful = leapsInPlace < CarefulLeaps && Clock.Now < searchSince + LongestSearch;   // otherwise it leaps straight toward its goal
        if (isCareful && OverhangSide() is not 0 and var side)
        {
            Moving(Object.Position.X - side);
            return;
        }
        if (Math.Abs(place.X - Object.Position.X) > Margin) FaceCheck(place.X);
        Jump(place.Y - Object.Position.Y + leapsInPlace);   // each further leap from the same place is higher
        (isMoving, isAirborne, leapSecondsLeft, rb.DropsThrough) = (true, true, LongestLeap, false);
        (leapStart, leapsInPlace, searchSince) = (Object.Position, isCareful ? leapsInPlace + 1 : 0, 0);
    }

    /// <summary>
    /// One physics step of a leap: up along the wall of a step, then over its edge. A landing or stagger ends the leap.
    /// </summary>
    void SteerLeap(float seconds)
    {
        leapSecondsLeft -= seconds;
        var hasLanded = rb.Velocity.Y <= 0 && IsStanding;
        if (isCC || isDead || hasLanded) leapSecondsLeft = 0;
        if (!IsLeaping)
        {
            if (!isCC) isAirborne = false;   // a thrown enemy is still in the air
            return;
        }
        var distance = leapGoal.X - Object.Position.X;
        if (leapsInPlace > 0 && OverhangSide() == Math.Sign(distance)) distance = 0;
        rb.Velocity = rb.Velocity with { X = Math.Clamp(distance * SteeringPerUnit, -FastestSteering, FastestSteering) };
    }

    /// <summary>
    /// On which side, right (1) or left (-1), solid ground hangs over the body and would stop a leap; 0 for neither or both.
    /// </summary>
    int OverhangSide()
    {
        var body = solidBody.Bounds;
        return HangsOver(body.Max.X + Skin) - HangsOver(body.Min.X - Skin);

        int HangsOver(float x)
        {
            var above = FindGround(new Vector2(x, body.Max.Y), Vector2.UnitY, leapGoal.Y - Object.Position.Y, isSolid: true);
            return above.IsHit && above.Distance > 0 ? 1 : 0;
        }
    }

    // Back into the fight

    /// <summary>Whether the enemy has fallen far below its target or stands outside the arena's fence.</summary>
    bool HasLeftFight(ITarget target)
    {
        if (isDead || isFreezeUpdate) return false;
        var (at, (left, right)) = (Object.Position, Crowd.Fence);
        return at.Y < target.GetTransfrom().Position.Y - DeepestFall || at.X < left - BeyondTheFence || at.X > right + BeyondTheFence;
    }

    /// <summary>Drops the enemy in above its target: a fight only ends when all enemies are defeated.</summary>
    void ReturnToFight(ITarget target)
    {
        rb.Velocity = Vector2.Zero;
        Object.Position = target.GetTransfrom().Position + new Vector2(0, 2);
        EffectManager.Instance?.Get(EffectName.Appear).Active(Object.Position);
    }
}
