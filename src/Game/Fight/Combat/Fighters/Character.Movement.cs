using System.Numerics;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Time;

namespace Game.Fight.Combat.Fighters;

/// <summary>Facing, moving, the search for ground, and the animations for them.</summary>
public abstract partial class Character
{
    Routine jumpToTargetCC;   // the running dash of JumpToTarget
    IEnumerable<Wait>? jump;   // the routine of that dash, reused to avoid garbage
    float jumpGoal;   // horizontal position toward which JumpToTarget dashes
    float jumpSeconds;   // how long the dash of JumpToTarget takes

    // Facing

    /// <summary>Turns to the right (1) or left (-1).</summary>
    public virtual void Flip(int x)
    {
        if (x == currentFlip) return;
        currentFlip = x;
        Object.Facing = x;
    }

    public int GetFacing() => Object.Facing;   // 1 to the right, -1 to the left

    /// <summary>Turns toward a horizontal position, and makes that the direction of the next movement.</summary>
    public void FaceCheck(float position)
    {
        direction = Object.Position.X < position ? 1 : -1;
        Flip(direction);
    }

    /// <summary>Sets the direction of the next movement: -1, 0 or 1. Neither turns nor moves the fighter.</summary>
    public void SetDirection(int dir) => direction = dir;

    // Moving

    /// <summary>Moves in the current direction, at the fighter's own speed.</summary>
    public virtual void Move() => MoveWithVel(cInfo.movementSpeed);

    /// <summary>Moves in the current direction, at a speed in units per second plus bonuses.</summary>
    public void MoveWithVel(float x) =>
        rb.Velocity = rb.Velocity with { X = direction * (x + statBonusHandler.bonusMoveSpeed * x / 100) };

    /// <summary>
    /// Stops without a change of animation. <paramref name="dir"/> 0 also resets <see cref="direction"/>; with 1,
    /// hunters keep it.
    /// </summary>
    public virtual void StopImediatelyWithOutAnim(int dir) => rb.Velocity = rb.Velocity with { X = 0 };

    /// <summary>Steps forward during a move. A staggered fighter is pushed back instead.</summary>
    public virtual void MoveWhileAttacking(float speed)
    {
        if (isCC)
        {
            FlipWhenGetHit();
            speed = -speed;
        }
        rb.Velocity = rb.Velocity with { X = speed * GetFacing() };
    }

    /// <summary>Dashes toward a position. The speed rises and falls, so the fighter covers only 64 percent of the way.</summary>
    public void JumpToTarget(float toX, float timeJump)
    {
        jumpToTargetCC.Stop();
        (jumpGoal, jumpSeconds) = (toX, timeJump);
        jumpToTargetCC = StartRoutine(jump ??= DoJumpToTarget());
    }

    public void ForceStopJumpToTarget()
    {
        if (!jumpToTargetCC.IsRunning) return;
        jumpToTargetCC.Stop();
        rb.Velocity = Vector2.Zero;
    }

    IEnumerable<Wait> DoJumpToTarget()
    {
        var speed = (jumpGoal - Object.Position.X) / jumpSeconds;
        for (var t = 0f; t < jumpSeconds; t += Clock.FrameSeconds)
        {
            rb.Velocity = new Vector2(speed * MathF.Sin(MathF.PI * t / jumpSeconds), 0);
            yield return Wait.Frame;
        }
        rb.Velocity = Vector2.Zero;
    }

    /// <summary>Gives the fighter back its normal gravity.</summary>
    public void AddGravity() => rb.GravityScale = preGravity;
    public void RemoveGravity() => rb.GravityScale = 0;

    // Ground

    /// <summary>Whether ground is directly below. Doesn't change <see cref="isAirborne"/>.</summary>
    public virtual bool IsGrounded() => Physics.Ray(Object.Position, -Object.Up, 0.1f, groundLayer).IsHit;

    /// <summary>Whether a ray hits ground.</summary>
    public virtual bool CastRayNear(Vector2 from, Vector2 direction, float distance) =>
        Physics.Ray(from, direction, distance, groundLayer).IsHit;

    /// <summary>Whether the fighter neither rises nor falls.</summary>
    protected bool IsLevel => Math.Abs(rb.Velocity.Y) < 0.3f;

    /// <summary>Whether something holds the fighter. On a peak or an edge, there may be no ground right below its feet.</summary>
    protected bool IsAtRest => IsLevel && rb.IsSupported;

    /// <summary>Looks for ground close to the feet and stores the result in <see cref="isAirborne"/>.</summary>
    public virtual bool RayAirborne() => isAirborne = !IsGroundBelow(0.2f);

    /// <summary>True in the air. Doesn't store the result.</summary>
    public bool CastBottom() => !IsGroundBelow(0.5f);

    /// <summary>Updates <see cref="isAirborne"/>: true while rising fast, false on the ground, else unchanged.</summary>
    public virtual void CheckAirBorne()
    {
        if (rb.Velocity.Y > 5) isAirborne = true;
        else if (IsGroundBelow(minDistanceCheckGround)) isAirborne = false;
    }

    /// <summary>Whether ground is that near below any of the feet.</summary>
    protected bool IsGroundBelow(float distance)
    {
        foreach (var sole in listCheckBellowTrans)
            if (CastRayNear(sole.Position, -Vector2.UnitY, distance)) return true;
        return false;
    }

    // Animations

    /// <summary>Plays the idle animation, unless the fighter is dead. Does not stop its movement.</summary>
    public virtual void Idle()
    {
        if (isDead) return;
        if (isFight) animControl.IdleFight(currentWeapName);
        else animControl.Idle(currentWeapName);
        isRunning = false;
    }

    /// <summary>Plays the running animation. Does not move the fighter.</summary>
    public virtual void Run()
    {
        if (isDead) return;
        isRunning = true;
        animControl.Run(currentWeapName);
    }

    public virtual void JumpAnim() { if (!isDead) animControl.Jump(currentWeapName); }

    /// <summary>Plays the animation of a double jump.</summary>
    public virtual void JumpAirborne() { if (!isDead) animControl.JumpDouble(currentWeapName); }
    public virtual void DashAnim() => animControl.Dash(currentWeapName);

    /// <summary>Plays the falling animation, unless an attack is running.</summary>
    public virtual void OnAirAnim() { if (attackHolder is not { isActivating: true }) animControl.JumpFalling(currentWeapName); }

    /// <summary>The last fall of hunters. Enemies have <see cref="DeadAnim"/> instead.</summary>
    public virtual void DieAnim() { }

    /// <summary>Plays the stagger animation and returns its length, which is also the length of the stagger.</summary>
    public virtual float GetHitAnim() => animControl.GetHit(currentWeapName);

    public virtual void CancelAttack() => attackHolder?.CancelAttack(this);

    /// <summary>Cancels the running skill, if there is one. Enemies have no skills.</summary>
    public virtual void CancelAllSkill() { }

    /// <summary>Called when a stagger, throw or death interrupts the fighter.</summary>
    public virtual void StopTaskWhenGetHit() { }

    /// <summary>Handles the animation events that move the fighter or turn its gravity on and off.</summary>
    protected virtual void AnimationState_Event(AnimationEntry entry, AnimationEvent mark)
    {
        switch (mark.Name, mark.Text)
        {
            case ("move_tracking", "start" or "end"): MoveWhileAttacking(mark.Int); break;
            case ("move_tracking", "up"): rb.Velocity = new Vector2(0, 20); break;
            case ("move_tracking", "down"): rb.Velocity = Vector2.Zero; break;
            case ("air_tracking", "start"): RemoveGravity(); rb.Velocity = Vector2.Zero; break;
            case ("air_tracking", "end"): AddGravity(); break;
        }
    }

    // Appearing

    /// <summary>Walks out of a portal to a place, then calls back.</summary>
    public virtual void DoAppearPortal(Vector2 toPos, Action onEnded) => StartRoutine(WalkTo(toPos, onEnded));

    /// <summary>Walks to a place, then calls back. A wall in the way, a hit, or 3 s end the walk early.</summary>
    IEnumerator<Wait> WalkTo(Vector2 toPos, Action onEnded)
    {
        const float Pace = 2, NearEnough = 0.45f, LongestWalk = 3;
        var side = Math.Sign(toPos.X - Object.LocalPosition.X);
        var way = new WayAhead();
        for (var left = LongestWalk; left > 0 && !way.IsBlocked && isFreezeUpdate; left -= Clock.FrameSeconds)
        {
            if ((toPos.X - Object.LocalPosition.X) * side < NearEnough) break;
            way.Update(Object.Position.X, Clock.FrameSeconds);
            rb.Velocity = rb.Velocity with { X = Pace * side };
            yield return Wait.Frame;
        }
        if (isFreezeUpdate) StopImediatelyWithOutAnim(0);
        onEnded();
    }

    /// <summary>Grows the figure out of the ground, in height only or in width too.</summary>
    public virtual IEnumerator<Wait> DoAppear(bool bothWays = false)
    {
        var figure = animControl.GetAnimTrans();
        for (var size = 0f; size < 1;)
        {
            size = Math.Min(1, size + 4 * Clock.FrameSeconds);
            figure.Scale = new Vector2(bothWays ? size : figure.Scale.X, size);
            yield return Wait.Frame;
        }
    }
}
