using System.Numerics;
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
        (rig.Target, isOn, isReleasing, timer, offset) = (centerTransform, true, false, LongestMove, centerTransform.Position - centerPoint);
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
        if (timer <= 0 || !isOn || CameraController.Instance is not { Hunter: { } hunter }) return;
        timer -= seconds;
        offset *= OffsetLeftPerStep;
        centerTransform.Position = (isReleasing ? hunter.Position : centerPoint) + offset;   // also catches up with a running hunter
        if (offset.Length() > NearEnough && timer > 0) return;
        timer = 0;
        if (isReleasing) ReleaseCamera();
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
