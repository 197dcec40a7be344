using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Combat.CameraWork;

/// <summary>A zone that moves the camera to a place while the hunter is inside, and smoothly back afterwards.</summary>
public sealed class CameraPoint : Component, ITriggerEnter, ITriggerLeave, IFixedStep
{
    /// <summary>The object that the camera follows meanwhile. It glides from the hunter to its place and back.</summary>
    public GameObject centerTransform = null!;
    public float zoom = 1;   // 1 is the normal view, larger values show more

    const float LongestMove = 2;   // most seconds in which the camera glides to the place, or back
    const float NearEnough = 0.1f;   // units from the goal at which a move ends
    const float SideMargin = 1.5f;   // least distance of the hunter from the sides of the picture, in units

    /// <summary>Share of the offset that is left after a physics step.</summary>
    const float OffsetLeftPerStep = 0.96f;

    Vector2 centerPoint;   // the place to show
    Vector2 offset;   // from the goal of the camera's move to where the camera is now
    float timer;   // seconds left for the move; 0 if there is none
    bool isOn;   // the camera shows the place, or moves there or back
    bool isReleasing;   // the camera moves back to the hunter

    protected override void OnStart() => centerPoint = centerTransform.Position;

    public void TriggerEnter(Collider other)
    {
        if (other.Tag != BattleGameUtility.PLAYER_TAG || CameraController.Instance is not { Hunter: { } hunter } rig) return;
        if (!isOn) centerTransform.Position = hunter.Position;
        (rig.Target, isOn, isReleasing, timer, offset) = (centerTransform, true, false, LongestMove, centerTransform.Position - PlaceToShow(rig, hunter));
        rig.SetCameraSize(zoom);
    }

    public void TriggerLeave(Collider other)
    {
        if (other.Tag != BattleGameUtility.PLAYER_TAG || !isOn || CameraController.Instance is not { Hunter: { } hunter } rig) return;
        (isReleasing, timer, offset) = (true, LongestMove, centerTransform.Position - hunter.Position);
        rig.SetCameraSize(1);
    }

    public void Step(float seconds)
    {
        if (!isOn || CameraController.Instance is not { Hunter: { } hunter } rig) return;
        if (timer > 0)
        {
            timer -= seconds;
            offset *= OffsetLeftPerStep;
            if (offset.Length() <= NearEnough) timer = 0;
        }
        centerTransform.Position = (isReleasing ? hunter.Position : PlaceToShow(rig, hunter)) + offset;   // also catches up with a running hunter
        if (isReleasing && timer <= 0) ReleaseCamera();
    }

    /// <summary>The place, or in a narrow window the nearest one that also keeps the hunter in the picture.</summary>
    Vector2 PlaceToShow(CameraController rig, GameObject hunter)
    {
        var reach = Math.Max(0, rig.Get<Camera>()!.HalfSize.X - SideMargin);
        return centerPoint with { X = Math.Clamp(centerPoint.X, hunter.Position.X - reach, hunter.Position.X + reach) };
    }

    /// <summary>Gives the camera back to the hunter at once, without gliding.</summary>
    protected override void OnDisabled()
    {
        if (!isOn) return;
        ReleaseCamera();
        CameraController.Instance?.SetCameraSize(1);
    }

    /// <summary>Lets the camera follow the hunter again, unless it already follows something else.</summary>
    void ReleaseCamera()
    {
        if (CameraController.Instance is { } rig && rig.Target == centerTransform) rig.Target = rig.Hunter;
        isOn = false;
    }
}
