using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>Turns pages by a swipe over at least a tenth of the window. The swipe must not begin on something above the pages.</summary>
public sealed class SwipePageHandler : Component, IFrame
{
    const float LeastWindowShare = 0.1f;   // of the window's width, for a swipe

    /// <summary>Methods that open the page on the left. Run by a swipe to the right.</summary>
    [Calls] public string left = "";

    /// <summary>Methods that open the page on the right. Run by a swipe to the left.</summary>
    [Calls] public string right = "";

    /// <summary>Raised by a swipe to the right, to open the page on the left.</summary>
    public event Action? onLeft;

    /// <summary>Raised by a swipe to the left, to open the page on the right.</summary>
    public event Action? onRight;

    float start;   // where the touch began, in window pixels from the left
    bool isOurs;   // the touch did not begin on something above the pages

    public void Frame()
    {
        if (Devices.Touches.Count == 0) return;
        var touch = Devices.Touches[0];
        if (touch.Phase == TouchPhase.Began)
        {
            start = touch.Position.X;
            isOurs = Pointers.At(touch.Position) is not { } hit || IsWithin(hit, Object) || IsWithin(Object, hit);
        }
        if (touch.Phase != TouchPhase.Ended || !isOurs) return;

        var distance = (touch.Position.X - start) / Screen.Width;
        if (distance > LeastWindowShare) Turn(onLeft, left);
        else if (distance < -LeastWindowShare) Turn(onRight, right);
    }

    /// <summary>Whether an object is the other one, or somewhere below it.</summary>
    static bool IsWithin(GameObject? part, GameObject other)
    {
        for (; part != null; part = part.Parent)
            if (ReferenceEquals(part, other)) return true;
        return false;
    }

    void Turn(Action? listeners, string methods)
    {
        listeners?.Invoke();
        Call.Run(this, methods);
    }
}
