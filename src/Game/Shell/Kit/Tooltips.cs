using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Game.Shell.Panels;

namespace Game.Shell.Kit;

/// <summary>An element with a name that is shown when the pointer or the selection is on it.</summary>
public interface IHasTooltip
{
    /// <summary>Null if there is nothing to show.</summary>
    string? Tooltip { get; }
}

/// <summary>Shows the name of the element under the pointer or selection, in a tooltip above it. One object serves all scenes.</summary>
public sealed class Tooltips : Component, IFrame
{
    const int FramesUntilShown = 18;   // frames on the same element until its name appears
    const int FramesBetweenChecks = 10;   // elements can also move while the mouse rests

    // Canvas units
    const float Gap = 18;   // between tooltip and element
    const float Edge = 12;   // least distance from the screen's edge
    const float Widest = 570;   // longer names get several lines
    const float TailRoom = 30;   // least distance from the tail to the tooltip's sides

    GameObject? subject;   // the element under the pointer or selection
    GameObject? root;   // the canvas of the tooltip
    GameObject? tip;   // the tooltip
    GameObject? underPointer;   // found by the last check
    GameObject? passedOver;   // the selected element, if the mouse has moved since keys selected it
    Vector2 pointer;   // last position of the mouse, in window pixels
    int framesOnSubject;
    int framesSincePointerMoved;

    public void Frame()
    {
        var now = Pointers.Down.Count > 0 ? null : FindSubject();
        if (!ReferenceEquals(now, subject))
        {
            (subject, framesOnSubject) = (now, 0);
            tip?.Hide();
        }
        if (subject is null || ++framesOnSubject < FramesUntilShown) return;
        if (!subject.IsActive || subject.Get<IHasTooltip>()?.Tooltip is not { Length: > 0 } name) tip?.Hide();
        else if (framesOnSubject == FramesUntilShown || tip is { Shown: true }) ShowTip(name, (Rect)subject.Placement!);
    }

    /// <summary>The selected element, or the one under the mouse if that was used later.</summary>
    GameObject? FindSubject()
    {
        var (pointed, selected) = (ElementUnderPointer(), Selection.Current);
        if (!ReferenceEquals(selected, passedOver)) passedOver = null;
        var isMouseLatest = passedOver is not null;
        return isMouseLatest ? pointed ?? selected : selected ?? pointed;
    }

    GameObject? ElementUnderPointer()
    {
        if (Devices.Pointer != pointer) (pointer, framesSincePointerMoved, passedOver) = (Devices.Pointer, 0, Selection.Current);
        if (framesSincePointerMoved++ % FramesBetweenChecks == 0) underPointer = Pointers.At<IHasTooltip>(pointer);
        return underPointer;
    }

    /// <summary>Shows a name beside an element.</summary>
    void ShowTip(string name, Rect at)
    {
        if (tip is null or { IsDestroyed: true }) CreateTip();
        Write(name, tip!.Below<Label>()!);
        tip.Show();
        PlaceTip((Rect)tip.Placement!, at);
    }

    void CreateTip()
    {
        root = new GameObject("Tooltips") { Survives = true };
        root.Add(new Canvas { order = (int)PanelLayer.Tip });
        tip = Assets.CopyHidden(Assets.Template("NameTip"), root);
    }

    /// <summary>Places the tooltip above an element, or below if there is no room.</summary>
    void PlaceTip(Rect place, Rect at)
    {
        var canvas = root!.Get<Canvas>()!;
        var (low, high) = (OnCanvas(canvas, at, at.Min), OnCanvas(canvas, at, at.Max));
        var isAbove = high.Y + Gap + place.Size.Y < Canvas.Size.Y / 2
            && !ReferenceEquals(at.Object, Selection.Suggested);   // the pointer hand of a lesson is above the element
        var y = isAbove ? high.Y + Gap + place.Size.Y / 2 : low.Y - Gap - place.Size.Y / 2;
        var middle = (low.X + high.X) / 2;
        var farthest = Canvas.Size.X / 2 - place.Size.X / 2 - Edge;
        place.At = new Vector2(Math.Clamp(middle, -farthest, farthest), y);
        PlaceTail(middle - place.At.X, isAbove);
    }

    /// <summary>Lets the tail of a tooltip above an element point at the element's middle, if the tooltip reaches that far.</summary>
    /// <param name="x">The element's middle, from that of the tooltip.</param>
    void PlaceTail(float x, bool isAbove)
    {
        var tail = tip!.Find("Tail")!;
        var farthest = ((Rect)tip.Placement!).Size.X / 2 - TailRoom;
        tail.Shown = isAbove;
        tail.Placement!.At = tail.Placement.At with { X = Math.Clamp(x, -farthest, farthest) };
    }

    /// <summary>Writes the name into the tooltip. Long names get several lines.</summary>
    static void Write(string name, Label label)
    {
        var rect = (Rect)label.Object.Placement!;
        (label.Text, label.Wraps, rect.Fit) = (name, false, Fit.Both);
        if (rect.Width <= Widest) return;
        (label.Wraps, rect.Fit, rect.Width) = (true, Fit.Height, Widest);
    }

    /// <summary>Converts a point within an element to the coordinates of a canvas, which need not be the element's own.</summary>
    internal static Vector2 OnCanvas(Canvas canvas, Rect rect, Vector2 local) => canvas.Object.ToLocal(canvas.FromWindow(rect.ToWindow(local)));

    protected override void OnDestroyed() => root?.Destroy();
}
