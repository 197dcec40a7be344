using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Fighters;
using Game.Fight.Moves;

namespace Game.Fight.Combat.Hunters;

/// <summary>For whom a blow is meant: the hunter turns and steps to him.</summary>
public sealed partial class PlayerController
{
    // Units from the hunter's middle to an enemy's body
    const float ArmsLength = 1, FarthestStep = 5.5f, SkillsReach = 10, ArrowsFlight = 14;
    internal const float BladesLength = 3;

    const float HighAbove = 6.5f;

    /// <summary>So much faster is the step to an enemy out of reach.</summary>
    const float LongStep = 4;

    /// <summary>From how far away a blow with its step, or an arrow, gets to an enemy.</summary>
    float Reach => isRanger ? ArrowsFlight : FarthestStep;

    /// <summary>Somebody stands right before the hunter.</summary>
    public bool IsAtArmsLength => IsEnemyWithin(ArmsLength);

    /// <summary>
    /// A blow into empty air turns to an enemy behind the hunter's back, also to one a step away, a shot to one far behind. A
    /// direction that is held goes before, if it leads to somebody.
    /// </summary>
    void LookNearEnemy()
    {
        if (IsEnemyWithin(BladesLength)) return;
        if (isPressing && IsEnemyWithin(Reach)) return;
        if (IsEnemyWithin(BladesLength, -1) || !isPressing && (isRanger ? IsBetterShotBehind : IsStepBehind)) Flip(-GetFacing());
    }

    /// <summary>A skill that would meet nothing ahead turns to who stands behind, unless a direction is held.</summary>
    void LookForVictims()
    {
        if (!isPressing && !IsEnemyWithin(SkillsReach) && IsEnemyWithin(SkillsReach, -1)) Flip(-GetFacing());
    }

    /// <summary>A step leads to somebody behind, and to nobody ahead.</summary>
    bool IsStepBehind => !IsEnemyWithin(FarthestStep) && IsEnemyWithin(FarthestStep, -1);

    /// <summary>Nobody stands ahead, or somebody behind is clearly nearer.</summary>
    bool IsBetterShotBehind => ShotLength(-GetFacing()) * 2 < ShotLength(GetFacing());

    float ShotLength(int way) => Aim.At(GetMidPos(), new Vector2(way, 0), LayerMask.Of(Layers.Enemy), groundLayer).Length;

    /// <summary>A thrown enemy is within reach of the next blow.</summary>
    bool CanJuggle
    {
        get
        {
            foreach (var near in Within(BladesLength, GetFacing(), LayerMask.Of(Layers.Enemy)))
                if (near.Owner<Character>() is { isAirborne: true } && Reaches(near)) return true;
            return false;
        }
    }

    /// <summary>Somebody whom a blow or an arrow would reach, or a pot close by.</summary>
    bool HasVictim => IsAnyWithin(BladesLength, GetFacing(), hitLayer) || IsEnemyWithin(BladesLength, -1)
        || (isRanger || !isAirborne) && IsEnemyWithin(Reach);

    /// <summary>
    /// Whether an enemy is so near on one side. Beyond the length of blades an archer asks for those whom an arrow would
    /// meet, also above and below.
    /// </summary>
    /// <param name="side">1 ahead, -1 behind.</param>
    bool IsEnemyWithin(float reach, int side = 1) => isRanger && reach > BladesLength
        ? ShotLength(side * GetFacing()) < reach
        : IsAnyWithin(reach, side * GetFacing(), LayerMask.Of(Layers.Enemy));

    bool IsAnyWithin(float reach, int way, LayerMask who)
    {
        foreach (var near in Within(reach, way, who))
            if (Reaches(near)) return true;
        return false;
    }

    /// <summary>
    /// Blades cut through thin rock; arrows don't. The edge of a step and one-way boards hide nobody: the line goes from
    /// the bow to the top of the body.
    /// </summary>
    internal bool Reaches(Collider near)
    {
        if (!isRanger) return true;
        var bow = Object.Position + new Vector2(0, HunterArrow.HighestShot);
        var way = near.Bounds.Centre with { Y = near.Bounds.Max.Y } - bow;
        foreach (var ground in Physics.RayAll(bow, way, way.Length(), groundLayer))
            if (!ground.Collider!.IsOneWay) return false;
        return true;
    }

    /// <summary>At the height of blades, which also meet who stands a step lower or on a board above.</summary>
    internal Found<Collider> Within(float reach, int way, LayerMask who)
    {
        var feet = Object.Position + new Vector2(0, 0.1f);
        return Physics.OverlapBox(feet, feet + new Vector2(reach * way, 2.9f), who);
    }

    /// <summary>A blow's step ends before the enemy, not behind his back, and before a pit. It is longer for one who stands just out of reach.</summary>
    public override void MoveWhileAttacking(float speed)
    {
        if (speed > 0 && Moves is { isAttacking: true }) speed *= Stride;
        base.MoveWhileAttacking(speed);
    }

    float Stride =>
        IsAtArmsLength || !GroundAt(GetFacing()).IsHit ? 0
        : !IsEnemyWithin(BladesLength) && IsEnemyWithin(FarthestStep) && IsLevel(1.5f) && IsLevel(3) ? LongStep
        : 1;

    /// <summary>Nobody leaps down a step for a blow.</summary>
    bool IsLevel(float ahead) => Depth(ahead * GetFacing()) < 1;

    /// <summary>Air cuts lift a hunter from a jump, but not from a double jump out of the picture.</summary>
    bool IsHigh => !Physics.Ray(Object.Position, -Vector2.UnitY, HighAbove, groundLayer).IsHit;
}
