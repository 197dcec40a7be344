using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies;

namespace Game.Fight.Hunters.Moves;

/// <summary>
/// The thrown katana. It spins forward and hits everything it touches, repeatedly if the target stays in reach. At a wall
/// it keeps spinning for a moment. The hunter has only one.
/// </summary>
public sealed class RotatingSword : Component, IFrame
{
    const float FlightFramesPerSecond = 60;   // the frame rate to which the speed refers

    public float radius = 1.4f;   // how far from its middle the sword hits, in units
    public float degreesPerSecond = 1900;
    public GameObject spin = null!;   // the part that spins
    public SpriteRenderer blade = null!;
    public ParticleEffect whirl = null!;   // drawn around the spinning blade

    /// <summary>Game time from which a target can be hit again.</summary>
    readonly Dictionary<Component, double> nextHitAt = [];

    Character source = null!;   // the hunter
    ComboHit? hit;
    float timeAliveStop;   // seconds for which the sword spins at a wall
    float timeTakeDmg;   // seconds between two hits on the same target
    float speed;   // units per frame
    float maxDistance;   // units after which the sword disappears
    float moveDistance;   // units flown
    float timer;   // seconds left at a wall
    int bonusOnAttackers;   // how much more damage attacking enemies take, in percent
    bool isMoving;   // false at a wall
    int dir;   // of the flight: 1 to the right, -1 to the left

    /// <summary>Throws the sword from the hunter's hand, also if it is still flying.</summary>
    /// <param name="timeAliveStop">Seconds for which the sword goes on hitting at a wall.</param>
    /// <param name="timeDelayTakeDmg">Seconds between two hits on the same target.</param>
    /// <param name="speed">Units per frame, at 60 frames per second.</param>
    /// <param name="maxDistance">Units after which the sword disappears.</param>
    /// <param name="bonusOnAttackers">How much more damage attacking enemies take, in percent.</param>
    public void SetUp(Character source, ComboHit? hit, float timeAliveStop, float timeDelayTakeDmg, float speed, float maxDistance, int bonusOnAttackers)
    {
        (this.source, this.hit, this.bonusOnAttackers) = (source, hit, bonusOnAttackers);
        (this.timeAliveStop, timeTakeDmg, this.speed, this.maxDistance) = (timeAliveStop, timeDelayTakeDmg, speed, maxDistance);
        (dir, moveDistance, isMoving) = (source.GetFacing(), 0, true);
        nextHitAt.Clear();
        Object.Position = new Vector2(source.Position.X + dir, source.GetMidPos().Y);
        Object.Facing = dir;
        Object.Show();
        source.soundHandler?.Play("RotatingSword.airSlashSFX");
    }

    public void Deactive() => Object.Hide();

    /// <summary>One frame: spins, hits and flies, or waits at a wall for its end.</summary>
    public void Frame()
    {
        spin.Rotation -= degreesPerSecond * Clock.FrameSeconds;
        TakeDmg();
        if (isMoving) Fly(speed * FlightFramesPerSecond * Clock.FrameSeconds);
        else if ((timer -= Clock.FrameSeconds) < 0) Deactive();
    }

    /// <summary>Moves the sword by that many units. It disappears at the end of its range, and stops at a wall.</summary>
    void Fly(float distance)
    {
        Object.Position += new Vector2(distance * dir, 0);
        moveDistance += distance;
        if (moveDistance > maxDistance)
        {
            EffectManager.Instance?.PlayeMeleeImpact(Object.Position);   // it disappears in a spark
            Deactive();
        }
        else if (IsAtWall()) (isMoving, timer) = (false, timeAliveStop);
    }

    bool IsAtWall()
    {
        foreach (var collider in Physics.OverlapCircle(Object.Position, radius / 2, LayerMask.Of(Layers.Platform, Layers.Wall)))
            if (collider.Tag == BattleGameUtility.WALL_TAG) return true;
        return false;
    }

    /// <summary>Hits everything in reach that the sword has not hit a moment ago.</summary>
    void TakeDmg()
    {
        var hasCut = false;
        foreach (var collider in Physics.OverlapCircle(Object.Position, radius, source.hitLayer))
        {
            if (FindTarget(collider) is not { } victim || nextHitAt.GetValueOrDefault(victim) > Clock.Now) continue;
            nextHitAt[victim] = Clock.Now + timeTakeDmg;
            hasCut = true;
            if (victim is Character target) source.GetAttackHandler().Attack(target, isFinalAttack: false, isUpdate: false, hit, Bonus(target), skillType: 1);
            else ((DestroyableObject)victim).OnHit();
            EffectManager.Instance?.PlayeMeleeImpact(collider.Bounds.Nearest(Object.Position));
        }
        if (hasCut) source.soundHandler?.Play("RotatingSword.slashSFXs");
    }

    /// <summary>Additional damage to attacking enemies, in percent of the hunter's attack.</summary>
    int Bonus(Character target) => target is EnemyController { IsMidAttack: true } ? (hit?.damage ?? 100) * bonusOnAttackers / 100 : 0;

    /// <summary>The fighter or object to which a collider belongs, or null.</summary>
    static Component? FindTarget(Collider collider) => HitBox.FighterOf(collider) ?? (Component?)collider.Get<DestroyableObject>();
}
