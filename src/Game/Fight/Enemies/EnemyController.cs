using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Mutants;
using Game.Fight.EnemyMoves.Goblins;
using Game.Fight.EnemyMoves.Shared;
using Game.Shell;
using Game.Shell.Sound;

namespace Game.Fight.Enemies;

/// <summary>
/// An enemy: it decides a few times a second whether to strike, to walk or to stand, and walks with every step.
/// How it enters the stage lies in EnemyController.Appear.cs, how it finds its way in EnemyController.Way.cs.
/// </summary>
public abstract partial class EnemyController : Character, IBatchUpdate, IFixedStep
{
    // Who it is: all that the game knows about an enemy stands in its template

    /// <summary>Its number in tables. Ids run from 1 without gaps.</summary>
    public int id;

    /// <summary>What tasks count it as.</summary>
    public EnemyKind[] kinds = [];

    /// <summary>Its moves by name, in order of growing reach: the first that reaches the target is made.</summary>
    [NamesMove] public string[] moves = [];

    /// <summary>Moves that it makes on an occasion of its own, never by distance.</summary>
    [NamesMove] public string[] occasions = [];

    /// <summary>It walks while its target is at least this far, left or right.</summary>
    public float moveRange = 1;

    /// <summary>The text with its name as a boss; empty for its template's name.</summary>
    [NamesText] public string title = "";

    /// <summary>It has the health, attack and defence of this level.</summary>
    public int enemyLevel { get; private set; }

    public bool isMoving { get; protected set; }

    /// <summary>Game time until which it catches its breath.</summary>
    protected double restTimer;

    double nextGrowl;

    const float HeavyWeight = 8;

    public override bool IsHeavy => base.IsHeavy || weight >= HeavyWeight;

    public AnimControlEnemy Figure => (AnimControlEnemy)animControl;
    protected NormalEnemiesAttackHolder? Moves => (NormalEnemiesAttackHolder?)attackHolder;

    // Among the others

    /// <summary>Game time of its last blow.</summary>
    public double lastTurn { get; private set; }

    /// <summary>Game time at which it last wanted to strike, and since when it has wanted to; 0 if it has not.</summary>
    public double askedForTurn { get; private set; }
    public double waitsSince { get; private set; }

    public void AskForTurn() => (askedForTurn, waitsSince) = (Clock.Now, waitsSince == 0 ? Clock.Now : waitsSince);

    /// <summary>Between the first sign of a blow and its end; who catches its breath is no danger.</summary>
    public bool IsStriking => attackHolder is { isAttacking: true } && Moves is { IsResting: false };

    /// <summary>Of its body, as blows meet it.</summary>
    public float Width { get; private set; } = 1;

    // Life in the pool

    /// <summary>Prepares it for a new life.</summary>
    public void SetUp(int enemyLevel)
    {
        this.enemyLevel = enemyLevel;
        level = GameController.Current is { shownLevel: > 0 } place ? place.shownLevel : enemyLevel;
        SetUp(SheetDataManager.Instance.dataStat.Get(id, enemyLevel));
    }

    /// <summary>Begins a new life on the stage.</summary>
    public void Enter(Vector2 at, int facing, int enemyLevel, SpawnerType way)
    {
        SetUp(enemyLevel);
        SetPosition(at, facing);
        SetActive(true);
        Appear(way);
    }

    public override void Init()
    {
        if (attackHolder == null)
        {
            var moves = NewMoves();
            moves.Fill(this, SheetDataManager.Instance.enemyAttackHolder.Of(id));
            attackHolder = moves;
            preGravity = rb.GravityScale;
        }
        attackHolder.SetUp();
        if (soundData.growlSFXs.Length == 0) soundData = CharacterSoundDataSO.Of(sounds);
        isMoving = false;
        restTimer = lastTurn = askedForTurn = waitsSince = 0;
        Width = getDmgBox.Bounds.Size.X;
        ForgetWay();
    }

    /// <summary>Who chooses among this enemy's moves.</summary>
    protected virtual NormalEnemiesAttackHolder NewMoves() => new();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Crowd.Add(this);
        UpdateSlicer.Instance?.RegisterSlicedUpdate(this);
        nextGrowl = Clock.SceneSeconds + Engine.Dice.Range(1f, 6f);
    }

    protected override void OnDisabled()
    {
        CancelAttack();   // a move that is broken off takes its marks and flames with it
        Crowd.Remove(this);
        base.OnDisabled();
        animControl?.RemoveEvent(AnimationState_Event);
        UpdateSlicer.Instance?.DeregisterSlicedUpdate(this);
    }

    protected override void OnDestroyed() => attackHolder?.Destroy();

    // Deciding

    /// <summary>Growls while nothing else happens. Soldiers keep quiet.</summary>
    protected virtual bool Growls => true;

    public virtual void BatchUpdate()
    {
        if (isFreezeUpdate || isDead || isCC || Controller.Target is not { } target || target.IsDead()) return;
        if (Growls && Clock.SceneSeconds > nextGrowl) Growl();
        if (attackHolder is not { isActivating: false }) return;
        if (restTimer > Clock.Now)
        {
            if (!animControl.IsRest("")) animControl.Rest("");
            return;
        }

        if (IsLeaping) return;
        var feet = target.GetTransfrom().Position;
        if (target is Character { isCC: true }) CancelMoving();   // who lies on the ground may get up first
        else if (CanGetAt(feet) || !FollowWay() && !LeavePit(target)) Decide(feet.X);
    }

    /// <summary>Strikes, walks or stands; x is where the target is.</summary>
    protected virtual void Decide(float x)
    {
        if (CheckDistanceAttack())
        {
            FaceCheck(x);
            CancelMoving();
            StopImediatelyWithOutAnim(0);
            if (Crowd.RequestTurn(this) && attackHolder!.AttackWithRange(this, GetDistance())) (lastTurn, waitsSince) = (Clock.Now, 0);
        }
        else if (Math.Abs(x - Object.Position.X) >= moveRange) Moving(x);
        else CancelMoving();
    }

    /// <summary>For some seconds nothing throws it: everybody shall hear and see that.</summary>
    void ShowFirmness()
    {
        soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.growlSFXs), 0.8f);
        EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
    }

    void Growl()
    {
        soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.growlSFXs), 0.65f);
        nextGrowl = Clock.SceneSeconds + Engine.Dice.Range(8f, 14f);
    }

    protected virtual void Moving(float toX)
    {
        FaceCheck(toX);
        if (isMoving) return;
        isMoving = true;
        Run();
    }

    /// <summary>Great ones take their time to come near, and run only to strike.</summary>
    protected virtual bool Walks => false;

    public override void Run()
    {
        if (!Walks) base.Run();
        else if (!isDead && isRunning) animControl.RunFight("");
        else if (!isDead) animControl.Walk("");
    }

    protected void CancelMoving()
    {
        if (!isMoving) return;
        Idle();
        rb.Velocity = rb.Velocity with { X = 0 };
    }

    /// <summary>Share of a move's rest that it takes.</summary>
    public virtual float Breath => 1;

    /// <summary>Some moves cost breath: the enemy stands there and pays.</summary>
    public void OnRest(float seconds)
    {
        if (seconds == 0) return;
        restTimer = Clock.Now + seconds;
        animControl.Rest("");
    }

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

    /// <summary>The death of who rides a turtle: it lies down, its rider tumbles off.</summary>
    protected IEnumerator<Wait> FallApart(TurtleRider rider)
    {
        Predead();
        if (lastDmgSource != null) FaceCheck(lastDmgSource!.Object.Position.X);
        animControl.SetAnim("die/turtle_start");
        var fall = rider.Tumble();
        while (fall.MoveNext()) yield return fall.Current;
        RaiseDie(lastDmgSource, lastDmgSkillSource);
        Dissolve();
    }

    public override void StopImediatelyWithOutAnim(int dir)
    {
        isMoving = isRunning = false;
        direction = 0;
        base.StopImediatelyWithOutAnim(dir);
    }
}
