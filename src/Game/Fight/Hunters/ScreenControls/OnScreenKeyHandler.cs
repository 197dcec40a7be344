using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Shell;

namespace Game.Fight.Hunters.ScreenControls;

/// <summary>
/// Turns the input of stick, buttons, keys and gamepad into actions of the hunters. The same locks and cooldowns apply to all.
/// OnScreenKeyHandler.Looks.cs has the looks of the controls.
/// </summary>
public sealed partial class OnScreenKeyHandler : Component, IFrame
{
    static readonly int ControlCount = Enum.GetValues<ControlAction>().Length;

    public static OnScreenKeyHandler? Instance { get; private set; }

    /// <summary>Raised when a control is used; for a direction in every frame in which it is held.</summary>
    public static event Action<ControlAction>? onAction;

    public JoyStick? joyStick;

    // By control; filled from the controls below this object, and empty where a control has no such part

    public readonly GameObject?[] controlBtns = new GameObject?[ControlCount];   // hidden while the control is locked
    public readonly Image?[] listImages = new Image?[ControlCount];   // pictures of the skills; hidden until a skill is unlocked
    public readonly ColdDownProgress?[] coolDownTimers = new ColdDownProgress?[ControlCount];
    public readonly ControlLockIcon?[] lockIconObjs = new ControlLockIcon?[ControlCount];
    public readonly ParticleEffect?[] highLightPs = new ParticleEffect?[ControlCount];   // played while a lesson asks for the control
    public readonly ParticleEffect?[] readyPs = new ParticleEffect?[ControlCount];   // played when the cooldown has ended

    readonly Action[] readyNotices = new Action[ControlCount];   // called when the cooldown of a control ends

    /// <summary>Whether a control can be used, by control: it is not locked, and its skill is not running.</summary>
    public readonly bool[] canDoAction = new bool[ControlCount];

    /// <summary>Whether the attack button is held.</summary>
    public bool isAttacking { get; private set; }

    readonly InputBuffer buffer = new();

    /// <summary>Whether the player has asked for another attack that the hunter will make.</summary>
    public bool WantsToAttack => buffer.Next == ControlAction.Attack || isAttacking && pc is { DelaysHeldAttack: false };

    PlayerController? pc;
    int x;   // direction held in this frame: -1, 0 or 1
    float prevHorizontalJoy;   // direction in the last frame: negative to the left, 0 for none

    /// <summary>A held direction, -1 or 1, in which the hunter stops at the edge of a pit; 0 for none.</summary>
    int directionToEdge;

    bool wasPaused;   // in the last frame

    protected override void OnCreated()
    {
        Array.Fill(canDoAction, true);
        foreach (var control in AllBelow<ControlButton>(includeHidden: true))
        {
            var i = (int)control.action;
            readyNotices[i] = () => OnReady(control.action);
            (controlBtns[i], listImages[i], coolDownTimers[i]) = (control.button, control.action >= ControlAction.Skill1 ? control.icon : null, control.ring);
            (lockIconObjs[i], highLightPs[i], readyPs[i]) = (control.lockIcon, control.highLight, control.ready);
        }
    }

    protected override void OnEnabled()
    {
        Instance = this;
        pc = PlayerController.Instance;
        PlayerController.onSwap += OnSwapUI;
        SetUp();
    }

    protected override void OnDisabled()
    {
        ReleaseButton();
        PlayerController.onSwap -= OnSwapUI;
    }

    // Each frame

    public void Frame()
    {
        ReadKeys();
        ShowFallen();
        if (pc is { Moves: { isSkilling: true, HasDoneAllHits: false } }) buffer.Extend();
        if (pc is not { IsReady: true, isDead: false } player) return;
        if (player is { isCC: true, MayTurnSkill: false }) return;

        Steer(player);
        if (buffer.Next is { } control && TryToAct(control)) buffer.RemoveFirst();
        else if (isAttacking) player.ContinueAttacking();
    }

    /// <summary>Lets the hunter run in the held direction, or stand at the edge of a pit after <see cref="StopAtEdges"/>.</summary>
    void Steer(PlayerController player)
    {
        var axis = Axis();
        if (Math.Sign(axis) != directionToEdge) directionToEdge = 0;
        x = 0;
        player.isPressing = false;
        var isAtEdge = directionToEdge != 0 && player.CanAttack() && !player.GroundAt(directionToEdge).IsHit;
        if (isAtEdge) player.StopMoving();
        else if (axis > 0) MoveRight();
        else if (axis < 0) MoveLeft();
        var isPressDown = x != 0 && x != Math.Sign(prevHorizontalJoy);
        prevHorizontalJoy = axis;
        player.HorizontalInput(x, isPressDown);
    }

    /// <summary>
    /// The horizontal direction of the stick or, while no finger is on it, of keys and gamepad: negative to the left, 0 for none.
    /// </summary>
    float Axis()
    {
        if (joyStick is { } stick && stick.GetJoystickState()) return stick.HorizontalAxis;
        var direction = Control.Direction(Controls.Left, Controls.Right);
        return direction == 0 || canDoAction[(int)(direction < 0 ? ControlAction.MoveLeft : ControlAction.MoveRight)] ? direction : 0;
    }

    /// <summary>
    /// Lets the hunter stop at the edge of a pit, until the held direction is released or the hunter jumps or dashes.
    /// </summary>
    public void StopAtEdges() => directionToEdge = Math.Sign(Axis());

    /// <summary>Turns new presses of keys, gamepad and mouse into actions. Directions are read in <see cref="Axis"/>.</summary>
    void ReadKeys()
    {
        if (Controls.Attack.WentUp || Devices.WentUp(Key.MouseLeft)) EndAttack();
        var (isPaused, hasJustEnded) = (Clock.Scale == 0, wasPaused);
        wasPaused = isPaused;
        if (isPaused || hasJustEnded) return;   // a paused fight ignores keys, also the press that has ended the pause

        if (Controls.Jump.WentDown) Jump();
        if (Controls.Switch.WentDown) ChangeCharacter();
        if (Controls.Dash.WentDown) Dash();
        for (var id = 0; id < Controls.Skills.Length; id++)
            if (Controls.Skills[id].WentDown) Skill(id);
        if (Controls.Attack.WentDown || IsFreeAreaClicked) Attack();   // last, since other controls pressed in the same frame take precedence
        else if (Controls.Attack.IsDown || IsFreeAreaHeld) isAttacking |= canDoAction[(int)ControlAction.Attack];   // held since before ReleaseButton
    }

    /// <summary>Whether the left mouse button was pressed beside all buttons, which also means an attack.</summary>
    static bool IsFreeAreaClicked => Devices.WentDown(Key.MouseLeft) && Pointers.At(Devices.Pointer) is null;

    /// <summary>Whether the left mouse button is held since a press beside all buttons.</summary>
    static bool IsFreeAreaHeld => Devices.IsDown(Key.MouseLeft) && Pointers.Down is [{ Pressed: null }];

    /// <summary>Moves the hunters to the left in this frame only.</summary>
    public void MoveLeft() => SetDirection(-1, ControlAction.MoveLeft);

    /// <summary>Moves the hunters to the right in this frame only.</summary>
    public void MoveRight() => SetDirection(1, ControlAction.MoveRight);

    /// <summary>Moves the hunters in this frame only, and reports the control that was used.</summary>
    void SetDirection(int direction, ControlAction action)
    {
        x = direction;
        if (pc is not null) pc.isPressing = true;
        onAction?.Invoke(action);
    }

    // Pressing and releasing the buttons

    /// <summary>Jumps at once, or as soon as possible within the next moment.</summary>
    public void Jump() => Press(ControlAction.Jump);

    /// <summary>Dashes at once, or as soon as possible within the next moment.</summary>
    public void Dash() => Press(ControlAction.Dash);

    /// <summary>Swaps the hunters at once, or as soon as possible within the next moment.</summary>
    public void ChangeCharacter() => Press(ControlAction.Switch);

    /// <summary>Casts a skill at once, or as soon as possible within the next moment.</summary>
    /// <param name="id">0, 1 or 2.</param>
    public void Skill(int id) => Press(ControlAction.Skill1 + id);

    /// <summary>Lets the hunter attack again and again until <see cref="EndAttack"/>.</summary>
    public void Attack()
    {
        if (!IsUsable(ControlAction.Attack, out _)) return;
        isAttacking = true;
        buffer.Add(ControlAction.Attack);
        onAction?.Invoke(ControlAction.Attack);
        highLightPs[(int)ControlAction.Attack]?.Stop();
    }

    /// <summary>Releases the attack button. A running attack continues.</summary>
    public void EndAttack() => isAttacking = false;

    /// <summary>Lets the hunter act at once, or as soon as possible within the next moment.</summary>
    void Press(ControlAction action)
    {
        if (!IsUsable(action, out _)) return;
        buffer.Clear();
        if (!TryToAct(action)) buffer.Add(action);
    }

    /// <summary>Lets the hunter act. Returns false if that is not possible now.</summary>
    bool TryToAct(ControlAction action)
    {
        if (!IsUsable(action, out var player)) return false;
        var isDone = action switch
        {
            ControlAction.Jump => player.Jump(),
            ControlAction.Attack => player.Attack(),
            ControlAction.Switch => player.ChangeCharacter(),
            ControlAction.Dash => Dash(player),
            _ => Cast(player, action),
        };
        if (!isDone) return false;

        highLightPs[(int)action]?.Stop();
        if (action is ControlAction.Jump or ControlAction.Dash)
        {
            directionToEdge = 0;
            onAction?.Invoke(action);
        }
        return true;
    }

    /// <summary>Dashes and shows the cooldown. Returns false if the hunter cannot dash now.</summary>
    bool Dash(PlayerController player)
    {
        if (coolDownTimers[(int)ControlAction.Dash] is { isReady: false } || !player.Dash()) return false;
        CountDown(ControlAction.Dash, player.timeColdDownDash);
        return true;
    }

    /// <summary>
    /// Casts a skill. Its button is blocked until the skill ends; then the cooldown is shown. Returns false if the hunter cannot
    /// cast it now.
    /// </summary>
    bool Cast(PlayerController player, ControlAction control)
    {
        // The skill may already have ended when Skill returns.
        var isOver = false;
        var id = control - ControlAction.Skill1;
        if (!player.Skill(id, () =>
            {
                isOver = canDoAction[(int)control] = true;
                CountDown(control, SkillSeconds(id));
            })) return false;

        canDoAction[(int)control] = isOver;
        return true;
    }

    /// <summary>Releases all controls, for example before a talk. A direction that is still held then counts as pressed again.</summary>
    public void ReleaseButton()
    {
        isAttacking = false;
        buffer.Clear();
        joyStick?.Clear();
        prevHorizontalJoy = x = 0;
    }

    /// <summary>Whether the hunters are ready and the control can be used. Ignores cooldowns.</summary>
    bool IsUsable(ControlAction action, out PlayerController player)
    {
        player = pc!;
        return pc is { IsReady: true } && canDoAction[(int)action];
    }
}
