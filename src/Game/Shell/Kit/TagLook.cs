using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Kit;

/// <summary>The colour of a button's paper. It shows what the button is for.</summary>
public enum TagKind : byte
{
    Amber,    // the main action
    Indigo,   // other actions
    Jade,     // claims a reward
    Red,      // dangerous actions
    Plum,     // no button uses it now
}

/// <summary>
/// Shows a button's state: while it is pressed, its face and text move down; under the mouse it is lighter; if it is not
/// clickable, it is grey.
/// </summary>
public sealed class TagLook : Component, ILook
{
    const float Drop = 5 * Image.Scale;   // how far the text moves down while the button is pressed, in canvas units
    const float HoverLight = 0.06f;   // added brightness under the mouse; 1 is white

    static readonly Color OnGrey = Color.Parse("#f4ecf4");   // text of a button that cannot be clicked

    TagKind kind;
    Sprite? icon;

    public Image? face;

    /// <summary>The parent of the text and icon.</summary>
    public Rect? words;
    public Label? label;
    public Image? sign;

    /// <summary>The first part of the drawings' names: "tag", "tag-plain" (without rivets) or "round".</summary>
    public string shape = "tag";

    /// <summary>Shown instead of the icon while the button is not clickable.</summary>
    public Sprite? lockIcon;

    public TagKind Kind
    {
        get => kind;
        set
        {
            kind = value;
            Refresh();
        }
    }

    public Sprite? Icon
    {
        get => icon;
        set
        {
            icon = value;
            Refresh();
        }
    }

    protected override void OnCreated()
    {
        if (Get<Button>() is { } button) button.StateChanged += Refresh;
    }

    protected override void OnEnabled() => Refresh();

    void Refresh()
    {
        if (face is null) return;
        var button = Get<Button>();
        var works = button is not { Clickable: false };
        var pressed = button is { IsPressed: true };

        face.Sprite = SpriteLibrary.Get(works ? PaperName(pressed) : $"ui/{shape}-off");
        face.Look = face.Look with { Flash = works && !pressed && button is { IsHovered: true } ? HoverLight : 0 };
        if (words is not null) words.At = new Vector2(0, pressed ? -Drop : 0);
        if (label is not null) label.color = works ? Palette.On(kind) : OnGrey;
        if (sign is null) return;

        sign.Sprite = works ? icon : lockIcon ?? icon;
        sign.Object.Shown = sign.Sprite != null;
    }

    /// <summary>The name of the button's drawing. Only tags have another one while they are pressed.</summary>
    string PaperName(bool pressed)
    {
        var paper = kind.ToString().ToLowerInvariant();
        if (!shape.StartsWith("tag")) return $"ui/{shape}-{paper}";
        return $"ui/{shape}-{paper}-{(pressed ? "pressed" : "normal")}";
    }
}
