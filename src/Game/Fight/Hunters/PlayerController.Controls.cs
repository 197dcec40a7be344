using System.Numerics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Effects;
using Game.Fight.Hunters.ScreenControls;
using Game.Shell;

namespace Game.Fight.Hunters;

/// <summary>Running, jumping and dashing.</summary>
public sealed partial class PlayerController
{
    /// <summary>Seconds after running off an edge in which a jump still counts as one from the ground.</summary>
    const float LateJumpSeconds = 0.12f;

    /// <summary>
    /// Seconds from the start of a dash or skill in which a direction still turns it, since two keys pressed together rarely arrive
    /// in the same frame.
    /// </summary>
    const float TurnSeconds = 0.08f;

    Routine dash;
    IEnumerable<Wait>? dashRoutine;   // reused to avoid garbage
    double dashBegan = double.MinValue;   // game time of the last dash
    double directionPressedAt;   // game time of the last press of a direction
    double leftGroundAt;   // game time at which the hunter ran off an edge; 0 after a jump

    /// <summary>Lets the hunter run, turn or stop. Called every frame with the held direction (-1, 0 or 1).</summary>
    /// <param name="pressDown">The direction was pressed in this frame.</param>
    public void HorizontalInput(int x, bool pressDown)
    {
        if (x != 0 && pressDown)
        {
            directionPressedAt = Clock.Now;
            if (MayTurnSkill) TurnSkill(x);
        }
        if (CurrentActivity == Activity.Helpless) return;

        if (Moves is { isSkilling: true })
        {
            var wantsToRun = x != 0 && (pressDown || RunFollowsSkill);
            if (wantsToRun && MayRun) CancelAllSkill();
            return;
        }
        if (isDashing)
        {
            if (x != 0 && x != GetFacing()) TurnDuringDash(x);
            return;
        }

        if (x != 0) StartRunning(x);
        else StopRunning();
        direction = x;
    }

    /// <summary>
    /// The held direction was pressed during the skill, and so ends it after its last hit. An ultimate goes on, with its light and
    /// slow motion, until a direction is pressed anew.
    /// </summary>
    bool RunFollowsSkill => directionPressedAt > skillBegan && Moves is { IsInUltimate: false };

    /// <summary>Turns a dash that has just begun, and ends a later one: then the hunter runs back.</summary>
    void TurnDuringDash(int x)
    {
        Flip(x);
        direction = x;
        if (Clock.Now < dashBegan + TurnSeconds) return;

        CancelDashing();
        if (IsInComboOrSkill) Moves!.PauseCombo(this);   // a combo that waits for its next attack would not let the hunter run
        if (!isAirborne) Run();
    }

    /// <summary>Turns the hunter and lets it run. During an attack it only turns, unless running ends the attack.</summary>
    void StartRunning(int x)
    {
        if (IsInComboOrSkill)
        {
            if (direction != x)
            {
                Flip(x);
                if (CurrentActivity == Activity.Attacking) LookNearEnemy();
            }
            if (!RunEndsAttack) return;
            Moves!.PauseCombo(this);
        }
        if (GetFacing() != x) Flip(x);   // the attack may have turned to an enemy behind
        if (!isRunning && !isAirborne) Run();
    }

    /// <summary>A direction pressed during an attack ends it, unless the player wants to attack again.</summary>
    bool RunEndsAttack => MayRun && directionPressedAt > Moves!.AttackBegan && OnScreenKeyHandler.Instance is not { WantsToAttack: true };

    /// <summary>Stops a running hunter and plays the idle animation. Called in every frame without a held direction.</summary>
    void StopRunning()
    {
        if (isRunning)
        {
            if (IsInComboOrSkill) StopImediatelyWithOutAnim(0);
            else OnStopMove();
        }
        if (IsInComboOrSkill || isAirborne) return;
        var isIdle = Figure.IsIdleAnim(currentWeapName, isAction);
        var wasMoving = !isIdle || direction != 0;   // also if the direction was released before the run's animation has begun
        if (IsSlidingDown) rb.Velocity = Vector2.Zero;
        else if (wasMoving) rb.Velocity = rb.Velocity with { X = 0 };
        if (!isIdle && !Figure.IsLanding(currentWeapName)) Idle();
    }

    /// <summary>Whether the hunter slides down a slope, as after a fall onto it.</summary>
    bool IsSlidingDown => rb.Velocity is { Y: < -1 } velocity && -velocity.Y < Math.Abs(velocity.X);

    /// <summary>
    /// Jumps, or jumps again in the air, and cancels any attack or skill. Returns false if the hunter cannot jump now,
    /// for example after a double jump.
    /// </summary>
    public bool Jump()
    {
        if (!MayInterrupt(ControlAction.Jump) || isAirborne && isDoubleJump) return false;
        if (isDashing) CancelDashing();
        var isFromGround = !isAirborne || Clock.Now < leftGroundAt + LateJumpSeconds;
        leftGroundAt = 0;

        CancelAllSkill();
        Moves?.CancelAttack(this);
        rb.Velocity = rb.Velocity with { Y = forceToJump };
        if (!isFromGround)
        {
            isDoubleJump = true;
            JumpAirborne();
            return true;
        }
        isRunning = false;
        isAirborne = true;
        ResetAirCombos();
        JumpAnim();
        EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
        return true;
    }

    /// <summary>
    /// Dashes ahead or in the held direction, and cancels any attack or skill. Returns false if the hunter cannot dash
    /// now.
    /// </summary>
    public bool Dash()
    {
        if (!MayInterrupt(ControlAction.Dash) || !IsCooldDownDash()) return false;

        if (IsDashInvulnerable) Object.Layer = Layers.Default;
        AttackHolderCheck();
        if (isPressing && direction != 0) Flip(direction);   // the attack may have turned to an enemy behind
        dash.Stop();
        dash = StartRoutine(dashRoutine ??= DoDash());
        onDash?.Invoke(this);
        return true;
    }

    /// <summary>True when the cooldown of the dash is over.</summary>
    public bool IsCooldDownDash() => SecondsToDash == 0;

    /// <summary>Seconds until the hunters may dash again.</summary>
    public float SecondsToDash => (float)Math.Max(0, dashBegan + timeColdDownDash - Clock.Now);

    /// <summary>The first half of a dash, which an attack cannot interrupt.</summary>
    public bool IsEvading => isDashing && Clock.Now < dashBegan + timeDash / 2;

    IEnumerable<Wait> DoDash()
    {
        isDashing = true;
        preDash?.Play();
        dashBegan = Clock.Now;
        DashAnim();
        RemoveGravity();
        ghostEffecter?.Ghosting(currentCharacter);
        for (var left = timeDash; left > 0; left -= Clock.StepSeconds)
        {
            // Set again in every step: the upward push of a slope would otherwise add up to a leap.
            var speed = dashSpeed * GetFacing();
            if (isDashing && !isCC) rb.Velocity = new Vector2(speed, -SinkSpeedAhead(speed));
            yield return Wait.Step;
        }

        if (isDashing)
        {
            rb.Velocity = Vector2.Zero;
            CancelDashing();
        }
        else if (!isCC) rb.Velocity = rb.Velocity with { X = 0 };   // an interrupted dash keeps its speed until here, for a jump out of it
    }

    /// <summary>Units per second by which the ground ahead sinks: 0 on level ground, in the air and before an edge.</summary>
    float SinkSpeedAhead(float speed)
    {
        const float Steepest = 0.6f;
        var stride = speed * Clock.StepSeconds;
        var (here, ahead, deepest) = (GroundDepth(0), GroundDepth(stride), Steepest * Math.Abs(stride));
        return isAirborne || here > deepest || ahead > here + deepest ? 0 : Math.Max(0, ahead) / Clock.StepSeconds;
    }

    /// <summary>
    /// Ends the dash and any attack or skill, and restores gravity, collisions and animation. Also called when the dash
    /// ends by itself.
    /// </summary>
    public void CancelDashing()
    {
        isDashing = false;
        ghostEffecter?.CancelGhosting();
        AddGravity();
        Object.Layer = Layers.Player;
        AttackHolderCheck();
        ToIdleAnim();
    }

    /// <summary>Stops without a change of animation.</summary>
    public void StopMoving()
    {
        direction = 0;
        rb.Velocity = rb.Velocity with { X = 0 };
    }

    /// <summary>Stops everything that the hunter does and releases the controls, for example before a talk.</summary>
    public void Halt()
    {
        OnScreenKeyHandler.Instance?.ReleaseButton();
        CancelAllSkill();
        CancelAttack();
        CancelDashing();
        OnStopMove();
    }

    /// <summary>Releases the controls for a pause. A running skill, dash or jump continues after it.</summary>
    public void ReleaseControls()
    {
        OnScreenKeyHandler.Instance?.ReleaseButton();
        isPressing = false;
        HorizontalInput(0, pressDown: false);
    }

    /// <summary>Stops and plays the idle animation or, in the air, the falling one.</summary>
    public void OnStopMove()
    {
        StopImediatelyWithOutAnim(0);
        ToIdleAnim();
    }

    /// <summary>Plays the idle animation or, in the air, the falling one.</summary>
    public void ToIdleAnim()
    {
        if (isAirborne) OnAirAnim();
        else Idle();
    }

    public override void StopImediatelyWithOutAnim(int dir)
    {
        isRunning = false;
        direction *= dir;
        base.StopImediatelyWithOutAnim(dir);
    }
}
