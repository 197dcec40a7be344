using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core.Data.Hunters;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters.Moves;
using Game.Shell.Sound;

namespace Game.Fight.Hunters;

/// <summary>
/// The player's fighter: both hunters in one object. The active one fights; of the other only health, poise and a hidden
/// figure are kept. This file holds the state and the search for ground, the files beside it the rest.
/// </summary>
public sealed partial class PlayerController : Character, ITarget, IFrame, IFixedStep
{
    public const int Zeduz = 0, Rovo = 1;

    /// <summary>Upward speed from which a jumping hunter doesn't look for ground, so that it passes through platforms.</summary>
    const float RisingFast = 10;

    const float RayStart = 0.5f;   // how far above the feet rays for the ground start, in units
    const float PitDepth = 3.5f;   // units below the feet from which ground counts as a pit, since no step is as high

    public static PlayerController? Instance { get; private set; }

    /// <summary>Raised after a swap with the active hunter.</summary>
    public static event Action<int>? onSwap;
    public event Action<Character>? onDash;

    // Set by the template

    /// <summary>Child 0 is Zeduz's figure, child 1 Rovo's.</summary>
    public GameObject animPars = null!;
    public GameObject? bowTrans, swordTrans;
    public GameObject? fHandBone;   // the hand in which Rovo gathers fire
    public CapsuleCollider playerCollider = null!;
    public float forceToJump = 30;   // upward speed at the start of a jump, in units per second
    public float dashSpeed = 40;   // units per second
    public float timeDash = 0.25f;   // length of a dash in seconds
    public bool zeduzOnly;   // leaves out Rovo's moves

    /// <summary>The hunters' names in the sound catalogue.</summary>
    [NamesSound] public List<string> soundDatas = ["Zeduz", "Rovo"];
    public ParticleEffect? changePar;   // played at a swap
    public ParticleEffect? jumpElectricPS;   // played at the second jump in the air
    public ParticleEffect? jumpSmokePS;   // played at a jump from the ground
    public ParticleEffect? preDash;   // played when a dash begins
    public ParticleEffect? footStepEffect;
    public ParticleEffect? smokeChangePS;   // played when the hunters appear, disappear or revive
    public GhostEffect? ghostEffecter;

    /// <summary>Where the glow of a weapon is attached, by kind of weapon.</summary>
    public List<GameObject> weapEffectPars = [];

    // State

    public readonly CharacterInfo[] cInfos = new CharacterInfo[2];   // stats, by hunter
    public readonly AttackPlayerScriptable?[] attackHolders = new AttackPlayerScriptable?[2];   // moves, by hunter
    [NotAuthored] public FullSavePackage save = null!;   // whose equipment and skills the hunters have

    /// <summary>Whether the set-up loads the player's save. False for hunters with a save of their own.</summary>
    [NotAuthored] public bool isUser = true;

    /// <summary>A direction is held on the controls.</summary>
    [NotAuthored] public bool isPressing;

    /// <summary>In a fight: the hunters stand and run in fight poses.</summary>
    [NotAuthored] public bool isAction;

    /// <summary>Auto-play controls the hunters.</summary>
    [NotAuthored] public bool isAuto;

    /// <summary>Whether the hunter is being carried back out of a trap.</summary>
    public bool isRespawning { get; private set; }
    public bool isDashing { get; private set; }

    /// <summary>The active hunter: <see cref="Zeduz"/> or <see cref="Rovo"/>.</summary>
    public int currentCharacter { get; private set; }

    /// <summary>Health of the waiting hunter.</summary>
    public int storeCurrentHp { get; private set; }

    /// <summary>Seconds from one dash to the next.</summary>
    [NotAuthored] public float timeColdDownDash = 2;

    int storeCurrentKnback;   // poise of the waiting hunter
    Collider? groundHit;   // the ground that the last ray has hit
    bool isInGround;   // the last ray for the ground began inside it
    Vector2 lastGroundPosition;   // where a hunter who has fallen out of the stage returns
    Body? movingPlatform;   // on which the hunter stands, or from which it has jumped
    bool isInit;   // the last set-up has succeeded
    bool isDoubleJump;   // the hunter has jumped again in the air, and cannot do so until it lands
    int framesToGroundCheck = 3;
    int framesToGlowCheck = 5;   // until the weapon's glow may dim
    float secondsToUpdateState = 1;   // until onUpdateState is raised again

    public AnimControlPlayer Figure => (AnimControlPlayer)animControl;
    public AttackPlayerScriptable? Moves => (AttackPlayerScriptable?)attackHolder;

    /// <summary>Whether the last set-up has succeeded.</summary>
    public bool IsReady => isInit;

    bool IsInComboOrSkill => Moves is { isActivating: true };   // a combo may also be waiting for its next attack

    public override bool IsHunter => true;
    bool ITarget.IsDead() => isDead;
    public GameObject GetTransfrom() => Object;

    // Each frame and step

    /// <summary>
    /// Updates trail and glow in every frame, and looks for ground in every fourth. Raises <see cref="Character.onUpdateState"/>
    /// once a second.
    /// </summary>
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
        if ((secondsToUpdateState -= Clock.FrameSeconds) > 0) return;
        secondsToUpdateState = 1;
        RaiseUpdateState();
    }

    /// <summary>The weapon glows brightly in use and dims some frames later. An empty hand does not glow.</summary>
    void GlowWeapon(AttackPlayerScriptable moves)
    {
        if (!Figure.HoldsWeapon)
        {
            framesToGlowCheck = 0;
            moves.HideGlow();
            return;
        }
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

    /// <summary>
    /// Moves a running hunter, and ends the step of an attack in front of the enemy. Brings the hunter back after a fall out of the stage.
    /// </summary>
    public void Step(float seconds)
    {
        if (CameraController.Instance is { } view && view.IsFarBelow(Object.Position)) ReturnToStage();
        if (isDashing || CurrentActivity == Activity.Helpless) return;
        var isStepping = Moves is { isAttacking: true } && !isAirborne && rb.Velocity.X != 0;
        if (isPressing && !IsInComboOrSkill) Move();
        else if (isStepping && IsAtArmsLength) MoveWhileAttacking(0);
    }

    /// <summary>Puts a hunter who has fallen out of the stage back to where it last stood.</summary>
    void ReturnToStage()
    {
        AttackHolderCheck();
        rb.Velocity = Vector2.Zero;
        Object.Position = lastGroundPosition;
        EffectManager.Instance?.Get(EffectName.Appear).Active(lastGroundPosition);
    }

    /// <summary>Runs in the current direction. A jump from a moving platform begins with the platform's speed.</summary>
    public override void Move()
    {
        var drift = rb.Platform is null && movingPlatform != null ? movingPlatform.Velocity.X : 0;
        rb.Velocity = rb.Velocity with { X = direction * cInfo.movementSpeed + drift };
    }

    // Ground

    /// <summary>Looks for ground below, and reacts when the hunter lands or leaves the ground.</summary>
    void CheckAirborne()
    {
        if (!CanAttack()) return;   // attacks and skills control the height themselves

        if (isDashing || rb.Velocity.Y <= RisingFast)
        {
            (movingPlatform, groundHit) = (null, null);
            if (IsGroundBelow(minDistanceCheckGround) || IsAtRest)
            {
                OnGrounding();
                return;
            }
        }
        if (!isAirborne)
        {
            leftGroundAt = Clock.Now;
            ResetAirCombos();
            if (!isDashing && !isDead && !this.GetEffectHandler().isKnockback) OnAirAnim();
        }
        rb.Material = Material.Slippery;
        isAirborne = true;
    }

    /// <summary>Lets the air combos of both hunters begin anew.</summary>
    void ResetAirCombos()
    {
        foreach (var moves in attackHolders) moves?.SetCanAirAttack();
    }

    /// <summary>The ground at that horizontal distance from the hunter. No hit means a pit.</summary>
    public RayHit GroundAt(float offset) =>
        Physics.Ray(Object.Position + new Vector2(offset, RayStart), -Vector2.UnitY, RayStart + PitDepth, groundLayer);

    /// <summary>
    /// How many units the ground at that horizontal distance lies below the feet: negative if it is higher, and the largest
    /// number for a pit.
    /// </summary>
    float GroundDepth(float offset) => GroundAt(offset) is { IsHit: true } ground ? ground.Distance - RayStart : float.MaxValue;

    /// <summary>Also remembers the ground that was hit, to move along with platforms.</summary>
    public override bool CastRayNear(Vector2 from, Vector2 direction, float distance)
    {
        var hit = Physics.Ray(from, direction, distance, groundLayer);
        if (hit.IsHit) (groundHit, isInGround) = (hit.Collider, hit.Distance == 0);
        return hit.IsHit;
    }

    /// <summary>True in the air. Unlike other fighters, a hunter doesn't store the result in <see cref="Character.isAirborne"/>.</summary>
    public override bool RayAirborne() => !IsGroundBelow(minDistanceCheckGround);

    /// <summary>Called whenever ground is found, not only on landing. Remembers where to return after a fall.</summary>
    public void OnGrounding()
    {
        if (isAirborne)
        {
            if (!IsInComboOrSkill) JumpDownAnim();
            Moves?.SetCanAirAttack();
            rb.Material = null;
            EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
            isAirborne = isDoubleJump = false;
        }
        if (groundHit is { Tag: "MovingPlatform" } platform) movingPlatform = platform.Body;
        else if (!isInGround) lastGroundPosition = Object.Position;
    }

    /// <summary>
    /// Turns the body's collider off while a trap carries the hunter, and back on afterwards. Then the hunter is briefly
    /// invulnerable, so that the player can look for other traps.
    /// </summary>
    public void ActiveCollider(bool active)
    {
        playerCollider.IsOn = active;
        isRespawning = !active;
        if (active) MakeInvulnerable(InvulnerableAfterTrap);
    }
}
