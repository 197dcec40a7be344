using Engine.Interface;
using Engine.Objects;
using Game.Shell.Sound;

namespace Game.Shell.Widgets;

/// <summary>Adds click sounds and movements to all buttons. One object serves all scenes.</summary>
public sealed class ButtonEffects : Component
{
    const float RefusalVolume = 0.25f;   // of the sound for a disabled button

    protected override void OnEnabled()
    {
        Button.AnyHovered += OnHovered;
        Button.AnyPressed += OnPressed;
        Button.AnyClicked += OnClicked;
        Button.AnyDenied += OnDenied;
    }

    protected override void OnDisabled()
    {
        Button.AnyHovered -= OnHovered;
        Button.AnyPressed -= OnPressed;
        Button.AnyClicked -= OnClicked;
        Button.AnyDenied -= OnDenied;
    }

    /// <summary>Whether the button gets these effects. The controls of the battle have their own look and sounds.</summary>
    static bool IsPlain(Button button) => !button.quiet && button.Selectable;

    static void OnHovered(Button button)
    {
        if (IsPlain(button)) Motion(button);   // the component reacts to the mouse by itself
    }

    static void OnPressed(Button button)
    {
        if (IsPlain(button)) Motion(button).Press();
    }

    static void OnClicked(Button button)
    {
        if (!IsPlain(button)) return;
        SoundManager.Instance?.PlayClickSFX();
        Motion(button).Pulse();
    }

    /// <summary>Shakes a disabled button. Also plays a sound, unless the button reacts to the click itself.</summary>
    static void OnDenied(Button button)
    {
        if (!IsPlain(button)) return;
        if (button.denied.Length == 0) SoundManager.Instance?.PlaySFX(SFX.wrong, RefusalVolume, 0);
        Motion(button).Refuse();
    }

    /// <summary>The animation of a button. Added if the button has none.</summary>
    static UIButtonAnimation Motion(Button button) => button.Get<UIButtonAnimation>() ?? button.Object.Add<UIButtonAnimation>();
}
