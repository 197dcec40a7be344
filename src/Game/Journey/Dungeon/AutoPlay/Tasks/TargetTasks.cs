using System.Numerics;
using Engine.Physics;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;

namespace Game.Journey.Dungeon.AutoPlay.Tasks;

// Targets

/// <summary>No living enemy is on the stage.</summary>
public sealed class IsClear : ConditionTask
{
    protected override bool Holds => Variables.Enemies.IsEmpty;
}

/// <summary>A living enemy is on the stage.</summary>
public sealed class IsEnemyAlive : ConditionTask
{
    protected override bool Holds => !Variables.Enemies.IsEmpty;
}

/// <summary>More enemies are near the hunter than the safe zone allows.</summary>
public sealed class InClosed : ConditionTask
{
    /// <summary>The layer of the enemies that are counted.</summary>
    public LayerMask layer = LayerMask.Of(Layers.Enemy);

    protected override bool Holds
    {
        get
        {
            var info = SheetDataManager.Instance.gameInfo;
            return CountEnemies(layer, info.safeZoneRadius) > info.maxEnemyInSafeZone;
        }
    }

    /// <summary>Counts the living enemies in a radius round the hunter.</summary>
    internal static int CountEnemies(LayerMask layer, float radius)
    {
        var count = 0;
        foreach (var one in Physics.OverlapCircle(Hunter.GetMidPos(), radius, layer))
            if (one.Get<Character>() is { isDead: false }) count++;
        return count;
    }
}

/// <summary>Targets the nearest enemy and its position. Switches only when another one is clearly nearer.</summary>
public class SetTarget : BehaviorTask
{
    const float MaxDistance = 100;   // enemies farther away are ignored, in units
    const float SwitchMargin = 2.5f;   // another enemy must be this much nearer than the target, in units

    protected override Outcome OnUpdate()
    {
        var (best, least) = (default(Character), MaxDistance);
        foreach (var foe in Variables.Enemies)
        {
            // Height counts double: an enemy on another floor is hard to reach.
            var offset = Vector2.Abs(foe.Position - Hunter.Position);
            var far = offset.X + 2 * offset.Y - (foe == Variables.target ? SwitchMargin : 0);
            if (far < least) (best, least) = (foe, far);
        }
        if (best is null) return Outcome.Failure;
        Variables.target = best;
        Variables.targetPos = best.Position;
        return Outcome.Success;
    }
}

/// <summary>Does the same as <see cref="SetTarget"/>.</summary>
public sealed class SetMoveTarget : SetTarget;

/// <summary>The target has died or left the stage.</summary>
public sealed class IsTargetDead : ConditionTask
{
    protected override bool Holds => Variables.target is { isDead: true } or { Object.IsActive: false };
}

/// <summary>The target is within range at about the same height, with nothing solid in between.</summary>
public sealed class IsTargetInRange : ConditionTask
{
    public float range = 3;   // longest horizontal distance, in units
    public float nearest;   // shortest horizontal distance, in units
    public float height = 2.2f;   // largest difference in height, in units

    protected override bool Holds
    {
        get
        {
            if (Variables.target is not { } target) return false;
            var offset = Vector2.Abs(target.Position - Hunter.Position);
            var isInRange = offset.X < range && offset.X >= nearest && offset.Y < height;
            return isInRange && PathFinder.Sees(Hunter.Position, target.Position, IsArcher);
        }
    }
}

/// <summary>The hunter has reached its target position.</summary>
public sealed class IsMoveToTarget : ConditionTask
{
    public float minDistance = 0.5f;   // horizontal distance at which the position counts as reached, in units

    protected override bool Holds =>
        Math.Abs(Variables.targetPos.X - Hunter.Position.X) < minDistance && Math.Abs(Variables.targetPos.Y - Hunter.Position.Y) < 2;
}

/// <summary>
/// Sets the target position to a spot beside the target from which the weapon reaches it, at about the same height. Prefers the
/// hunter's side, then the other; without either, takes the target's own position.
/// </summary>
public sealed class SetMoveTargetBeside : BehaviorTask
{
    const float WallDistance = 1;   // shortest distance between the spot and a wall, in units
    const float Step = 1.5f;   // between two spots that are tried, in units

    public float distance = 1.8f;   // largest distance between the spot and the target, in units
    public float height = 1;   // largest difference in height, in units

    protected override Outcome OnUpdate()
    {
        if (Variables.target is not { } target) return Outcome.Failure;
        var side = Hunter.Position.X < target.Position.X ? -1 : 1;
        Variables.targetPos = Place(target.Position, side) ?? Place(target.Position, -side) ?? target.Position;
        return Outcome.Success;
    }

    /// <summary>The farthest suitable spot on one side (-1 or 1) of the target; null if there is none.</summary>
    Vector2? Place(Vector2 target, int side)
    {
        for (var away = distance; away > 1; away -= Step)
        {
            var x = target.X + side * away;
            if (x < Variables.leftBoundaryPosX + WallDistance || x > Variables.rightBoundaryPosX - WallDistance) continue;
            var floor = Auto.Movement.Floor(target with { X = x });
            if (Math.Abs(floor.Y - target.Y) < height && Math.Abs(floor.X - x) < 1 && PathFinder.Sees(floor, target, IsArcher)) return floor;
        }
        return null;
    }
}

/// <summary>Sets the target position to the nearer wall, or to the middle if the hunter already stands at a wall.</summary>
public sealed class SetMoveTargetToSafePoint : BehaviorTask
{
    protected override void OnStart()
    {
        var x = Hunter.GetMidPos().X;
        var wall = x > Variables.centerPosX ? Variables.rightBoundaryPosX : Variables.leftBoundaryPosX;
        var isThere = Math.Abs(x - wall) < SheetDataManager.Instance.gameInfo.minDistanceWithBoundary;
        Variables.targetPos = new Vector2(isThere ? Variables.centerPosX : wall, Hunter.Position.Y);
    }

    protected override Outcome OnUpdate() => Outcome.Success;
}
