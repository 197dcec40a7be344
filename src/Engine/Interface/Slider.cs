using System.Numerics;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>A value between two ends, set by dragging its knob, by pressing beside it or with the arrow keys.</summary>
public sealed class Slider : Component, IPointerDown, IDragged, ISelectable
{
    const float KeyStep = 0.1f;   // share of the range by which an arrow key changes the value; whole numbers change by 1

    float value;

    public float least, most = 1;   // the ends of the range

    /// <summary>Takes whole numbers only.</summary>
    public bool whole;

    /// <summary>Methods run when the value changes.</summary>
    [Calls] public string change = "";

    public Image? bar;   // filled up to the value
    public Rect? knob;   // placed at the value

    public bool Selectable { get; set; } = true;

    public event Action<float>? Changed;

    /// <summary>The chosen value. Other values are moved into the range, and rounded if only whole numbers are allowed.</summary>
    public float Value
    {
        get => value;
        set
        {
            var before = this.value;
            SetSilently(value);
            if (before == this.value) return;
            Changed?.Invoke(this.value);
            Call.Run(this, change);
        }
    }

    /// <summary>Changes the value without raising <see cref="Changed"/> or running <see cref="change"/>.</summary>
    public void SetSilently(float wanted)
    {
        wanted = Math.Clamp(float.IsNaN(wanted) ? least : wanted, least, Math.Max(least, most));
        value = whole ? MathF.Round(wanted) : wanted;
        Refresh();
    }

    public void OnPointerDown(Pointer pointer) => SetFromPointer(pointer);
    public bool CanDrag(Vector2 direction) => MathF.Abs(direction.X) > MathF.Abs(direction.Y);
    public void OnDragBegin(Pointer pointer) => SetFromPointer(pointer);
    public void OnDrag(Pointer pointer) => SetFromPointer(pointer);

    void ISelectable.Choose() { }   // does nothing: arrow keys set the value

    bool ISelectable.Turn(int direction)
    {
        Value += direction * (whole ? 1 : (most - least) * KeyStep);
        return true;
    }

    protected internal override void OnEnabled() => Refresh();

    void SetFromPointer(Pointer pointer)
    {
        if (Object.Placement is Rect { Width: > 0 } rect)
            Value = least + (pointer.In(rect).X - rect.Min.X) / rect.Width * (most - least);
    }

    void Refresh()
    {
        var part = most > least ? (value - least) / (most - least) : 0;
        if (bar is not null) bar.Fill = part;
        if (knob is not null) knob.AnchorMin = knob.AnchorMax = new Vector2(part, 0.5f);
    }
}
