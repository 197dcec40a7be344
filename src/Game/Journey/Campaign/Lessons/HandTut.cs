using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Journey.Campaign.Lessons;

/// <summary>A hand that points at a button. It goes along when buttons change their places.</summary>
public sealed class HandTut : Component, IFrame
{
    public static HandTut? Instance { get; private set; }

    const float Room = 80;

    /// <summary>What is seen of it: nothing while its button is away.</summary>
    public GameObject sign = null!;

    Rect? target;

    protected override void OnStart()
    {
        Instance = this;
        if (target is null) Deactive();
    }

    protected override void OnDestroyed() { if (Instance == this) Instance = null; }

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
        Object.Position = button.Object.ToWorld(button.Centre);

        // Beside the picture's right edge it reaches in from the other side.
        var isAtEdge = Object.LocalPosition.X > Canvas.Size.X / 2 - Room;
        Object.Scale = new Vector2(isAtEdge ? -1 : 1, 1);
    }
}
