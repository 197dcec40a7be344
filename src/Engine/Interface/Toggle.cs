using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>A switch that a click turns on or off.</summary>
public sealed class Toggle : Component, IPointerClick, ISelectable
{
    bool isChecked;

    /// <summary>Methods run when the toggle is switched.</summary>
    [Calls] public string change = "";

    public Image? picture;   // shows one of the two sprites, if given
    public Sprite? on, off;

    /// <summary>An object shown only while the toggle is on.</summary>
    public GameObject? whenOn;

    /// <summary>An object shown only while the toggle is off.</summary>
    public GameObject? whenOff;

    public bool Clickable { get; set; } = true;
    public bool Selectable { get; set; } = true;

    public event Action<bool>? Changed;

    public bool Checked
    {
        get => isChecked;
        set
        {
            if (isChecked == value) return;
            SetSilently(value);
            Changed?.Invoke(value);
            Call.Run(this, change);
        }
    }

    /// <summary>Switches without raising <see cref="Changed"/> or running <see cref="change"/>.</summary>
    public void SetSilently(bool value)
    {
        isChecked = value;
        Refresh();
    }

    public void OnPointerClick(Pointer? pointer)
    {
        if (Clickable) Checked = !Checked;
    }

    void ISelectable.Choose() => OnPointerClick(null);

    protected internal override void OnEnabled() => Refresh();

    void Refresh()
    {
        if (picture is not null && (isChecked ? on : off) is { } sprite) picture.Sprite = sprite;
        if (whenOn is not null) whenOn.Shown = isChecked;
        if (whenOff is not null) whenOff.Shown = !isChecked;
    }
}
