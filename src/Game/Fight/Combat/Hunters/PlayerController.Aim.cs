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
    const float ArmsLength = 1, BladesLength = 3, FarthestStep = 5.5f, SkillsReach = 10, ArrowsFlight = 14;

    /// <summary>So far around the points before and behind the hunter somebody is close.</summary>
    const float AroundPoint = 1.6f;

    const float HighAbove = 6.5f;

    /// <summary>So much faster is the step to an enemy out of reach.</summary>
    const float LongStep = 4;

    /// <summary>Somebody stands right before the hunter.</summary>
    public bool IsAtArmsLength => IsEnemyWithin(ArmsLength);

    /// <summary>
    /// A blow into empty air turns to an enemy behind the hunter's back, a shot also to one far behind. A direction that is
    /// held goes before, if it leads to somebody.
    /// </summary>
    void LookNearEnemy()
    {
        if (isRanger ? IsEnemyWithin(BladesLength) : IsEnemyAt(attackPoint)) return;
        if (isPressing && IsEnemyWithin(isRanger ? ArrowsFlight : FarthestStep)) return;
        if (IsEnemyAt(backAttackPoint) || isRanger && !isPressing && IsBetterShotBehind) Flip(-GetFacing());
    }

    /// <summary>A skill that would meet nothing ahead turns to who stands behind, unless a direction is held.</summary>
    void LookForVictims()
    {
        if (!isPressing && !IsAnyWithin(SkillsReach, GetFacing(), hitLayer) && IsAnyWithin(SkillsReach, -GetFacing(), LayerMask.Of(Layers.Enemy))) Flip(-GetFacing());
    }

    /// <summary>Nobody stands ahead, or somebody behind is clearly nearer.</summary>
    bool IsBetterShotBehind => ShotLength(-GetFacing()) * 2 < ShotLength(GetFacing());

    float ShotLength(int way) => Aim.Length(GetMidPos(), new Vector2(way, 0), LayerMask.Of(Layers.Enemy), groundLayer);

    static bool IsEnemyAt(GameObject? point) =>
        point != null && Physics.FirstInCircle(point.Position, AroundPoint, LayerMask.Of(Layers.Enemy)) is not null;

    bool CanJuggle
    {
        get
        {
            foreach (var near in Physics.OverlapCircle((attackPoint ?? Object).Position, AroundPoint, LayerMask.Of(Layers.Enemy)))
                if (near.Owner<Character>() is { isAirborne: true }) return true;
            return false;
        }
    }

    /// <summary>Somebody whom a blow or an arrow would reach, or a pot close by.</summary>
    bool HasVictim => IsAnyWithin(BladesLength, GetFacing(), hitLayer) || IsEnemyAt(backAttackPoint)
        || (isRanger ? ShotLength(GetFacing()) < ArrowsFlight : IsEnemyWithin(FarthestStep));

    bool IsEnemyWithin(float reach) => IsAnyWithin(reach, GetFacing(), LayerMask.Of(Layers.Enemy));

    bool IsAnyWithin(float reach, int way, LayerMask who)
    {
        Collider met = null!;
        var chest = Object.Position + new Vector2(0, 1);
        return Physics.OverlapBox(chest, chest + new Vector2(reach * way, 1.5f), who, new Span<Collider>(ref met)) > 0;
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
