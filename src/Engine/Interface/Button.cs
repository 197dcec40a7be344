using Engine.Motion;
using Engine.Objects;
using Engine.Time;

namespace Engine.Interface;

/// <summary>A button. Templates name the methods that it runs, see <see cref="Call"/>; code listens to its events.</summary>
public sealed class Button : Component, IPointerEnter, IPointerExit, IPointerClick, IHovered, ISelectable
{
    bool clickable = true, costs;
    double costsSince, enabledSince;   // real time at which the button began to cost something, and at which it was enabled

    /// <summary>Methods run by a click.</summary>
    [Calls] public string click = "";

    /// <summary>Methods run whenever <see cref="Pressed"/> is raised.</summary>
    [Calls] public string press = "";

    /// <summary>Methods run whenever <see cref="Released"/> is raised.</summary>
    [Calls] public string release = "";

    /// <summary>Methods run by a click while the button is not clickable.</summary>
    [Calls] public string denied = "";

    /// <summary>Whether keys and gamepad can select the button. Off for the controls of a fight, which have their own keys.</summary>
    public bool Selectable { get; set; } = true;

    /// <summary>The main action of its screen: selected first, so that Enter runs it.</summary>
    public bool IsMain { get; set; }

    /// <summary>
    /// A click takes something from the player. Repeated presses that began before the button cost something, or elsewhere
    /// before it appeared, do not count, unless a lesson points to it.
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

    /// <summary>Answers a question. If it also costs something, unhurried repeated presses count once the player has had time to read.</summary>
    public bool IsAnswer { get; set; }

    /// <summary>Without the sound and motion of other buttons. For large areas that take clicks.</summary>
    public bool quiet;

    /// <summary>What the selection ring surrounds, if not the button itself.</summary>
    public GameObject? ringed;

    // Raised for all buttons, for effects that they share

    public static event Action<Button>? AnyHovered, AnyPressed, AnyClicked;

    /// <summary>Raised by a click on any button that is not clickable.</summary>
    public static event Action<Button>? AnyDenied;

    public event Action? Clicked;

    /// <summary>
    /// Raised when a pointer presses the button, or returns to it while down. For actions that repeat meanwhile.
    /// </summary>
    public event Action? Pressed;

    /// <summary>Raised when that pointer leaves the button or is lifted, or the button is disabled.</summary>
    public event Action? Released;

    /// <summary>Raised by a click while the button is not clickable.</summary>
    public event Action? Denied;

    /// <summary>Raised when the button is pressed, released, hovered, left, enabled or disabled, so that its look can follow.</summary>
    public event Action? StateChanged;

    /// <summary>While off, a click only raises <see cref="Denied"/>.</summary>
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

    /// <summary>Whether a pointer is down on the button. Keys do not press it, they only click it.</summary>
    public bool IsPressed { get; private set; }
    public bool IsHovered { get; private set; }

    /// <summary>Whether a click does something. The controls of a fight only react to presses.</summary>
    internal bool TakesClicks => click.Length > 0 || Clicked is not null;

    /// <summary>The real time at which the button appeared: with its panel, once that panel's textures were loaded.</summary>
    double ShownSince
    {
        get
        {
            var since = enabledSince;
            for (var part = Object; part is not null; part = part.Parent)
                if (part.Get<AnimationController>() is { } controller) since = Math.Max(since, controller.AppearedAt);
            return since;
        }
    }

    /// <summary>Does what a player's click does. While the button is not clickable, it only raises <see cref="Denied"/>.</summary>
    public void Click()
    {
        if (clickable && costs && !PressFilter.MayPay(costsSince, ShownSince, isSuggested: ReferenceEquals(Object, Selection.Suggested), IsAnswer)) return;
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

    /// <summary>Presses the button, if it is clickable. Not called for hovering, see <see cref="OnHover"/>.</summary>
    public void OnPointerEnter(Pointer pointer) => SetPressed(clickable);

    /// <summary>Ends the press: the pointer was lifted, or has left the button.</summary>
    public void OnPointerExit(Pointer pointer) => SetPressed(false);

    /// <summary>Clicks the button. Pays nothing if a popup has covered it during the press.</summary>
    public void OnPointerClick(Pointer? pointer)
    {
        if (costs && pointer != null && !ReferenceEquals(Pointers.At(pointer.Position), Object)) return;
        Click();
    }

    public void OnHover(bool over)
    {
        IsHovered = over;
        if (over) AnyHovered?.Invoke(this);
        StateChanged?.Invoke();
    }

    GameObject? ISelectable.Ringed => ringed;
    bool ISelectable.IsMain => IsMain && clickable;
    void ISelectable.Choose() => Click();

    protected internal override void OnEnabled() => enabledSince = Clock.RealNow;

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
