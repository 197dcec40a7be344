using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Widgets;

/// <summary>What a <see cref="StateHandler"/> can show, such as the state of a level on the map.</summary>
public enum StatusState { Lock, Unlock, Current }

/// <summary>An element whose look shows whether something is locked, unlocked or current.</summary>
public abstract class StateHandler : Component
{
    public abstract void SetState(StatusState status);
}

/// <summary>
/// Shows the state by a picture, a colour or both, each in the order of the states. An empty list changes nothing.
/// </summary>
public sealed class ImageStateHandler : StateHandler
{
    Image? image;

    public List<Sprite> sprites = [];
    public List<Color> colors = [];

    public StatusState currentState { get; private set; }

    public Image GetImage() => image ??= Get<Image>()!;

    public override void SetState(StatusState status)
    {
        currentState = status;
        if (sprites.Count > 0) GetImage().Sprite = sprites[(int)status];
        if (colors.Count > 0) GetImage().color = colors[(int)status];
    }
}

/// <summary>Shows the state by the colour of its label.</summary>
public sealed class TextStateHandler : StateHandler
{
    Label? text;

    public Color lockColor = Color.White, unlockColor = Color.White, currentColor = Color.White;

    Label Label => text ??= Get<Label>()!;

    public override void SetState(StatusState status) =>
        Label.color = status switch { StatusState.Lock => lockColor, StatusState.Current => currentColor, _ => unlockColor };

    public void SetText(string value) => Label.Text = value;
}
