using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Combat.CameraWork;

/// <summary>A zone that draws the camera to a place while the hunter is inside, and gives it back gently.</summary>
public sealed class CameraPoint : Component, ITriggerEnter, ITriggerLeave, IFixedStep
{
    /// <summary>What the camera follows meanwhile; it glides from the hunter to its place and back.</summary>
    public GameObject centerTransform = null!;
    public float zoom = 1;

    const float LongestMove = 2;
    const float Near = 0.1f;

    System.Numerics.Vector2 centerPoint;
    float timer;
    bool isOn, isReleasing;

    protected override void OnStart() => centerPoint = centerTransform.Position;

    public void TriggerEnter(Collider other)
    {
        if (other.Tag != BattleGameUtility.PLAYER_TAG || CameraController.Instance is not { Hunter: { } hunter } rig) return;
        centerTransform.Position = hunter.Position;
        (rig.Target, isOn, isReleasing, timer) = (centerTransform, true, false, LongestMove);
        rig.SetCameraSize(zoom);
    }

    public void TriggerLeave(Collider other)
    {
        if (other.Tag != BattleGameUtility.PLAYER_TAG || !isOn) return;
        (isReleasing, timer) = (true, LongestMove);
        CameraController.Instance?.SetCameraSize(1);
    }

    public void Step(float seconds)
    {
        if (timer <= 0 || !isOn || CameraController.Instance is not { Hunter: { } hunter }) return;
        timer -= seconds;
        var goal = isReleasing ? hunter.Position : centerPoint;
        centerTransform.Position = isReleasing
            ? Steps.Toward(centerTransform.Position, goal, 0.2f)
            : centerTransform.Position + (goal - centerTransform.Position) * 0.04f;
        if (System.Numerics.Vector2.Distance(centerTransform.Position, goal) > Near && timer > 0) return;
        timer = 0;
        if (isReleasing) GiveBack();
    }

    protected override void OnDisabled()
    {
        if (!isOn) return;
        GiveBack();
        CameraController.Instance?.SetCameraSize(1);
    }

    void GiveBack()
    {
        if (CameraController.Instance is { } rig && rig.Target == centerTransform) rig.Target = rig.Hunter;
        isOn = false;
    }
}
