using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Bosses;
using Game.Fight.Enemies.Moves;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>
/// The bomb king. He throws bombs, runs from hunters who come close, and calls goblin bombers. He explodes when he dies; his
/// death counts when the goblins he called are gone too.
/// </summary>
public sealed class MutantBomber : BossEnemy, IBomber
{
    const float DistanceFromWall = 4;   // how far in front of a wall his retreat ends, in units
    const float AssumedWallDistance = 12;   // from him to where a missing wall would be, in units
    const float LongestDeath = 5;   // seconds until his death goes on even without an explosion

    /// <summary>Seconds for which he runs from a hunter who keeps up with him. Then he attacks all the same.</summary>
    const double LongestRetreat = 1.6;

    public GameObject leftHandBombTrans = null!, rightHandBombTrans = null!;

    /// <summary>The goblin bombers he has brought in.</summary>
    public readonly List<Character> listChildren = [];

    GameObject currentBombTrans = null!;   // the hand that throws next
    float leftBoundary, rightBoundary;   // x positions of the walls between which he retreats

    /// <summary>Distance below which he runs from the hunters, in units.</summary>
    float minDistance;
    double retreatsSince = double.NaN;   // game time at which he began to run from the hunters; NaN while he does not
    bool isDeadSuicide;   // he has exploded

    MutantBomberAttackHolder BomberMoves => (MutantBomberAttackHolder)mutantHolder!;

    protected override NormalEnemiesAttackHolder NewMoves() => new MutantBomberAttackHolder();
    protected override bool StaggersFromOwnFire => true;
    protected override bool Walks => false;

    public override void SetUp(BaseStatData statData)
    {
        base.SetUp(statData);
        listChildren.Clear();
        minDistance = BomberMoves.listAttacks.OfType<MutantBomberMotolov>().First().minDistance;
        isDeadSuicide = false;
        retreatsSince = double.NaN;
        currentBombTrans = rightHandBombTrans;
        animControl.GetAnimTrans().Show();
    }

    /// <summary>Lets him call for help again. He has no signature move.</summary>
    protected override void OnSecondAct() => BomberMoves.ResetCallsForHelp();

    // Keeping his distance

    /// <summary>Runs from a hunter who is too close; otherwise attacks, walks or stands as other enemies do.</summary>
    protected override void Decide(float targetX)
    {
        if (CheckDistanceAttack() && GetDistance() < minDistance && KeepsRetreating()) Moving(RetreatFrom(targetX));
        else
        {
            retreatsSince = double.NaN;
            base.Decide(targetX);
        }
    }

    /// <summary>Whether he may go on running from the hunters. The first call of a retreat starts its clock.</summary>
    bool KeepsRetreating()
    {
        if (double.IsNaN(retreatsSince)) retreatsSince = Clock.Now;
        return Clock.Now - retreatsSince < LongestRetreat;
    }

    /// <summary>Also finds the walls between which he retreats.</summary>
    public override void Appear(SpawnerType spawnerType)
    {
        base.Appear(spawnerType);
        leftBoundary = FindWall(-1);
        rightBoundary = FindWall(1);
    }

    /// <summary>The x position of the wall to the left (-1) or right (1) of the hunters.</summary>
    float FindWall(int side)
    {
        var from = PlayerController.Instance?.GetMidPos() ?? GetMidPos();
        var wall = Physics.Ray(from, new Vector2(side, 0), 100, groundLayer);
        return wall.IsHit ? wall.Point.X : Object.Position.X + AssumedWallDistance * side;
    }

    /// <summary>Where he runs to: the wall on his side, or the middle if the hunters stand near that wall.</summary>
    float RetreatFrom(float x)
    {
        var middle = (leftBoundary + rightBoundary) / 2;
        var corner = Object.Position.X > middle ? rightBoundary - DistanceFromWall : leftBoundary + DistanceFromWall;
        return Math.Abs(x - corner) < minDistance ? middle : corner;
    }

    // Throwing

    /// <summary>Selects the hand for the next throws.</summary>
    public void SetCurrentBombTrans(bool isLeft) => currentBombTrans = isLeft ? leftHandBombTrans : rightHandBombTrans;

    /// <summary>Throws a bottle whose flames last for some seconds.</summary>
    /// <param name="bombAngle">In degrees, above the way to the target.</param>
    public void InitMotolov(ComboHit? hit, ComboHit? firePitHit, float bombAngle, float timeAliveFirePit) =>
        PoolingManager.Instance?.GetBomberMolotov().SetUp(this, currentBombTrans, hit, firePitHit, bombAngle, timeAliveFirePit);

    /// <summary>Throws a bomb that scatters smaller ones.</summary>
    /// <param name="bombAngle">In degrees, above the way to the target.</param>
    public void InitBigBomb(ComboHit? hit, ComboHit? smallHit, float bombAngle) =>
        PoolingManager.Instance?.GetBomberBigBomb().SetUp(this, currentBombTrans, hit, smallHit, bombAngle);

    /// <summary>Throws a bomb with a goblin bomber inside. The bomb does no damage.</summary>
    /// <param name="hit">Gives only the speed of the throw.</param>
    /// <param name="bombAngle">Angle of the throw above the horizontal, in degrees.</param>
    public void InitSummoningBomb(ComboHit? hit, float bombAngle) =>
        PoolingManager.Instance?.GetBomberSummoningBomb().SetUp(this, currentBombTrans, hit, bombAngle);

    // Dying

    /// <summary>Lets him explode. His death is reported once the goblins he has called are gone.</summary>
    public override void Dead()
    {
        if (isDead) return;
        if (isGiant)
        {
            base.Dead();
            return;
        }
        getDmgBox.IsOn = false;
        StopCDGetHit();
        StopImediatelyWithOutAnim(0);
        CancelAttack();
        if (this.GetEffectHandler() is { isKnockback: true } handler) handler.CancelKnockback();
        mutantHolder!.StopBurning();
        isDead = true;
        CallLater(OnDead, LongestDeath);
        BomberMoves.Suicide(this);
    }

    /// <summary>Hides him after his explosion, and ends his death when his goblins are gone. Later calls do nothing.</summary>
    public void OnDead()
    {
        if (isDeadSuicide) return;
        isDeadSuicide = true;
        CancelCall(OnDead);
        ShowFinalHit();
        animControl.GetAnimTrans().Hide();
        this.GetEffectHandler().ReleaseEffects();
        StartRoutine(DieAfterChildren());
    }

    /// <summary>Reports his death once all goblins he has called are gone.</summary>
    IEnumerator<Wait> DieAfterChildren()
    {
        while (true)
        {
            listChildren.RemoveAll(static child => !child.Object.Shown);
            if (listChildren.Count == 0) break;
            yield return Wait.Frame;
        }
        RaiseDie(lastDmgSource, lastDmgSkillSource);
        Hide();
    }
}
