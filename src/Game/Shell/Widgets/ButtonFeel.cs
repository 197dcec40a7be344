using Engine.Interface;
using Engine.Objects;
using Game.Shell.Sound;

namespace Game.Shell.Widgets;

/// <summary>
/// Gives every button of the game its click sound and lets it rise under the mouse, give way under the finger and shake
/// when it refuses. Stands once, for all scenes.
/// </summary>
public sealed class ButtonFeel : Component
{
    const float RefusalVolume = 0.25f;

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

    /// <summary>Controls of the battle have a look and sounds of their own.</summary>
    static bool IsPlain(Button button) => !button.quiet && button.Selectable;

    static void OnHovered(Button button)
    {
        if (IsPlain(button)) Motion(button);   // it sees to the rest by itself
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

    /// <summary>A grey button that can say why does so itself.</summary>
    static void OnDenied(Button button)
    {
        if (!IsPlain(button)) return;
        if (button.denied.Length == 0) SoundManager.Instance?.PlaySFX(SFX.wrong, RefusalVolume, 0);
        Motion(button).Refuse();
    }

    static UIButtonAnimation Motion(Button button) => button.Get<UIButtonAnimation>() ?? button.Object.Add<UIButtonAnimation>();
}
