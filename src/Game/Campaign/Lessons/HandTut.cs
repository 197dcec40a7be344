/*
 * Keeps a pointing hand on the centre of a target button: SetUp stores the target and shows the
 * hand, Frame moves it there again in each frame, and Deactive drops the target and hides it.
 */
using Engine.Interface;
using Engine.Objects;

namespace Game.Campaign.Lessons;

/// <summary>A hand that points at a button. It goes along when buttons change their places.</summary>
public sealed class HandTut : Component, IFrame
{
    public static HandTut? Instance { get; private set; }

    Rect? target;

    protected override void OnStart()
    {
        Instance = this;
        // SetUp may run before the start; its target then keeps the hand visible.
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
        if (target is { } control) Object.Position = control.Object.ToWorld(control.Centre);
    }
}
