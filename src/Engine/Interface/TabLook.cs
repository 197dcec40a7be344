/*
 * Derives a tab's sprite, text colour and text kind from one flag. Setting that flag and enabling
 * the component both end in Refresh, which skips a missing picture or label.
 */
using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Shows whether a tab is the open one.</summary>
public sealed class TabLook : Component
{
    static readonly Color AtRest = Color.Parse("#dfe2ff");

    bool active;

    public Image? paper;
    public Label? text;

    public bool Active
    {
        get => active;
        set
        {
            active = value;
            Refresh();
        }
    }

    /// <summary>
    /// Picks up paper or text assigned since the last Refresh.
    /// </summary>
    protected internal override void OnEnabled() => Refresh();

    void Refresh()
    {
        if (paper is not null) paper.Sprite = SpriteLibrary.Get(active ? "ui/tab-on" : "ui/tab-off");
        if (text is null) return;
        text.color = active ? Palette.Ink : AtRest;
        text.Kind = active ? TextKind.Strong : TextKind.Body;
    }
}
