using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Journey.Campaign.Lessons;

/// <summary>A hand that points at a button. It goes along when buttons change their places.</summary>
public sealed class HandTut : Component, IFrame
{
    public static HandTut? Instance { get; private set; }

    const float Room = 80, Height = 150;
    const float Inside = 72;   // so deep in a tall button lies its place; the finger ends 47 before it, still on the button

    /// <summary>What is seen of it: nothing while its button is away.</summary>
    public GameObject sign = null!;

    Rect? target;

    protected override void OnStart()
    {
        Instance = this;
        if (target is null) Deactive();
    }

    public void SetUp(GameObject target)
    {
        this.target = target.Placement as Rect;
        Object.Show();
        Frame();
    }

    public void Deactive()
    {
        target = null;
        Object.Hide();
    }

    public void Frame()
    {
        if (target is not { } button) return;
        sign.Shown = button.Object.IsActive;

        // It reaches in from above, at the picture's top from below, beside its right edge from the other side.
        Object.Position = button.Object.ToWorld(new Vector2(button.Centre.X, Math.Max(button.Centre.Y, button.Max.Y - Inside)));
        var (isAtEdge, isAtTop) = (Object.LocalPosition.X > Canvas.Size.X / 2 - Room, Object.LocalPosition.Y > Canvas.Size.Y / 2 - Height);
        if (isAtTop) Object.Position = button.Object.ToWorld(new Vector2(button.Centre.X, Math.Min(button.Centre.Y, button.Min.Y + Inside)));
        Object.Scale = new Vector2(isAtEdge ? -1 : 1, isAtTop ? -1 : 1);
    }
}
