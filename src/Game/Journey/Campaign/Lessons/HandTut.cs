using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Journey.Campaign.Lessons;

/// <summary>The pointer hand of battle lessons. It follows its button when that moves.</summary>
public sealed class HandTut : Component, IFrame
{
    public static HandTut? Instance { get; private set; }

    const float SideMargin = 80;   // closer to the screen's right edge, the hand is mirrored; in canvas units
    const float TopMargin = 150;   // closer to the screen's top edge, the hand points up; in canvas units
    const float Reach = 72;   // how far it reaches into a tall button, in canvas units; the fingertip ends 47 before that point

    /// <summary>The hand's drawing, hidden while its button is.</summary>
    public GameObject sign = null!;

    Rect? target;   // the button at which the hand points

    protected override void OnStart()
    {
        Instance = this;
        if (target is null) Deactive();
    }

    /// <summary>Points at a button until <see cref="Deactive"/> is called.</summary>
    public void SetUp(GameObject target)
    {
        this.target = target.Placement as Rect;
        Object.Show();
        Frame();
    }

    /// <summary>Hides the hand.</summary>
    public void Deactive()
    {
        target = null;
        Object.Hide();
    }

    /// <summary>Runs once per frame: follows the button, and hides the drawing while the button is hidden.</summary>
    public void Frame()
    {
        if (target is not { } button) return;
        sign.Shown = button.Object.IsActive;

        // The hand points down at the button; at the top of the screen it points up, and at the right edge it is mirrored.
        Object.Position = button.Object.ToWorld(new Vector2(button.Centre.X, Math.Max(button.Centre.Y, button.Max.Y - Reach)));
        var (isAtEdge, isAtTop) = (Object.LocalPosition.X > Canvas.Size.X / 2 - SideMargin, Object.LocalPosition.Y > Canvas.Size.Y / 2 - TopMargin);
        if (isAtTop) Object.Position = button.Object.ToWorld(new Vector2(button.Centre.X, Math.Min(button.Centre.Y, button.Min.Y + Reach)));
        Object.Scale = new Vector2(isAtEdge ? -1 : 1, isAtTop ? -1 : 1);
    }
}
