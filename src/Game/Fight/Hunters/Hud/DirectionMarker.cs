using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;

namespace Game.Fight.Hunters.Hud;

/// <summary>
/// A marker at the edge of the screen that leads the player to a place, until the hunter is near it. Its arrow is hidden while
/// the place is in view.
/// </summary>
public sealed class DirectionMarker : Component, IFrame
{
    const float HideDistance = 5;   // units from the place at which the marker disappears

    /// <summary>Half the size of the area along whose edge the marker moves, in canvas units.</summary>
    static readonly Vector2 edge = new(600, 400);

    public static DirectionMarker? Instance { get; private set; }

    public Rect marker = null!;
    public GameObject markerArrow = null!;

    GameObject? target;   // where the marker leads; null if it is hidden
    GameObject? templateTarget;   // stands at the goal when that is a place, not an object

    protected override void OnCreated() => Instance = this;
    protected override void OnStart() { if (target is null) marker.Object.Hide(); }

    /// <summary>Leads the player to an object until the hunter is near it. Replaces the previous goal.</summary>
    public void ShowDirection(GameObject t)
    {
        target = t;
        marker.Object.Show();
        Frame();
    }

    /// <summary>Leads the player to a place until the hunter is near it. Replaces the previous goal.</summary>
    public void ShowDirection(Vector2 position)
    {
        if (templateTarget is null) templateTarget = new GameObject("Goal");
        templateTarget.Position = position;
        ShowDirection(templateTarget);
    }

    public void Frame()
    {
        if (!marker.Object.Shown || PlayerController.Instance is not { } player) return;
        if (target is not { } goal || Vector2.Distance(goal.Position, player.Position) < HideDistance)
        {
            target = null;
            marker.Object.Hide();
            return;
        }
        markerArrow.Shown = Camera.Main is not { } camera || !camera.Sees(goal.Position);
        var direction = Vector2.Normalize(goal.Position - player.Position);
        marker.At = OnEdge(direction, Screen.Aspect);
        markerArrow.Rotation = MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI;
    }

    /// <summary>
    /// Where a ray from the middle meets the area's edge. The diagonals of the window, not of the area, decide whether that is a
    /// side, or top or bottom.
    /// </summary>
    public static Vector2 OnEdge(Vector2 direction, float aspect) =>
        Math.Abs(direction.Y) <= Math.Abs(direction.X) / aspect ? direction * (edge.X / Math.Abs(direction.X)) : direction * (edge.Y / Math.Abs(direction.Y));
}
