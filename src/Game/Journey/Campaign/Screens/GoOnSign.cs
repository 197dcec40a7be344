using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Fight.Hunters;

namespace Game.Journey.Campaign.Screens;

/// <summary>
/// An arrow at the edge of the screen that shows after a fight where the level goes on. It disappears when the hunters have
/// followed it, or when the goal is in view.
/// </summary>
public sealed class GoOnSign : Component, IFrame
{
    const float FollowedDistance = 9;   // after the hunters have gone so far, the arrow disappears; in units
    const float EdgeDistance = 45;   // from the screen's edge to the arrow, in canvas units

    /// <summary>The arrow, which is mirrored to point left. Its text is not.</summary>
    public GameObject board = null!;

    Vector2? from;   // where the hunters were when the arrow appeared
    Vector2 goal;

    public static GoOnSign? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;
    protected override void OnStart() { if (from is null) Object.Hide(); }

    /// <summary>Shows the arrow until the hunters have followed it, or until the goal is in view.</summary>
    /// <param name="direction">1 to the right, -1 to the left.</param>
    public void Point(Vector2 goal, int direction)
    {
        if (PlayerController.Instance is not { } hunters) return;
        (from, this.goal) = (hunters.Position, goal);
        var place = (Rect)Object.Placement!;
        (place.AnchorMin, place.AnchorMax) = direction > 0 ? (new Vector2(1, 0.5f), new Vector2(1, 0.5f)) : (new Vector2(0, 0.5f), new Vector2(0, 0.5f));
        place.Pivot = new Vector2(direction > 0 ? 1 : 0, 0.5f);
        place.At = place.At with { X = -direction * EdgeDistance };
        board.Scale = new Vector2(direction, 1);
        Object.Show();
    }

    /// <summary>Runs once per frame: hides the arrow once it is no longer needed.</summary>
    public void Frame()
    {
        if (PlayerController.Instance is not { } hunters || from is not { } start
            || Math.Abs(hunters.Position.X - start.X) > FollowedDistance || Camera.Main?.Sees(goal) == true)
            Object.Hide();
    }
}
