/*
 * Turns held directions, jumps and dashes into velocity, animation and state flags.
 * HorizontalInput runs every frame and yields to skills first, then to a dash, before it starts or
 * stops a run. Jump and Dash refuse while the hunter is held, dead or frozen. A dash is a routine
 * that runs over several steps, and CancelDashing undoes what it changed, whether it ran out or
 * was cut short.
 */
using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Combat.Effects;
using Game.Combat.ScreenControls;
using Game.Data;
using Game.Registry;

namespace Game.Combat.Hunters;

/// <summary>What the controls ask for besides blows: running, jumping, dashing.</summary>
public sealed partial class PlayerController
{
    Routine dash;
    double timerDash;

    /// <summary>Called every frame with the direction held, and whether it was freshly pressed.</summary>
    public void HorizontalInput(int x, bool pressDown)
    {
        if (isAuto || isFreezeUpdate) return;

        if (Moves is { isSkilling: true })
        {
            if (isPressing && pressDown) CancelAllSkill();
            return;
        }
        if (isDashing)
        {
            // Letting go or holding the way the hunter faces leaves the dash alone; only the
            // opposite direction breaks it off and turns him.
            if (x == 0 || x == GetFacing()) return;
            CancelDashing();
            Flip(x);
            direction = x;
            if (!isAirborne) Run();
            return;
        }

        if (x != 0) StartRunning(x, pressDown);
        else StopRunning();
        // Stored last, because StartRunning compares the new direction with the old one to decide
        // whether to flip.
        direction = x;
    }

    void StartRunning(int x, bool pressDown)
    {
        if (!isRunning)
        {
            // During an attack move only a fresh press breaks into a run, and not while the attack
            // button is held; a direction merely kept down lets the move play on.
            if (IsMoveActive && pressDown && OnScreenKeyHandler.Instance is not { isAttacking: true })
            {
                CancelAttack();
                if (isAirborne) OnAirAnim();
                else Run();
            }
            else if (!IsMoveActive && !isAirborne) Run();
        }
        if (direction != x) Flip(x);
    }

    void StopRunning()
    {
        if (isRunning)
        {
            if (IsMoveActive) StopImediatelyWithOutAnim(0);
            else OnStopMove();
        }
        if (IsMoveActive || isAirborne || Figure.IsIdleAnim(currentWeapName, isAction) || Figure.IsLanding(currentWeapName)) return;
        rb.Velocity = rb.Velocity with { X = 0 };
        Idle();
    }

    public void Jump()
    {
        if (isCC || isDead || isFreezeUpdate) return;
        if (isDashing) CancelDashing();
        // One extra jump is allowed in the air: the first sets isAirborne, the second
        // isDoubleJump, and a third is refused here.
        if (isAirborne && isDoubleJump) return;

        AttackHolderCheck();
        Moves?.CancelAttack(this);
        CancelAllSkill();
        rb.Velocity = rb.Velocity with { Y = forceToJump };
        if (isAirborne)
        {
            isDoubleJump = true;
            JumpAirborne();
            return;
        }
        isRunning = false;
        isAirborne = true;
        JumpAnim();
        EffectManager.Instance?.Get(8).Active(Object.Position);
    }

    /// <summary>Answers whether a dash has started.</summary>
    public bool Dash()
    {
        if (isCC || isDead || isFreezeUpdate || !IsCooldDownDash()) return false;

        // Off the player layer for the length of the dash, unless the game's data lets dashing
        // hunters be hit; CancelDashing puts the layer back.
        if (!SheetDataManager.Instance.gameInfo.gethitWhileDashing) Object.Layer = Layers.Default;
        AttackHolderCheck();
        // An earlier routine may still be counting down after a cancelled dash; left running, it
        // would end the new one too early.
        dash.Stop();
        dash = StartRoutine(DoDash());
        onDash?.Invoke(this);
        return true;
    }

    public bool IsCooldDownDash() => Clock.Now >= timerDash;

    IEnumerator<Wait> DoDash()
    {
        isDashing = true;
        preDash?.Play();
        // The cooldown counts from the start of the dash, so its length is part of the wait.
        timerDash = Clock.Now + timeColdDownDash;
        DashAnim();
        rb.Velocity = new Vector2(dashSpeed * GetFacing(), 0);
        RemoveGravity();
        ghostEffecter?.Ghosting(currentCharacter);
        for (var left = timeDash; left > 0; left -= Clock.StepSeconds) yield return Wait.Step;

        // Somebody may have cut the dash short: then its speed still carries a jump until now, and nothing else ends.
        rb.Velocity = rb.Velocity with { X = 0 };
        if (isDashing) CancelDashing();
    }

    public void CancelDashing()
    {
        isDashing = false;
        ghostEffecter?.CancelGhosting();
        AddGravity();
        Object.Layer = Layers.Player;
        AttackHolderCheck();
        ToIdleAnim();
    }

    public void StopMoving()
    {
        direction = 0;
        rb.Velocity = rb.Velocity with { X = 0 };
    }

    public void OnStopMove()
    {
        StopImediatelyWithOutAnim(0);
        ToIdleAnim();
    }

    public void ResetHorizontalInput()
    {
        direction = 0;
        Idle();
    }

    public void ToIdleAnim()
    {
        if (isAirborne) OnAirAnim();
        else Idle();
    }

    public override void StopImediatelyWithOutAnim(int dir)
    {
        isRunning = false;
        // A factor, not a new direction: 0 forgets the held direction, 1 keeps it.
        direction *= dir;
        base.StopImediatelyWithOutAnim(dir);
    }
}
