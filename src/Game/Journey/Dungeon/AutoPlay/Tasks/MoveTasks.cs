using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Dungeon.AutoPlay.Tasks;

// Movement

/// <summary>Runs for one frame in the direction that the hunter faces.</summary>
public sealed class DoMove : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        Auto.controls.Direction = Hunter.GetFacing();
        return Outcome.Success;
    }
}

/// <summary>Turns the hunter toward its target position, without moving it.</summary>
public sealed class DoFlipToMoveTarget : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        Hunter.Flip(Variables.targetPos.X >= Hunter.Position.X ? 1 : -1);
        return Outcome.Success;
    }
}

/// <summary>
/// Moves toward the target position for one frame, over all obstacles. Succeeds even if the hunter is not there yet.
/// </summary>
public sealed class DoMoveToTargetPosition : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        Auto.Movement.Go(Variables.targetPos);
        return Outcome.Success;
    }
}

/// <summary>Stands still for one frame. This does not count as being stuck.</summary>
public sealed class DoStopMove : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        Auto.controls.Direction = 0;
        Auto.Movement.Rest();
        return Outcome.Success;
    }
}

/// <summary>Dashes to the side with more room.</summary>
public sealed class DoDash : BehaviorTask
{
    /// <summary>The task keeps running until the dash is over.</summary>
    public bool isWaittingDashFinish;

    bool isDashed;

    protected override void OnStart() => isDashed = false;

    protected override Outcome OnUpdate()
    {
        if (isDashed) return Hunter.isDashing ? Outcome.Running : Outcome.Success;
        if (!Auto.controls.Dash(RoomierSide)) return Outcome.Failure;
        isDashed = true;
        return isWaittingDashFinish ? Outcome.Running : Outcome.Success;
    }

    /// <summary>The direction with more room: -1 or 1.</summary>
    internal static int RoomierSide => Hunter.Position.X > Variables.centerPosX ? -1 : 1;
}

/// <summary>
/// Moves to the nearer wall, or to the other one if the hunter already stands there. Ends at the wall, or earlier if few
/// enemies are near.
/// </summary>
public sealed class MoveToSafePosition : BehaviorTask
{
    /// <summary>Distance at which the wall counts as reached.</summary>
    public float minDistance = 0.15f;

    /// <summary>The layer of the enemies that are counted.</summary>
    public LayerMask layer = LayerMask.Of(Layers.Enemy);

    Vector2 toPos;

    protected override void OnStart()
    {
        var (x, beside) = (Hunter.GetMidPos().X, SheetDataManager.Instance.gameInfo.minDistanceWithBoundary);
        var (wall, other, inward) = x > Variables.centerPosX
            ? (Variables.rightBoundaryPosX, Variables.leftBoundaryPosX, -1)
            : (Variables.leftBoundaryPosX, Variables.rightBoundaryPosX, 1);
        toPos = new Vector2(Math.Abs(x - wall) < beside ? other : wall + inward * beside, Hunter.Position.Y);
    }

    protected override Outcome OnUpdate()
    {
        var info = SheetDataManager.Instance.gameInfo;
        if (InClosed.CountEnemies(layer, info.safeZoneRadius) < info.maxEnemyInSafeZone) return Outcome.Success;
        return Auto.Movement.Go(toPos, minDistance) ? Outcome.Success : Outcome.Running;
    }
}

/// <summary>Moves to the glowing spot that starts the fight.</summary>
public sealed class MoveToStartBattle : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        if (Run is not { isReady: false } run || !run.startPoint.Object.Shown) return Outcome.Failure;
        return Auto.Movement.Go(run.startPoint.Position, 0.2f) ? Outcome.Success : Outcome.Running;
    }
}

/// <summary>Moves to the old man, who offers cards.</summary>
public sealed class MoveToSelectMan : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        if (Run is not { isCardStarted: false } run || !run.oldman.Object.IsActive) return Outcome.Failure;
        return Auto.Movement.Go(run.oldman.Position, 0.2f) ? Outcome.Success : Outcome.Running;
    }
}

/// <summary>Moves to the fountain's shrine.</summary>
public sealed class MoveToFountain : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        if (Run?.mainMap?.Below<Dungeon.Run.BuffCheckPoint>() is not { } shrine) return Outcome.Failure;
        if (Run.isCardStarted) return Outcome.Success;
        Auto.Movement.Go(shrine.Position, 0.2f);
        return Outcome.Running;
    }
}

/// <summary>Moves into the exit gate, which ends the stage.</summary>
public sealed class MoveToNextLevel : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        if (GameController.Current?.gate is not { IsDestroyed: false, Object.IsActive: true } gate) return Outcome.Failure;
        if (gate.isPlayerInside) return Outcome.Success;
        Auto.Movement.Go(gate.Position, 0.1f);
        return Outcome.Running;
    }
}

/// <summary>Moves to the person who offers a side quest, and stays there.</summary>
public sealed class MoveToSideQuest : BehaviorTask
{
    protected override Outcome OnUpdate()
    {
        if (Run?.sideQuest?.Person is not { IsDestroyed: false } person) return Outcome.Failure;
        Auto.Movement.Go(person.Position);
        return Outcome.Running;
    }
}

/// <summary>Breaks the cage of a side quest's captive. New guards spawn until it is broken.</summary>
public sealed class BreakCage : BehaviorTask
{
    const float CageDistance = 1.8f;   // between the captive and the attacking hunter, in units

    protected override Outcome OnUpdate()
    {
        if (Run?.sideQuest?.Person is not { IsDestroyed: false } person) return Outcome.Failure;
        if (person.Below<TrapCage>() is not { isDestroy: false } cage || cage.Get<Collider>() is not { IsOn: true }) return Outcome.Failure;
        var side = Hunter.Position.X < cage.Position.X ? -1 : 1;
        if (!Auto.Movement.Go(person.Position + new Vector2(side * CageDistance, 0), 0.5f)) return Outcome.Running;
        Hunter.Flip(-side);
        Auto.controls.Attack();
        Auto.Movement.Rest();
        return Outcome.Running;
    }
}

/// <summary>
/// Waits in the middle for the next wave. After a while, searches both sides for an enemy that is out of sight.
/// </summary>
public sealed class WaitForEnemies : BehaviorTask
{
    const float WaitSeconds = 3;   // in the middle, before the search
    const float SecondsPerSide = 5;   // of the search

    double since;   // game time at which the wait began

    protected override void OnStart() => since = Clock.Now;

    protected override Outcome OnUpdate()
    {
        if (Auto.Movement.Go(new Vector2(PlaceAfter(Clock.Now - since), Hunter.Position.Y), 3)) Auto.Movement.Rest();
        return Outcome.Running;
    }

    /// <summary>The X position where the hunter waits or searches, that many seconds after the wait began.</summary>
    static float PlaceAfter(double seconds)
    {
        if (seconds < WaitSeconds) return Variables.centerPosX;
        var sidesSearched = (int)((seconds - WaitSeconds) / SecondsPerSide);
        return sidesSearched % 2 == 0 ? Variables.rightBoundaryPosX - 2 : Variables.leftBoundaryPosX + 2;
    }
}
