using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Core.Data.Hunters;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Flow;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Fighters;

/// <summary>
/// A fighter: both hunters together, or an enemy. It holds health, poise, state and stats, and the parts that do the
/// work: animation, moves and status effects. Movement, damage and death are in the files beside this one.
/// </summary>
public abstract partial class Character : Component, ISpawnable
{
    // Events

    /// <summary>Called before damage takes health. May change the damage.</summary>
    public delegate void DamageTaken(Character character, ref int damage);

    /// <summary>Raised when a hunter kills an enemy: killer, victim.</summary>
    public static event Action<Character, Character>? onPlayerKill;

    /// <summary>
    /// Raised once per death: victim, last attacker (null if there was none), and the skill of its hit, from 1 to 3, or 0 for an
    /// attack. If a trap has killed the victim, that hit was earlier.
    /// </summary>
    public static event Action<Character, Character?, int>? onDie;

    /// <summary>Raised whenever a fighter is shown. This includes hunters who are revived.</summary>
    public static event Action<Character>? onSpawn;

    /// <summary>
    /// Raised for each hit that is not avoided, and each tick of a burn, but not for traps: victim, attacker, and whether it is
    /// the first hit of its attack.
    /// </summary>
    public static event Action<Character, Character?, bool>? onHit;

    /// <summary>Raised when a fighter that was thrown up lands.</summary>
    public static event Action<Character>? onLanded;

    /// <summary>Raised when a trap hits a fighter.</summary>
    public static event Action<Character>? onTrapped;

    /// <summary>Raised before a melee hit or burn takes health. Listeners may change the damage.</summary>
    public event DamageTaken? onTakingDamage;

    /// <summary>Raised when health or poise changes: health, its maximum, poise, its maximum.</summary>
    public event Action<int, int, int, int>? onHurt;

    /// <summary>Tells the health bar to show or hide: visible, at once.</summary>
    public event Action<bool, bool>? onVisible;

    /// <summary>Raised when a hunter begins to cast a skill: its index, 0 to 2.</summary>
    public event Action<int>? onSkill;

    /// <summary>Raised when a skill hits, which it may do several times: its index, 0 to 2.</summary>
    public event Action<int>? onSkillFinished;

    /// <summary>Raised by the hunters once a second.</summary>
    public event Action<Character>? onUpdateState;

    /// <summary>True for the hunters, false for enemies.</summary>
    public virtual bool IsHunter => false;

    // Set by the template

    public Body rb = null!;
    public bool isGiant;
    public bool isBoss;

    /// <summary>How strongly enemies push each other aside. Also sets the volume of the fighter's voice: weight / 11.</summary>
    public float weight = 1;
    public float height = 1;   // factor on the height of the health bar above the feet
    public float radBlood;   // distance from the middle at which scraps of paper fly off, in units
    public GameObject? middlePointTrans;   // the middle of the body; without it, the feet count

    /// <summary>Where a mage gathers its fire.</summary>
    public GameObject? attackPoint;
    public GameObject? weaponTrans;   // the weapon: its hits land here, and thrown ones start here

    /// <summary>Points at the feet from which rays look for ground.</summary>
    public List<GameObject> listCheckBellowTrans = [];
    public Collider hitBox = null!;   // the area that melee attacks hit
    public Collider getDmgBox = null!;   // the area in which the fighter can be hit
    public LayerMask hitLayer;   // what the fighter's attacks can hit
    public LayerMask groundLayer;
    public float minDistanceCheckGround = 0.5f;   // length of the rays that look for ground below the feet, in units
    public bool isFight;   // stands in a fight pose
    public bool canNotGetCC;   // immune to staggers and throws

    /// <summary>Heavy fighters stagger too, but then refill their poise at once, so that hits in a row cannot hold them down.</summary>
    public virtual bool IsHeavy => isBoss || isGiant;
    public bool isRanger;   // attacks from a distance

    /// <summary>The fighter's name in the sound catalogue.</summary>
    [NamesSound] public string sounds = "";
    CharacterSoundDataSO? voice;   // the value of soundData once it is known
    public SoundHandler? soundHandler;
    public Effecter? reduceImpactEffecter;   // shown when a hit from the front is weakened

    /// <summary>The fighter's voice and other sounds.</summary>
    public CharacterSoundDataSO soundData
    {
        get => voice ??= CharacterSoundDataSO.Of(sounds);
        protected set => voice = value;
    }

    // State of the current life

    public BaseInfo cInfo { get; protected set; } = new();   // the fighter's stats, without bonuses
    public AnimControl animControl { get; protected set; } = null!;
    public AttackHolderScriptableObject? attackHolder { get; protected set; }   // the fighter's moves
    public readonly StatBonusHandler statBonusHandler = new();
    public int level { get; protected set; } = 1;
    [NotAuthored] public int currentHp = 1;

    /// <summary>The poise that is left.</summary>
    public int currentKnockBackHp { get; protected set; }
    public bool isDead { get; protected set; }

    /// <summary>The fighter does not act: an enemy that is still appearing, or hunters before a fight.</summary>
    public bool isFreezeUpdate { get; private set; }
    [NotAuthored] public bool isHealing;
    [NotAuthored] public bool isAdditionalMonster;   // called by a boss, and not counted among the enemies of the fight
    [NotAuthored] public bool isRunning, isAirborne;
    [NotAuthored] public bool isCC;   // cannot act, mostly since it is staggered or thrown
    [NotAuthored] public bool isVulnerable = true;   // one of several conditions: see CanBeHurt

    /// <summary>Whether poise protects the fighter from staggers. False from a stagger until the poise is full again.</summary>
    protected bool canResistanceHit;

    /// <summary>Direction of the movement: -1, 0 or 1. Unlike the facing, it may be 0 while the fighter stands.</summary>
    public int direction { get; protected set; }

    /// <summary>Prefix of all animation names: "katana/", "bow/" or nothing.</summary>
    public string currentWeapName { get; protected set; } = "";
    protected Character? lastDmgSource;   // the last attacker
    protected float preGravity = 1;   // the fighter's normal gravity scale

    protected int lastDmgSkillSource;   // skill of the last hit: 1 to 3, or 0 for an attack
    protected double lastHurtTime = double.MinValue;   // when the last cry of pain was played
    int currentFlip;   // side to which the fighter last turned: 1 or -1
    int deadDir;   // side to which death pushes the body: 1, -1 or 0

    // Spawning

    /// <summary>Prepares the fighter for a new life, with the stats of its table.</summary>
    public virtual void SetUp(BaseStatData statData)
    {
        isHealing = isAdditionalMonster = false;
        Init();
        CancelAllCalls();
        StopAllRoutines();

        cInfo.hp = statData.hp;
        cInfo.attack = statData.atk;
        cInfo.critDmg = (int)statData.critDamage;
        cInfo.critRate = (int)statData.critRate;
        cInfo.def = statData.def;
        cInfo.knockBackHp = statData.knockBackHp;
        cInfo.movementSpeed = statData.moveSpeed;
        cInfo.increaseDmgBehind = statData.increaseDmgBehind;
        cInfo.reduceDmgFront = statData.reduceDmg;
        currentHp = cInfo.hp;
        currentKnockBackHp = cInfo.knockBackHp;

        isCC = isAirborne = isDead = isRunning = false;
        staggerImmunity = default;
        canResistanceHit = true;
        direction = 0;
        lastDmgSource = null;
        this.GetEffectHandler().Clear();
        rb.Velocity = Vector2.Zero;
        getDmgBox.IsOn = true;

        animControl = Get<AnimControl>()!;
        animControl.SetUp(0);
        animControl.Clear();
        animControl.AddEvent(AnimationState_Event);
        statBonusHandler.Clear();
    }

    /// <summary>Called before each life; prepares the object once.</summary>
    public virtual void Init() { }

    public virtual void SetPosition(Vector2 worldPosition, int facing)
    {
        Object.LocalPosition = worldPosition;
        Flip(facing);
    }

    /// <summary>Shows or hides the fighter. Showing it raises <see cref="onSpawn"/>.</summary>
    public virtual void SetActive(bool active)
    {
        if (active) onSpawn?.Invoke(this);
        Object.Shown = active;
    }

    /// <summary>Takes the fighter off the stage, back to its pool.</summary>
    public virtual void Clear()
    {
        healing.Stop();
        SetActive(false);
    }

    /// <summary>Ends what was started while the fighter was hidden, except for a regeneration, which begins now.</summary>
    protected override void OnEnabled()
    {
        CancelAllCalls();
        StopAllRoutines();
        healing.Resume();
    }

    protected override void OnDisabled()
    {
        healing.Stop();
        CancelAllCalls();
        StopAllRoutines();
    }

    /// <summary>Stops the fighter from acting, or lets it act again. Its animation goes on.</summary>
    public void SetFreeze(bool isFr) => isFreezeUpdate = isFr;

    // Values

    /// <summary>Maximum health with all bonuses.</summary>
    public int GetMaxHealth() => (int)(cInfo.hp + (long)cInfo.hp * statBonusHandler.bonusMaxHealth / 100);

    /// <summary>Maximum health of the waiting hunter; 0 for enemies.</summary>
    public virtual int GetOtherMaxHealth() => 0;

    /// <summary>The middle of the body.</summary>
    public Vector2 GetMidPos() => (middlePointTrans ?? Object).Position;

    /// <summary>Distance to the target that the enemies chase; very far if there is none.</summary>
    public float GetDistance() =>
        Controller.Target is { } target ? Vector2.Distance(Object.Position, target.GetTransfrom().Position) : 10000;

    /// <summary>Whether the target is within reach of the fighter's longest move.</summary>
    public virtual bool CheckDistanceAttack() => attackHolder != null && GetDistance() < attackHolder.maxRangeAttack;

    // Lets the fighter's parts raise its events

    internal void RaiseLanded() => onLanded?.Invoke(this);
    internal void RaiseSkill(int skill) => onSkill?.Invoke(skill);   // a skill begins
    internal void RaiseSkillFinished(int skill) => onSkillFinished?.Invoke(skill);   // a skill has hit
    protected void RaiseUpdateState() => onUpdateState?.Invoke(this);
    protected void RaiseVisible(bool isVisible, bool isQuick) => onVisible?.Invoke(isVisible, isQuick);   // of the health bar

    /// <summary>Reports the death, and also the kill if the last attacker was a hunter.</summary>
    protected void RaiseDie(Character? attacker, int skillSource)
    {
        onDie?.Invoke(this, attacker, skillSource);
        if (attacker is { IsHunter: true } && attacker != this) onPlayerKill?.Invoke(attacker, this);
    }
}
