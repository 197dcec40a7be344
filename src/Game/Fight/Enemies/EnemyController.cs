using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;
using Game.Shell;
using Game.Shell.Sound;

namespace Game.Fight.Enemies;

/// <summary>
/// An enemy. Several times a second it decides whether to attack, walk or stand; it moves in every physics step. The files beside
/// this one have its entrances, its way to the target, and how assassins hide.
/// </summary>
public abstract partial class EnemyController : Character, IBatchUpdate, IFixedStep
{
    // Set by the template

    /// <summary>The enemy's number in tables. Ids run from 1 without gaps.</summary>
    public int id;

    /// <summary>The kinds under which tasks count this enemy.</summary>
    public EnemyKind[] kinds = [];

    /// <summary>Names of its moves, shortest reach first. The enemy makes the first one that reaches its target.</summary>
    [NamesMove] public string[] moves = [];

    /// <summary>Names of its moves that have a trigger of their own instead of a distance, such as a cooldown or a hit.</summary>
    [NamesMove] public string[] triggeredMoves = [];

    /// <summary>The enemy walks toward its target while it is at least this far to the left or right, in units.</summary>
    public float moveRange = 1;

    /// <summary>Key of the text with its name on the boss health bar. If empty, the bar shows the template's name.</summary>
    [NamesText] public string title = "";

    /// <summary>The level of its health, attack and defence. Players may see another one: Character.level.</summary>
    public int enemyLevel { get; private set; }

    public bool isMoving { get; protected set; }   // walks or runs, but not as part of an attack

    /// <summary>Game time until which the enemy rests after a move.</summary>
    protected double restTimer;

    double nextGrowl;   // game time
    bool isClosingUp;   // returns to the others after a small push: see Moving
    Collider solidBody = null!;   // the part of the body that cannot pass through ground

    const float HeavyWeight = 8;   // weight from which an enemy counts as heavy
    const float SmallPush = 1;   // most units by which others push a waiting enemy out of reach
    const double SecondsToCloseUp = 0.5;   // from its last request for a turn until it must be back

    /// <summary>Whether the enemy refills its poise after a stagger: bosses, giants, and others of great weight.</summary>
    public override bool IsHeavy => base.IsHeavy || weight >= HeavyWeight;

    public AnimControlEnemy Figure => (AnimControlEnemy)animControl;
    public NormalEnemiesAttackHolder? Moves => (NormalEnemiesAttackHolder?)attackHolder;

    // Taking turns with other enemies, see Crowd

    /// <summary>Game time at which its last attack began.</summary>
    public double lastAttackTime { get; private set; }

    /// <summary>Game time of its last request to attack.</summary>
    public double lastRequestTime { get; private set; }

    /// <summary>Game time since which it has been waiting for its turn to attack; 0 if it is not waiting.</summary>
    public double waitingSince { get; private set; }

    /// <summary>Records a request to attack. The first one starts the waiting time.</summary>
    public void AskForTurn() => (lastRequestTime, waitingSince) = (Clock.Now, waitingSince == 0 ? Clock.Now : waitingSince);

    /// <summary>Whether an attack is in progress. The rest after an attack does not count.</summary>
    public bool IsMidAttack => attackHolder is { isAttacking: true } && Moves is { IsResting: false };

    /// <summary>Width of the area in which the enemy can be hit, in units.</summary>
    public float Width { get; private set; } = 1;

    // Spawning

    /// <summary>Resets a new or pooled enemy, with the stats of a level.</summary>
    public void SetUp(int enemyLevel)
    {
        this.enemyLevel = enemyLevel;
        level = GameController.Current is { shownLevel: > 0 } place ? place.shownLevel : enemyLevel;
        SetUp(SheetDataManager.Instance.dataStat.Get(id, enemyLevel));
    }

    /// <summary>Resets the enemy and spawns it on the stage.</summary>
    public void Enter(Vector2 at, int facing, int enemyLevel, SpawnerType entrance)
    {
        SetUp(enemyLevel);
        SetPosition(at, facing);
        SetActive(true);
        Appear(entrance);
    }

    /// <summary>Resets the enemy's own state. The first call also creates its moves.</summary>
    public override void Init()
    {
        if (attackHolder == null)
        {
            var moves = NewMoves();
            moves.Fill(this, SheetDataManager.Instance.enemyAttackHolder.Of(id));
            attackHolder = moves;
            preGravity = rb.GravityScale;
            solidBody = Object.Find("Feet")!.Get<Collider>()!;
            PlaceSoles();
            this.GetAttackHandler().onAttack += attacksInVain.Clear;
        }
        attackHolder.SetUp();
        if (soundData.growlSFXs.Length == 0) soundData = CharacterSoundDataSO.Of(sounds);
        isMoving = false;
        restTimer = lastAttackTime = lastRequestTime = waitingSince = 0;
        Width = getDmgBox.Bounds.Size.X;
        ClearPathfinding();
    }

    /// <summary>
    /// Places the points that look for ground as far apart as the feet can rest on an edge. Closer together, a wide enemy would
    /// not notice its landing there; farther apart, they would find "ground" in a wall that the enemy is thrown against.
    /// </summary>
    void PlaceSoles()
    {
        const float RestingShare = 0.8f;   // of half the feet's width
        var distance = solidBody.Bounds.Size.X / 2 * RestingShare;
        foreach (var sole in listCheckBellowTrans) sole.LocalPosition = new Vector2(distance * Math.Sign(sole.LocalPosition.X), sole.LocalPosition.Y);
    }

    /// <summary>Creates the move set, which chooses among this enemy's moves.</summary>
    protected virtual NormalEnemiesAttackHolder NewMoves() => new();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Crowd.Add(this);
        UpdateSlicer.Instance?.RegisterSlicedUpdate(this);
        nextGrowl = Clock.SceneSeconds + Engine.Dice.Range(1f, 6f);
    }

    /// <summary>Also cancels the running move, with its marks and flames.</summary>
    protected override void OnDisabled()
    {
        CancelAttack();
        Crowd.Remove(this);
        base.OnDisabled();
        animControl?.RemoveEvent(AnimationState_Event);
        UpdateSlicer.Instance?.DeregisterSlicedUpdate(this);
    }

    protected override void OnDestroyed() => attackHolder?.Destroy();

    // Deciding

    /// <summary>Whether the enemy can act: it has appeared, and is neither staggered, thrown nor dead.</summary>
    protected bool CanAct => !isFreezeUpdate && !isCC && !isDead;

    /// <summary>Whether the enemy growls every 8 to 14 s.</summary>
    protected virtual bool Growls => true;

    /// <summary>
    /// Called several times a second: decides what to do next, which is to rest, find a way to the target, or attack it.
    /// </summary>
    public virtual void BatchUpdate()
    {
        if (!CanAct || Controller.Target is not { } target) return;
        if (Growls && Clock.SceneSeconds > nextGrowl) Growl();
        if (attackHolder is not { isActivating: false }) return;
        if (restTimer > Clock.Now)
        {
            if (!animControl.IsRest("")) animControl.Rest("");
            return;
        }

        if (IsLeaping) return;
        var feet = target.GetTransfrom().Position;
        if (target.IsDead() || target is Character { isCC: true })   // a hunter who was knocked down may get up first
        {
            CancelMoving();
            FaceCheck(feet.X);
        }
        else if (CanReach(feet) || !FollowPath()) Decide(feet.X);
    }

    /// <summary>Attacks the target if a move reaches it, else walks toward it or stands.</summary>
    protected virtual void Decide(float targetX)
    {
        if (CheckDistanceAttack())
        {
            FaceCheck(targetX);
            CancelMoving();
            StopImediatelyWithOutAnim(0);
            if (!Crowd.RequestTurn(this) || !attackHolder!.AttackWithRange(this, GetDistance())) return;
            (lastAttackTime, waitingSince) = (Clock.Now, 0);
            if (Controller.Target is Character hunter) attacksInVain.Add(hunter.Position);
        }
        else if (Math.Abs(targetX - Object.Position.X) >= moveRange) Moving(targetX);
        else CancelMoving();
    }

    /// <summary>Growls and stirs up dust, to show that the enemy cannot be staggered or thrown for some seconds.</summary>
    void ShowStaggerImmunity()
    {
        soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.growlSFXs), 0.8f);
        EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
    }

    /// <summary>Growls, and chooses the time of the next growl.</summary>
    void Growl()
    {
        soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.growlSFXs), 0.65f);
        nextGrowl = Clock.SceneSeconds + Engine.Dice.Range(8f, 14f);
    }

    /// <summary>
    /// Starts to run or walk toward a position. While the enemy only closes up, it still seems to stand: otherwise enemies in a crowd
    /// would twitch between standing and running.
    /// </summary>
    protected virtual void Moving(float toX)
    {
        FaceCheck(toX);
        if (isMoving && !isClosingUp) return;
        isMoving = true;
        isClosingUp = IsPushedAside;
        if (!isClosingUp) Run();
    }

    /// <summary>Whether others have just pushed the enemy a little away from where it waited for its turn to attack.</summary>
    bool IsPushedAside =>
        Clock.Now < lastRequestTime + SecondsToCloseUp && !CheckDistanceAttack() && GetDistance() < attackHolder!.maxRangeAttack + SmallPush;

    /// <summary>Also forgets attacks in vain: this one might have hit.</summary>
    public override void CancelAttack()
    {
        base.CancelAttack();
        attacksInVain.Clear();
    }

    /// <summary>Whether the enemy walks toward its target and runs only during attacks. Others always run.</summary>
    protected virtual bool Walks => false;

    /// <summary>Plays the animation of running, or of walking for enemies that walk. Does not move the enemy.</summary>
    public override void Run()
    {
        if (!Walks) base.Run();
        else if (!isDead && isRunning) animControl.RunFight("");
        else if (!isDead) animControl.Walk("");
    }

    /// <summary>Stops an enemy that walks or runs to its target. Does nothing if it stands or attacks.</summary>
    protected void CancelMoving()
    {
        if (!isMoving) return;
        if (isClosingUp) isMoving = false;   // it has seemed to stand all the time
        else Idle();
        rb.Velocity = rb.Velocity with { X = 0 };
    }

    /// <summary>Multiplies the rest after a move: below 1 the enemy attacks again sooner.</summary>
    public virtual float RestFactor => 1;

    /// <summary>Lets the enemy rest for some seconds after a move; 0 does nothing.</summary>
    public void OnRest(float seconds)
    {
        if (seconds == 0) return;
        restTimer = Clock.Now + seconds;
        animControl.Rest("");
    }

    /// <summary>Also ends the walk to the target. The enemy keeps its speed.</summary>
    public override void Idle()
    {
        base.Idle();
        isMoving = false;
    }

    public override void Dead()
    {
        base.Dead();
        isMoving = false;
    }

    /// <summary>The death of a mage on a turtle: the turtle lies down, its rider tumbles off, and both dissolve.</summary>
    protected IEnumerator<Wait> DieWithRider(TurtleRider rider)
    {
        Predead();
        if (lastDmgSource != null) FaceCheck(lastDmgSource.Object.Position.X);
        animControl.SetAnim("die/turtle_start");
        var fall = rider.Tumble();
        while (fall.MoveNext()) yield return fall.Current;
        RaiseDie(lastDmgSource, lastDmgSkillSource);
        Dissolve();
    }

    /// <summary>Also ends walking and running, and always resets <see cref="Character.direction"/>.</summary>
    public override void StopImediatelyWithOutAnim(int dir)
    {
        isMoving = isRunning = false;
        direction = 0;
        base.StopImediatelyWithOutAnim(dir);
    }
}
