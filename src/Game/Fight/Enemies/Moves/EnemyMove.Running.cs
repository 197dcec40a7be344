using System.Numerics;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Moves;

/// <summary>How enemies cover distance during a move: they run to a place, rush straight ahead, or leap.</summary>
public abstract partial class EnemyMove
{
    IEnumerable<Wait>? run;   // what RunTo returns, kept for later runs
    GroundSpot runGoal;   // parameters of the last call of RunTo
    float runSpeed, runMinDistance;

    /// <summary>Where the target stands now.</summary>
    protected GroundSpot TargetSpot => new(Controller.Target?.GetTransfrom().Position ?? Enemy.Position);

    /// <summary>
    /// Runs to where the target stands now, and does not follow it. Speed and distance are those of <see cref="RunTo"/>.
    /// </summary>
    protected IEnumerable<Wait> RunToTarget(float speed, float minDistance) => RunTo(TargetSpot, speed, minDistance);

    /// <summary>Turns to a place and runs until it is near. The run also ends at an obstacle, or after 3 s.</summary>
    /// <param name="speed">In the unit of the tables: 50 means one unit per second.</param>
    /// <param name="minDistance">The run ends this close to the place, in units.</param>
    protected IEnumerable<Wait> RunTo(GroundSpot goal, float speed, float minDistance)
    {
        (runGoal, runSpeed, runMinDistance) = (goal, speed, minDistance);
        return run ??= Run();
    }

    /// <summary>Runs with the parameters of the last call of <see cref="RunTo"/>.</summary>
    IEnumerable<Wait> Run()
    {
        const float LongestRun = 3;
        Enemy.FaceCheck(runGoal.Position.X);
        Enemy.animControl.Run("");
        var way = new WayAhead();
        for (var left = LongestRun; left > 0 && !way.IsBlocked; left -= Clock.StepSeconds)
        {
            var x = Enemy.Object.Position.X;
            if ((runGoal.Position.X - x) * Enemy.GetFacing() < runMinDistance) break;
            way.Update(x, Clock.StepSeconds);
            Enemy.rb.Velocity = Enemy.rb.Velocity with { X = runSpeed * Clock.StepSeconds * Enemy.GetFacing() };
            yield return Wait.Step;
        }
        Enemy.StopImediatelyWithOutAnim(0);
    }

    /// <summary>Rushes straight ahead while goesOn returns true. An obstacle ends the rush, and so does its time.</summary>
    /// <param name="speed">In units per second, unlike that of <see cref="RunTo"/>.</param>
    protected IEnumerable<Wait> Rush(float speed, float maxSeconds, Func<bool> goesOn)
    {
        var way = new WayAhead();
        for (; maxSeconds > 0 && !way.IsBlocked && goesOn(); maxSeconds -= Clock.FrameSeconds)
        {
            way.Update(Enemy.Object.Position.X, Clock.FrameSeconds);
            Enemy.rb.Velocity = Enemy.rb.Velocity with { X = speed * Enemy.GetFacing() };
            yield return Wait.Frame;
        }
        Enemy.StopImediatelyWithOutAnim(0);
    }

    /// <summary>Plays the sound of a step, and shakes the picture as much as the animation's mark says.</summary>
    protected void HeavyStep(AnimationEvent mark)
    {
        CameraController.Instance?.ShakeCam(mark.Int, mark.Float);
        PlaySound(Enemy.soundData.stepSFXs);
    }

    /// <summary>
    /// Leaps onto a place, through platforms above the target. The enemy falls faster than it rises, and can hit once on the way
    /// down. The leap ends on the ground, where the enemy gets stuck, or after 4 s.
    /// </summary>
    /// <param name="rise">Height of the leap, in units.</param>
    /// <param name="onFalling">Called once, when the enemy begins to fall.</param>
    protected IEnumerable<Wait> Leap(GroundSpot goal, float rise, ComboHit? hit, Action? onFalling = null)
    {
        const float Fall = 3;   // falling, the enemy has three times its weight
        const float LongestFlight = 4, LongestStandstill = 0.25f;   // seconds
        var weight = Physics.Gravity.Length() * Enemy.rb.GravityScale;
        var up = MathF.Sqrt(2 * rise / weight);
        var down = up / MathF.Sqrt(Fall);
        Enemy.rb.Velocity = new Vector2((goal.Position.X - Enemy.Object.Position.X) / (up + down), up * weight);
        Enemy.isAirborne = true;

        var (hasHit, isFalling, lastY, stoodFor) = (false, false, float.NaN, 0f);
        for (var t = 0f; Enemy.isAirborne && t < LongestFlight && stoodFor < LongestStandstill; t += Clock.FrameSeconds)
        {
            Enemy.DropToTarget();
            if (isFalling && !hasHit) hasHit = Enemy.CheckAttack(hit);
            yield return Wait.Frame;
            if (Enemy.rb.Velocity.Y <= 0)
            {
                if (!isFalling) onFalling?.Invoke();
                isFalling = true;
                Enemy.rb.Velocity -= new Vector2(0, (Fall - 1) * weight * Clock.FrameSeconds);
            }
            Enemy.CheckAirBorne();

            // On an edge or between two walls, a wide enemy may get stuck with no ground below its feet.
            var y = Enemy.Object.Position.Y;
            stoodFor = isFalling && Math.Abs(y - lastY) < 0.01f ? stoodFor + Clock.FrameSeconds : 0;
            lastY = y;
        }
        Enemy.isAirborne = Enemy.rb.DropsThrough = false;
        Enemy.rb.Velocity = Vector2.Zero;
    }
}
