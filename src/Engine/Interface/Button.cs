using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>
/// Something to press. Templates name the operations it runs, see <see cref="Call"/>; code listens to its events.
/// </summary>
public sealed class Button : Component, IPointerEnter, IPointerExit, IPointerClick, IHovered, ISelectable
{
    bool clickable = true, costs;
    double costsSince;

    /// <summary>Operations that it runs.</summary>
    [Calls] public string click = "", press = "", release = "", denied = "";

    /// <summary>Arrow keys and pad reach it. Off for controls of the battle, which have keys of their own.</summary>
    public bool Selectable { get; set; } = true;

    /// <summary>The first choice of its screen: Enter means this one as long as nothing else was chosen.</summary>
    public bool IsMain { get; set; }

    /// <summary>
    /// A click takes something from the player. Presses that began before the button came up, or before it began to cost
    /// something, do not count, unless a lesson points to it.
    /// </summary>
    public bool Costs
    {
        get => costs;
        set
        {
            if (value && !costs) costsSince = Clock.RealNow;
            costs = value;
        }
    }

    /// <summary>Neither sounds nor moves like other buttons: a whole screen that takes taps, say.</summary>
    public bool quiet;

    /// <summary>What the ring of the keys goes round, if not the button itself.</summary>
    public GameObject? ringed;

    /// <summary>The mouse came over some button, a pointer went down on it, its click began, or was refused: for what all buttons have in common.</summary>
    public static event Action<Button>? AnyHovered, AnyPressed, AnyClicked, AnyDenied;

    public event Action? Clicked;

    /// <summary>A pointer came onto it, went off it or was lifted: for what acts as long as it is held.</summary>
    public event Action? Pressed, Released;

    /// <summary>Clicked while not clickable.</summary>
    public event Action? Denied;

    /// <summary>Its look should follow: pressed, hovered or clickable has changed.</summary>
    public event Action? StateChanged;

    public bool Clickable
    {
        get => clickable;
        set
        {
            if (clickable == value) return;
            clickable = value;
            if (!value) SetPressed(false);
            StateChanged?.Invoke();
        }
    }

    public bool IsPressed { get; private set; }
    public bool IsHovered { get; private set; }

    /// <summary>What a player's click does.</summary>
    public void Click()
    {
        if (clickable && costs && !PressFilter.MayPay(costsSince, isLed: ReferenceEquals(Object, Selection.Led))) return;
        if (clickable)
        {
            AnyClicked?.Invoke(this);
            Clicked?.Invoke();
            Call.Run(this, click);
        }
        else
        {
            AnyDenied?.Invoke(this);
            Denied?.Invoke();
            Call.Run(this, denied);
        }
    }

    public void OnPointerEnter(Pointer pointer) => SetPressed(clickable);
    public void OnPointerExit(Pointer pointer) => SetPressed(false);
    public void OnPointerClick(Pointer? pointer) => Click();

    public void OnHover(bool over)
    {
        IsHovered = over;
        if (over) AnyHovered?.Invoke(this);
        StateChanged?.Invoke();
    }

    GameObject? ISelectable.Ringed => ringed;
    bool ISelectable.IsMain => IsMain && clickable;   // nobody begins with what cannot be pressed
    void ISelectable.Choose() => Click();

    protected internal override void OnEnabled() => costsSince = Clock.RealNow;

    protected internal override void OnDisabled()
    {
        IsHovered = false;
        SetPressed(false);
    }

    void SetPressed(bool pressed)
    {
        if (IsPressed == pressed) return;
        IsPressed = pressed;
        if (pressed) AnyPressed?.Invoke(this);
        StateChanged?.Invoke();
        (pressed ? Pressed : Released)?.Invoke();
        Call.Run(this, pressed ? press : release);
    }
}
