using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core.Data.Hunters;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Moves;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Hunters;

/// <summary>
/// The player's fighter: both hunters in one object. One is active, the other waits as a pair of health and poise
/// and a hidden figure. Here lie its state and the ground below it; see the files beside for what it does.
/// </summary>
public sealed partial class PlayerController : Character, ITarget, IFrame, IFixedStep
{
    public const int Zeduz = 0, Rovo = 1;

    /// <summary>How fast a rising hunter is while it looks for no ground: it passes through platforms.</summary>
    const float RisingFast = 10;

    // Ground is looked for from so far above the soles down to so far below them: deeper lies a pit, for no step is as high
    const float Rise = 0.5f, PitDepth = 3.5f;

    // Nothing hurts so long whom a trap has given back, who was thrown and stands again, and who has got up again
    const double SafeAfterTrap = 1.5, SafeAfterThrow = 0.4, SafeAfterFall = 5;

    public static PlayerController? Instance { get; private set; }

    /// <summary>The new active hunter. Listeners subscribe after the set-up.</summary>
    public static event Action<int>? onSwap;
    public event Action<Character>? onDash;

    // Set by the template

    /// <summary>Child 0 is Zeduz's figure, child 1 Rovo's.</summary>
    public GameObject animPars = null!;
    public GameObject? bowTrans, swordTrans, fHandBone;
    public CapsuleCollider playerCollider = null!;
    public float forceToJump = 30;
    public float dashSpeed = 40;
    public float timeDash = 0.25f;
    public bool zeduzOnly;

    /// <summary>By hunter, as the catalogue of sounds calls them.</summary>
    [NamesSound] public List<string> soundDatas = ["Zeduz", "Rovo"];
    public ParticleEffect? changePar, jumpElectricPS, jumpSmokePS, preDash, footStepEffect, smokeChangePS;
    public GhostEffect? ghostEffecter;

    /// <summary>Where weapon glows hang, by kind of weapon.</summary>
    public List<GameObject> weapEffectPars = [];

    // State

    public readonly CharacterInfo[] cInfos = new CharacterInfo[2];
    public readonly AttackPlayerScriptable?[] attackHolders = new AttackPlayerScriptable?[2];
    [NotAuthored] public FullSavePackage save = null!;
    [NotAuthored] public bool isUser = true;

    /// <summary>A direction is held on the controls.</summary>
    [NotAuthored] public bool isPressing;

    /// <summary>In battle: idle and run take their fight variants.</summary>
    [NotAuthored] public bool isAction;

    /// <summary>The hunters play by themselves.</summary>
    [NotAuthored] public bool isAuto;
    public bool isRespawning { get; private set; }
    public bool isDashing { get; private set; }
    public int currentCharacter { get; private set; }
    public int storeCurrentHp { get; private set; }
    [NotAuthored] public float timeColdDownDash = 2;

    int storeCurrentKnback;
    bool isOnMovingPlatform;
    Collider? groundHit;
    bool isInGround;
    Vector2 firmGround;
    Body? movingPlatform;
    float rideSpeed;
    bool isInit, isDoubleJump;
    int framesToGroundCheck = 3;
    int framesToGlowCheck = 5;
    float toUpdateState = 1;
    double safeUntil;

    public AnimControlPlayer Figure => (AnimControlPlayer)animControl;
    public AttackPlayerScriptable? Moves => (AttackPlayerScriptable?)attackHolder;
    public bool IsReady => isInit;

    bool IsMoveActive => Moves is { isActivating: true };

    bool ITarget.IsDead() => isDead;
    public GameObject GetTransfrom() => Object;

    // Each frame, each step

    public void Frame()
    {
        if (isRunning && !isDead) Moves?.effectInSkin?.ActiveRunningEffect();
        else Moves?.effectInSkin?.StopRunningEffect();
        if (isRespawning || isDead || Moves is not { } moves) return;

        GlowWeapon(moves);
        if (framesToGroundCheck-- == 0)
        {
            framesToGroundCheck = 3;
            CheckAirborne();
        }
        if ((toUpdateState -= Clock.FrameSeconds) > 0) return;
        toUpdateState = 1;
        RaiseUpdateState();
    }

    /// <summary>The weapon glows brightly while it is used and calms down a few frames later.</summary>
    void GlowWeapon(AttackPlayerScriptable moves)
    {
        if (moves.isActivating || isRunning)
        {
            framesToGlowCheck = 5;
            moves.ShowOnAction();
        }
        else if (framesToGlowCheck == 0)
        {
            framesToGlowCheck = 5;
            moves.ShowFull();
        }
        framesToGlowCheck--;
    }

    public void Step(float seconds)
    {
        if (CameraController.Instance is { } view && view.IsFarBelow(Object.Position)) ComeBack();
        if (isDashing || Doing == Activity.Helpless) return;
        if (isPressing && !IsMoveActive) Move();
        else if (isOnMovingPlatform && !isAirborne) Ride();
    }

    /// <summary>However somebody has left the stage: they stand again where they last stood.</summary>
    void ComeBack()
    {
        AttackHolderCheck();
        rb.Velocity = Vector2.Zero;
        Object.Position = firmGround;
        EffectManager.Instance?.Get(EffectName.Appear).Active(firmGround);
    }

    /// <summary>Who stands still on a moving board goes where it goes; steps of an attack are left alone.</summary>
    void Ride()
    {
        var speed = rb.Velocity.X;
        if (speed != 0 && speed != rideSpeed || movingPlatform == null) return;
        rideSpeed = movingPlatform!.Velocity.X;
        rb.Velocity = rb.Velocity with { X = rideSpeed };
    }

    public override void Move()
    {
        var speed = direction * cInfo.movementSpeed;
        if (isOnMovingPlatform && movingPlatform != null) speed += movingPlatform!.Velocity.X;
        rb.Velocity = rb.Velocity with { X = speed };
    }

    // Ground

    void CheckAirborne()
    {
        if (!CanAttack()) return;   // what runs controls the height itself

        if (isDashing || rb.Velocity.Y <= RisingFast)
        {
            (isOnMovingPlatform, movingPlatform, groundHit) = (false, null, null);
            if (IsGroundBelow(minDistanceCheckGround))
            {
                OnGrounding();
                return;
            }
        }
        if (!isAirborne)
        {
            stepped = Clock.Now;
            LeaveGround();
        }
        if (!isAirborne && !isDashing && !isDead) OnAirAnim();
        rb.Material = Material.Slippery;
        isAirborne = true;
    }

    /// <summary>Blows in the air begin with the first, for the partner too, whatever was struck on the ground or in the last jump.</summary>
    void LeaveGround()
    {
        foreach (var moves in attackHolders) moves?.SetCanAirAttack();
    }

    /// <summary>The ground that lies so far to a side of the soles. None: there is a pit.</summary>
    public RayHit GroundAt(float aside) =>
        Physics.Ray(Object.Position + new Vector2(aside, Rise), -Vector2.UnitY, Rise + PitDepth, groundLayer);

    /// <summary>From the soles down to it.</summary>
    float Depth(float aside) => GroundAt(aside) is { IsHit: true } ground ? ground.Distance - Rise : float.MaxValue;

    /// <summary>Remembers what the ray met, for platforms that carry the hunter along.</summary>
    public override bool CastRayNear(Vector2 from, Vector2 direction, float distance)
    {
        var hit = Physics.Ray(from, direction, distance, groundLayer);
        if (hit.IsHit) (groundHit, isInGround) = (hit.Collider, hit.Distance == 0);
        return hit.IsHit;
    }

    /// <summary>True in the air; unlike other fighters the hunter remembers nothing here.</summary>
    public override bool RayAirborne() => !IsGroundBelow(minDistanceCheckGround);

    public void OnGrounding()
    {
        if (isAirborne)
        {
            if (!IsMoveActive) JumpDownAnim();
            Moves?.SetCanAirAttack();
            rb.Material = null;
            EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
            isAirborne = isDoubleJump = false;
        }
        if (groundHit is { Tag: "MovingPlatform" } platform)
        {
            isOnMovingPlatform = true;
            movingPlatform = platform.Body;
        }
        else if (!isInGround) firmGround = Object.Position;
    }

    /// <summary>Switches the body off while a trap carries the hunter. Who is put down again has a moment to see what moves there.</summary>
    public void ActiveCollider(bool active)
    {
        playerCollider.IsOn = active;
        isRespawning = !active;
        if (active) KeepSafe(SafeAfterTrap);
    }

    /// <summary>Who was thrown stands again, and has a moment to see what comes next.</summary>
    internal void LandOnFeet() => KeepSafe(SafeAfterThrow);

    /// <summary>For so many seconds from now, or as long as somebody else has said.</summary>
    void KeepSafe(double seconds) => safeUntil = Math.Max(safeUntil, Clock.Now + seconds);
}
