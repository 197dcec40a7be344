using Engine.Drawing;
using Engine.Input;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Turns pages by a swipe over more than a tenth of the window.</summary>
public sealed class SwipePageHandler : Component, IFrame
{
    const float Least = 0.1f;

    /// <summary>Operations for a finger that moved right, to the page on the left, and the other way round.</summary>
    [Calls] public string left = "", right = "";

    public event Action? onLeft, onRight;

    float start;

    public void Frame()
    {
        if (Devices.Touches.Count == 0) return;
        var touch = Devices.Touches[0];
        if (touch.Phase == TouchPhase.Began) start = touch.Position.X;
        if (touch.Phase != TouchPhase.Ended) return;

        var way = (touch.Position.X - start) / Screen.Width;
        if (way > Least) Turn(onLeft, left);
        else if (way < -Least) Turn(onRight, right);
    }

    void Turn(Action? listeners, string operations)
    {
        listeners?.Invoke();
        Call.Run(this, operations);
    }
}
